/*
 * Holds two separate menus. GameMenu fades its own Group when Escape is pressed. InGameMenuWidget
 * opens and closes through Show, which changes the input blocker, the logic state, the selection
 * and the Animator together, provided that MayChange agrees. Its entries for leaving, resetting
 * and configuration work while it is open and call Show(false) before anything else.
 */
#include "ui/earlier/InGameMenuWidget.h"

#include "core/LogicManager.h"
#include "engine/analytics/Analytics.h"
#include "engine/animation/Animator.h"
#include "input/InputManager.h"
#include "localization/LocalizationManager.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "ui/UIController.h"
#include "ui/controls/MenuButton.h"
#include "ui/overlays/FadeWidget.h"

DESCRIBE(GameMenu, FIELDS(speed))
DESCRIBE(InGameMenuWidget, FIELDS(firstSelected) CALLS(Show, MainMenu, Reset, Configuration, ChangeLanguage))

void GameMenu::Tick() {
  static const engine::Key escape("Escape");
  const float alpha = Need<engine::Group>().alpha;
  // A press in the middle of a fade is ignored, or two sequences would pull alpha in opposite
  // directions.
  if (engine::Input::WentDown(escape) && (alpha == 0 || alpha == 1)) Start(Fade(alpha == 0));
}

engine::Sequence GameMenu::Fade(bool in) {
  engine::Group& group = Need<engine::Group>();
  while (in ? group.alpha < 1 : group.alpha > 0) {
    co_await engine::EndOfFrame();
    // The clamp lands exactly on 0 or 1, which ends the loop and lets Tick accept the next press.
    // At speed 2 a fade takes half a second.
    group.alpha = std::clamp(group.alpha + (in ? speed : -speed) * engine::Time::delta, 0.f, 1.f);
  }
  group.interactable = in;
}

bool InGameMenuWidget::MayChange(bool opening) {
  if (Core::Logic->IsMenuScene() || FadeWidget::instance->Fading()) return false;
  // Closing skips this test, because the open menu has itself blocked the input.
  return !opening || !Core::Input->InputBlocked() ||
         Core::Input->HasBlocker(PlatformCharacterInput::PlayerInputBlocker);
}

void InGameMenuWidget::Show(bool b) {
  if (!MayChange(b) || UIController::instance->Paused()) return;
  for (MenuButton* button : Host().GetAllBelow<MenuButton>()) button->OnDeselect(nullptr);
  Core::Input->SetBlocker("INGAME_MENU", b);
  currentlyActive = b;
  Core::Logic->SetState(b ? LogicStates::Unresponsive : LogicStates::Playing);
  engine::Interface::Select(b ? firstSelected.Get() : nullptr);
  Need<engine::Animator>().Set("ACTIVE", b);
}

void InGameMenuWidget::LeaveForMainMenu() {
  // Sent before the load, while the active scene is still the level being left.
  engine::Analytics::Custom("QUIT_GAME", {{"Scene", engine::Scene::Active().name}});
  Core::Logic->LoadMenuScene(true);
}

void InGameMenuWidget::MainMenu() {
  if (!currentlyActive) return;
  Show(false);
  LeaveForMainMenu();
}

void InGameMenuWidget::Reset() {
  if (!currentlyActive) return;
  Show(false);
  if (Core::Logic->Zerizazu) Core::Logic->Zerizazu->KillInstanteneously();
}

void InGameMenuWidget::Configuration() {
  if (currentlyActive) Show(false);
}

void InGameMenuWidget::ChangeLanguage() { Core::Localization->SetNextLanguage(); }
