/*
 * Opening stores two callbacks and the texts; an answer is then recorded in accepted before
 * closing begins, because Close and OnClose both read it to pick the callback.
 */
#include "ui/overlays/ConfirmationWidget.h"

#include "audio/FMODAudioManager.h"
#include "localization/LocalizationManager.h"

DESCRIBE(ConfirmationWidget, FIELDS(infoText, acceptText, backText, soundOnAccept, soundOnBack))

void ConfirmationWidget::Open(const std::string& infoMessage, Callback accept, Callback back) {
  Open(infoMessage, Core::Localization->Get("UI_Map/LABEL_BUTTON_ACCEPT"),
       Core::Localization->Get("UI_Map/LABEL_BUTTON_BACK"), accept, back);
}

void ConfirmationWidget::Open(const std::string& infoMessage, const std::string& acceptMessage,
                              const std::string& backMessage, Callback accept, Callback back) {
  // Otherwise the callbacks of the question still fading out would be replaced before its own
  // onBack had run.
  if (isClosing) return;
  onAccept = accept;
  onBack = back;
  infoText->text = infoMessage;
  acceptText->text = acceptMessage;
  backText->text = backMessage;
  Open();
}

void ConfirmationWidget::Open() {
  if (isClosing) return;
  // Starts as a refusal, so closing without an answer counts as back.
  accepted = false;
  canvasGroup().alpha = 0;
  QuestionScreen::Open();
}

void ConfirmationWidget::Answer(bool accept, const std::string& sound) {
  accepted = accept;
  Core::Audio->PlayOneShot(sound);
  Close();
}

void ConfirmationWidget::Close() {
  QuestionScreen::Close();
  if (accepted) onAccept();
}

void ConfirmationWidget::OnClose() {
  QuestionScreen::OnClose();
  // Opening again assigns to onBack, so a copy is run.
  const Callback back = onBack;  // it may ask the next question
  if (!accepted) back();
}
