/*
 * Announces one unlocked palette until the player goes back. Configurate must come before
 * ShowInGame, as it sets the id by which BuildText picks the text to fill. Tick waits for the back
 * button or for the flag set by TouchBackEnable, then raises WantToExit and makes the canvas deaf
 * to input.
 */
#include "ui/overlays/UnlockWidget.h"

#include "input/InputManager.h"
#include "localization/LocalizationManager.h"
#include "progression/ColorPaletteManager.h"

DESCRIBE(UnlockWidget::LocalizationText, FIELDS(mesh, text))
DESCRIBE(UnlockWidget,
         FIELDS(rootCanvas, buttonBackInGame, alphaInGame, skinPreviewImage, texts) CALLS(TouchBackEnable))

// The text shows the keys of the device in use.
void UnlockWidget::Wake() {
  Core::Input->KeyboardPressed.Add(this, &UnlockWidget::BuildText);
  Core::Input->JoystickPressed.Add(this, &UnlockWidget::BuildText);
}

void UnlockWidget::Configurate(const std::string& id) {
  skinPreviewImage->sprite = Core::ColorPaletteManager->GetPaletteSpritePreview(id);
  unlockId = id;
}

void UnlockWidget::ShowInGame() {
  // A touch left over from the last showing would close this one on its first Tick.
  WantToExit = touchBack = false;
  IsShowing = true;
  rootCanvas->alpha = alphaInGame;
  rootCanvas->interactable = rootCanvas->touchable = true;
  BuildText();
}

void UnlockWidget::BuildText() {
  // Wake subscribes this to key presses whether or not the notice is up, so those that come while
  // it is not showing are ignored.
  if (!IsShowing) return;
  const std::string wanted = "UI_Extras/UNLOCK_" + unlockId;
  for (const auto& [mesh, term] : texts)
    if (term == wanted) mesh->text = LocalizationManager::ParseRichText(Core::Localization->Get(term), term);
}

void UnlockWidget::Tick() {
  if (!IsShowing || (!touchBack && !engine::Input::Player().WentDown(InputActions::UI_Back))) return;
  WantToExit = true;
  IsShowing = touchBack = false;
  rootCanvas->interactable = rootCanvas->touchable = false;
}
