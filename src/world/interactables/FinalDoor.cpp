/*
 * Tracks whether the player's collider is inside the trigger and, on a frame with the joystick up,
 * starts a sequence that fades, waits one second and loads the next scene.
 */
#include "world/interactables/FinalDoor.h"

#include "core/LogicManager.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "ui/overlays/FadeWidget.h"

DESCRIBE(FinalDoor)

static bool IsPlayer(const engine::Collider& other) { return other.Host().Layer() == engine::Layers::Find("Zerizazu"); }

void FinalDoor::ContactEnter(engine::Collider& other) {
  if (IsPlayer(other)) inside = true;
}
void FinalDoor::ContactExit(engine::Collider& other) {
  if (IsPlayer(other)) inside = false;
}

void FinalDoor::Tick() {
  if (!inside || used || !Core::Logic->Zerizazu) return;
  const PlatformCharacterInput* input = Core::Logic->Zerizazu->PlatformCharacterInput;
  if (!input || !input->isJoystickUp) return;
  // Set before the sequence starts and not cleared again, so holding up during the wait can't
  // start a second load.
  used = true;
  Start(Leave());
}

engine::Sequence FinalDoor::Leave() {
  if (FadeWidget* fade = FadeWidget::instance) fade->Fade(false);
  co_await engine::Seconds(1);
  Core::Logic->LoadAttrackScene();
}
