/*
 * Show and Hide only change the group's alpha, while Tick keeps the prompt at the player's
 * position whether it is visible or not.
 */
#include "ui/hud/InteractionSignal.h"

#include "core/LogicManager.h"
#include "player/Zerizazu.h"
#include "screen/ScreenManager.h"

DESCRIBE(InteractionSignal, FIELDS(label, yIcon, downIcon, yOffset))

void InteractionSignal::Show(PadButton btn) {
  if (btn == PadButton::Y || btn == PadButton::Down) {
    yIcon->SetEnabled(btn == PadButton::Y);
    downIcon->SetEnabled(btn == PadButton::Down);
  }
  Need<engine::Group>().alpha = 1;
}

void InteractionSignal::Tick() {
  const Zerizazu* player = Core::Logic->Zerizazu;
  const engine::Camera* camera = engine::Camera::Main();
  if (!player || !camera) return;
  const glm::vec2 screen(ScreenManager::HORIZONTAL_RESOLUTION, ScreenManager::VERTICAL_RESOLUTION);
  // View coordinates are scaled to the fixed resolution: 0.5 lands at half of it, before yOffset
  // is added to the height.
  SetPosition({camera->ToView(player->Position()) * screen + glm::vec2(0, yOffset), 0});
}
