/*
 * Shows a tutorial page in one of two modes: in a menu, with paging buttons and a counter, or over
 * the game, with a single back button. Show sets up the mode; Hide undoes it and raises
 * WantToExit. While the page is up, Tick closes it on the back button, makes the submit button
 * able to close it in the game after a delay, and redraws the texts when the input device changes.
 * TutorialWidgetRoot passes button presses to the page and to the options screen.
 */
#include "ui/overlays/TutorialWidget.h"

#include "engine/interface/Selectable.h"
#include "engine/scene/Time.h"
#include "input/TouchControllerVisibility.h"
#include "localization/LocalizationManager.h"
#include "ui/UIManager.h"
#include "ui/menus/OptionsWidget.h"

DESCRIBE(TutorialWidget::LocalizationText, FIELDS(mesh, text))
DESCRIBE(TutorialWidget, FIELDS(rootCanvas, buttonBackMenu, buttonNavLeft, buttonNavRight, buttonNavLeftTouch,
                                buttonNavRightTouch, counter, buttonBackInGame, alphaMenu, alphaInGame, texts))
DESCRIBE(TutorialWidgetRoot, CALLS(HideWidget, GoBack, Previous, Next))

static constexpr float kSecondsUntilOffered = 0.5f;

void TutorialWidgetRoot::GoBack() {
  _widget->Hide();
  OptionsWidget::Instance->GoBack();
}

void TutorialWidgetRoot::Previous() { OptionsWidget::Instance->SelectPreviousTutorial(); }
void TutorialWidgetRoot::Next() { OptionsWidget::Instance->SelectNextTutorial(); }

void TutorialWidget::Show(bool inMenu, int current, int total, bool catchInput) {
  Core::UI->ShowTouchGamePlayUI = false;
  TouchControllerVisibility::setViewTutorial(true);
  WantToExit = false;
  IsSwowing = true;
  InMenu = inMenu;
  rootCanvas->alpha = inMenu ? alphaMenu : alphaInGame;
  ShowControls(inMenu, !inMenu);
  if (inMenu) counter->text = std::to_string(current) + " / " + std::to_string(total);
  // The result is not needed, as Redraw follows anyway. The call records the present device, so
  // that the first Tick does not redraw the texts for a change made before the page was shown.
  if (catchInput) NoticeDevice();
  Redraw();
  _untilOffered = inMenu ? 0 : kSecondsUntilOffered;
}

void TutorialWidget::Hide() {
  // Turns off the buttons of both modes, so Hide need not know which one was in use.
  ShowControls(false, false);
  IsSwowing = false;
  WantToExit = true;
  Core::UI->ShowTouchGamePlayUI = true;
  TouchControllerVisibility::setViewTutorial(false);
}

void TutorialWidget::ShowControls(bool ofMenu, bool ofGame) {
  for (const auto& control : {buttonBackMenu, buttonNavLeft, buttonNavRight, buttonNavLeftTouch, buttonNavRightTouch})
    control->SetActive(ofMenu);
  counter->Host().SetActive(ofMenu);
  buttonBackInGame->SetActive(ofGame);
}

void TutorialWidget::Tick() {
  if (!IsSwowing) return;
  if (engine::Input::Player().WentDown(InputActions::UI_Back)) return Hide();
  if (!InMenu) OfferToClose();
  if (NoticeDevice()) Redraw();
}

// The submit button presses what is selected. Not at once: a player who jumps would close the page unread.
void TutorialWidget::OfferToClose() {
  // The first test stops the countdown once it is no longer above zero, so the button is selected
  // just once: from 0.5 with frames of 0.2 it goes to 0.3, 0.1 and -0.1, and the third frame
  // selects. Unscaled time lets it run on when game time is slowed or stopped.
  if (_untilOffered > 0 && (_untilOffered -= engine::Time::unscaledDelta) <= 0)
    buttonBackInGame->Need<engine::Selectable>().Select();
}

bool TutorialWidget::NoticeDevice() {
  // Each exchange stores the new value and returns the old one. Both are done before the
  // comparison, so neither field is left out of date when only the other has changed.
  const JoystickType joystick = std::exchange(currentJoystick, Core::Input->ActiveJoystickModel());
  const engine::ControllerKind controller = std::exchange(currentController, Core::Input->ActiveControllerType());
  return joystick != currentJoystick || controller != currentController;
}

void TutorialWidget::Redraw() {
  for (const auto& [mesh, term] : texts)
    mesh->text = Core::Localization->ParseRichText(Core::Localization->Get(term), term, mesh);
}
