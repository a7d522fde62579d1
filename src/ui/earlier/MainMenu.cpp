/*
 * Runs the main menu as a chain of states from IDLE through the disclaimer to the fade-out, and
 * passes each state on to the Animator. BeginGame leaves IDLE; Tick then moves on by elapsed time
 * or the player's input, and finally calls InternalPlay. The import panels stand outside that
 * chain: the menu's object is off while they show, and ReturnFrom switches it back on. Two small
 * components close the panels from the keyboard or a gamepad.
 */
#include "ui/earlier/MainMenu.h"

#include "camera/CameraManager.h"
#include "core/LogicManager.h"
#include "engine/animation/Animator.h"
#include "engine/app/Application.h"
#include "engine/files/Preferences.h"
#include "engine/interface/Interface.h"
#include "input/InputManager.h"
#include "localization/LocalizationManager.h"
#include "ui/controls/KeepFocus.h"
#include "ui/overlays/FadeWidget.h"

using engine::Input;

DESCRIBE(MainMenu, FIELDS(importMenu, successMenu, disclaimerWait, fadingWait)
                       CALLS(Play, Continue, OpenImportMenu, CloseImportMenu, OnImportFinished, ExitSucessMenu,
                             ChangeLanguage, ExitGame, InternalPlay))
DESCRIBE(ImportGamepadClose, FIELDS(menu))
DESCRIBE(ImportSuccess, FIELDS(menu))

void MainMenu::Wake() {
  instance = this;
  SetState(MenuState::IDLE);
}

void MainMenu::Begin() {
  SetState(MenuState::IDLE);
  if (CameraManager::Instance) CameraManager::Instance->CameraRig->Host().SetActive(false);
}

void MainMenu::SetState(MenuState state) {
  currentState = state;
  // The Animator receives the bare number, so reordering MenuState changes what its transitions
  // see.
  Need<engine::Animator>().Set(ANIMATOR_STATE, int(state));
}

void MainMenu::BeginGame(const char* trace) {
  // Leaving IDLE below makes a second press fall out here.
  if (!Idle()) return;
  Need<KeepFocus>().SetEnabled(false);
  engine::Interface::Select(nullptr);
  Log::Trace(trace);
  SetState(MenuState::DISCLAIMER);
}

static bool DisclaimerAnswered() {
  for (const int action : {InputActions::Interact, InputActions::Attack, InputActions::Dash, InputActions::Jump})
    if (Input::Player().WentDown(action)) return true;
  // Keys and mouse buttons count while held, so one that is already down when the text appears
  // answers it at once.
  return Input::Keyboard().AnyHeld() || Input::Mouse().AnyHeld() || !Input::Touches().empty();
}

void MainMenu::Tick() {
  switch (currentState) {
    case MenuState::IDLE:
      break;
    case MenuState::DISCLAIMER:
      if ((timeWaiting += engine::Time::delta) > disclaimerWait) SetState(MenuState::DISCLAIMER_TEXT);
      break;
    case MenuState::DISCLAIMER_TEXT:
      if (!DisclaimerAnswered()) break;
      // The timer still holds the disclaimer's wait. With waits of 3 and 2 seconds, the fade-out
      // would otherwise count as over in its first frame.
      timeWaiting = 0;
      SetState(MenuState::FADEOUT);
      break;
    case MenuState::FADEOUT:
      // The state stays FADEOUT and the time stays over the limit, so _loading keeps later frames
      // from starting the game again.
      if ((timeWaiting += engine::Time::delta) > fadingWait && !std::exchange(_loading, true)) InternalPlay();
      break;
  }
}

engine::Sequence MainMenu::LoadSequence() {
  constexpr float kFadeSeconds = 1.5f, kResetAfter = 0.3f;
  FadeWidget::instance->Fade(true, kFadeSeconds, 0);
  // The data is reset early in the fade, not after its full 1.5 seconds.
  co_await engine::Seconds(kResetAfter);
  Core::Logic->ResetAllData();
}

void MainMenu::OpenImportMenu() {
  if (!Idle()) return;
  importMenu->SetActive(true);
  Host().SetActive(false);
  // Recorded as soon as the panel opens, whether or not an import is then completed.
  engine::Preferences::Set("SOULS_IMPORTED", 1);
}

void MainMenu::OnImportFinished() {
  importMenu->SetActive(false);
  successMenu->SetActive(true);
}

void MainMenu::ReturnFrom(engine::Object& panel) {
  if (!Idle()) return;
  panel.SetActive(false);
  Host().SetActive(true);
}

void MainMenu::ChangeLanguage() {
  if (Idle()) Core::Localization->SetNextLanguage();
}

void MainMenu::ExitGame() {
  if (Idle() && !FadeWidget::instance->Fading()) engine::Application::Quit();
}

static bool PanelDismissed() {
  static const engine::Key enter("Return");
  const engine::Controller* pad = Input::Player().First(engine::ControllerKind::Joystick);
  // Return is read straight from the keyboard; the submit action counts only while a joystick is
  // present.
  return Input::WentDown(enter) || (pad && Input::Player().WentDown(InputActions::UI_Submit));
}

void ImportGamepadClose::Tick() {
  if (PanelDismissed()) menu->CloseImportMenu();
}

void ImportSuccess::Tick() {
  if (PanelDismissed()) menu->ExitSucessMenu();
}
