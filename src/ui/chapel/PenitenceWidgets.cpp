/*
 * Runs two screens about penitences: one to choose one or none, one to give up the current one. On
 * the first, Focus shows an option and Press asks for confirmation, after which ChooseAndClose
 * activates the choice, calls back and fades out. On the second, QuestionScreen reads the buttons;
 * OnBack leaves at once, while OnSubmit asks again before Abandon. Both hold the same input
 * blocker until their fade out has ended, and both call back before that fade starts.
 */
#include "ui/chapel/PenitenceWidgets.h"

#include "audio/FMODAudioManager.h"
#include "core/Log.h"
#include "input/InputManager.h"
#include "localization/LocalizationManager.h"
#include "progression/PenitenceManager.h"
#include "ui/UIController.h"
#include "ui/controls/CustomScrollView.h"

DESCRIBE(ChoosePenitenceWidget, FIELDS(penitenceTitle, penitenceInfoText, penitenceScroll, buttons, chooseCanvas)
                                    CALLS(Option_SelectPE01, Option_SelectPE02, Option_SelectPE03,
                                          Option_SelectNoPenitence, Option_ActivatePE01, Option_ActivatePE02,
                                          Option_ActivatePE03, Option_ContinueWithNoPenitence, PressFocused))
DESCRIBE(AbandonPenitenceWidget, FIELDS(penitenceTitle, penitenceInfoText, PE01Medal, PE02Medal, PE03Medal,
                                        soundOnAbandoning, soundOnExiting) CALLS(GoAbandon))

static const std::string kPenitenceIds[] = {"PE01", "PE02", "PE03"};

static std::string PenitenceText(const std::string& name) { return Core::Localization->Get("UI_Penitences/" + name); }

// ---- choosing

void ChoosePenitenceWidget::Open(Callback onChoosing, Callback onContinue) {
  onChoosingPenitence = onChoosing;
  onContinueWithoutChoosingPenitence = onContinue;
  touchChoosePenitence = true;
  Open();
}

void ChoosePenitenceWidget::Open() {
  Core::Input->SetBlocker(BLOCKER_NAME, true);
  // Must be cleared before Focus, which does nothing while _closing is set; the texts would then
  // stay those of the last opening.
  _closing = false;
  FadeIn(kFadeSeconds);
  Focus(index);
}

void ChoosePenitenceWidget::Focus(Option option) {
  if (isInConfirm || _closing) return;
  index = option;
  // None has no entry in kPenitenceIds, so it has to be sorted out before the array is indexed.
  penitenceTitle->text = PenitenceText(option == None ? "NO_PENITENCE" : kPenitenceIds[option] + "_NAME");
  penitenceInfoText->text = PenitenceText(option == None ? "NO_PENITENCE_INFO" : kPenitenceIds[option] + "_INFO");
  penitenceScroll->NewContentSetted();
  if (size_t(option) < buttons.size()) buttons[option]->Select();
}

// The first press on an option that is not in focus only moves the focus there, so its text is
// shown before a second press asks for confirmation.
void ChoosePenitenceWidget::Press(Option option) {
  if (isInConfirm || _closing) return;
  if (option != index) return Focus(option);
  isInConfirm = true;
  // Without navigation the selection cannot wander to another button behind the question. Both
  // answers set isInConfirm back, but after a yes the navigation returns only in OnClose.
  SetButtonsNavigationMode(buttons, engine::Selectable::Navigation::None);
  UIController::instance->ShowConfirmationWidget(
      option == None ? PenitenceText("CHOOSE_NO_PENITENCE_CONFIRMATION")
                     : penitenceTitle->text + ".\n" + PenitenceText("CHOOSE_PENITENCE_CONFIRMATION"),
      {this, &ChoosePenitenceWidget::ChooseAndClose}, {this, &ChoosePenitenceWidget::ResetButtonsNavigation});
  chooseCanvas->touchable = false;
}

void ChoosePenitenceWidget::ChooseAndClose() {
  isInConfirm = false;
  chooseCanvas->touchable = true;
  if (index == None) {
    onContinueWithoutChoosingPenitence();
  } else {
    // Activated before the callback, so the callback already finds the penitence chosen. From
    // Close on, _closing makes Focus and Press ignore input during the fade.
    Core::PenitenceManager->ActivatePenitence(kPenitenceIds[index]);
    onChoosingPenitence();
  }
  Close();
}

void ChoosePenitenceWidget::ResetButtonsNavigation() {
  isInConfirm = false;
  chooseCanvas->touchable = true;
  SetButtonsNavigationMode(buttons, engine::Selectable::Navigation::Explicit);
}

void ChoosePenitenceWidget::SetButtonsNavigationMode(const Buttons& buttons, engine::Selectable::Navigation mode) {
  for (const auto& button : buttons) button->navigation = mode;
}

void ChoosePenitenceWidget::Close() {
  _closing = true;
  FadeOut(kFadeSeconds);
}

void ChoosePenitenceWidget::OnClose() {
  // The blocker goes only now, so the player stays blocked during the whole fade out.
  Core::Input->SetBlocker(BLOCKER_NAME, false);
  engine::Interface::Select(nullptr);
  Host().SetActive(false);
  touchChoosePenitence = false;
  ResetButtonsNavigation();
}

// ---- giving up

void AbandonPenitenceWidget::Open(Callback onAbandoning, Callback onContinue) {
  onAbandoningPenitence = onAbandoning;
  onContinueWithoutAbandoningPenitence = onContinue;
  touchAbandonPenitence = true;
  Open();
}

void AbandonPenitenceWidget::Open() {
  QuestionScreen::Open();
  UpdatePenitenceTexts();
}

void AbandonPenitenceWidget::UpdatePenitenceTexts() {
  // With no current penitence, the texts and medals stay as they were and the screen still opens.
  // An id other than the three switches all medals off.
  const IPenitence* current = Core::PenitenceManager->GetCurrentPenitence();
  if (!current)
    return Log::Error("AbandonPenitenceWidget::UpdatePenitenceTexts: Current Penitence is not one of the first three!");
  const std::string id(current->Id());
  penitenceTitle->text = PenitenceText(id + "_NAME");
  penitenceInfoText->text = PenitenceText(id + "_INFO");
  PE01Medal->SetActive(id == "PE01");
  PE02Medal->SetActive(id == "PE02");
  PE03Medal->SetActive(id == "PE03");
}

void AbandonPenitenceWidget::Tick() {
  // While the confirmation is up, this screen must not read the buttons, or the press that answers
  // it could also count as back or submit here.
  if (!isConfirmationPopupOpen) QuestionScreen::Tick();
}

void AbandonPenitenceWidget::OnBack() {
  onContinueWithoutAbandoningPenitence();
  Core::Audio->PlayOneShot(soundOnExiting);
  Close();
}

void AbandonPenitenceWidget::OnSubmit() {
  Core::Audio->PlayOneShot(soundOnAbandoning);
  UIController::instance->ShowConfirmationWidget(PenitenceText("CHOOSE_PENITENCE_ABANDON"),
                                                 {this, &AbandonPenitenceWidget::Abandon},
                                                 {this, &AbandonPenitenceWidget::KeepAsking});
  isConfirmationPopupOpen = true;
}

void AbandonPenitenceWidget::Abandon() {
  isConfirmationPopupOpen = false;
  // Marked before the callback, which therefore runs with the penitence already given up.
  Core::PenitenceManager->MarkCurrentPenitenceAsAbandoned();
  onAbandoningPenitence();
  Close();
}

void AbandonPenitenceWidget::OnClose() {
  touchAbandonPenitence = false;
  QuestionScreen::OnClose();
}
