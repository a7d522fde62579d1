/*
 * Loads the conversations and messages, and plays one conversation at a time in the dialog widget.
 * StartConversation() turns the data into currentLines, with translated texts and voice keys;
 * ShowNextLine() shows one, and each UIEvent_LineEnded() from the widget brings the next. When the
 * lines run out, or on EndDialog(), the sequence End() closes the widget, clears the state and
 * raises OnDialogFinished. InDialog covers that whole span, while _ending marks its last part, in
 * which further answers are ignored. ShowMessage() stands beside this and only opens a pop-up.
 */
#include "story/DialogManager.h"

#include "audio/FMODAudioManager.h"
#include "core/Log.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "engine/sound/Sounds.h"
#include "input/InputManager.h"
#include "localization/LocalizationManager.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "story/DialogData.h"
#include "ui/UIController.h"
#include "ui/UIManager.h"
#include "ui/overlays/DialogWidget.h"
#include "ui/overlays/FadeWidget.h"

void DialogManager::Start() {
  _language = engine::Texts::AddSource("Dialog/Languages");
  for (DialogObject* dialog : engine::Assets::All<DialogObject>("Dialog")) allDialogs[dialog->id] = dialog;
  // A second pass, because answers may come from a dialog that is loaded later. If that id is
  // missing, the dialog keeps its own answers.
  for (const auto& [id, dialog] : allDialogs) {
    if (dialog->externalAnswersId.empty()) continue;
    const auto other = allDialogs.find(dialog->externalAnswersId);
    if (other == allDialogs.end())
      engine::Error("** Dialog " + id + " references missing external id: " + dialog->externalAnswersId);
    else
      dialog->answersLines = other->second->answersLines;
  }
  Log::Debug("Dialog", std::to_string(allDialogs.size()) + " dialogs loaded succesfully.");
  for (MsgObject* message : engine::Assets::All<MsgObject>("Dialog")) allMessges[message->id] = message;
  Log::Debug("Dialog", std::to_string(allMessges.size()) + " messages loaded succesfully.");
  LocalizationManager::OnLocalizeAudioEvent.Add(this, &DialogManager::OnAudioLocalizationChange);
  OnAudioLocalizationChange(Core::Localization->GetCurrentAudioLanguageCode());
}

std::vector<DialogObject*> DialogManager::GetAllDialogs() const {
  std::vector<DialogObject*> all;
  for (const auto& [id, dialog] : allDialogs) all.push_back(dialog);
  return all;
}

// ---- languages

void DialogManager::OnAudioLocalizationChange(const std::string& idlang) {
  const std::string bank = "VoiceOver_" + idlang;
  if (bank == currentBankName) return;
  if (!currentBankName.empty()) engine::Sounds::UnloadBank(currentBankName);
  engine::Sounds::LoadBank(bank, true);
  engine::Note("Audio localization event, new bank " + bank);
  currentBankName = bank;
}

// A line without a translation keeps the text of its data file.
void DialogManager::Localize(std::vector<std::string>& lines, const std::string& id) const {
  // Callers pass copies, so the texts of the data files survive as the fallback for other
  // languages. For the id DLG_0201 the terms are DLG_0201_0, DLG_0201_1 and so on.
  const std::string& code = engine::Texts::Current().code;
  for (size_t i = 0; i < lines.size(); ++i) {
    const std::string term = id + "_" + std::to_string(i);
    const std::string* text = _language ? _language->Find(term, code) : nullptr;
    // Only an unknown term, or no language source at all, gives a warning. A term that merely
    // lacks this language keeps the old text silently, and an empty translation shows as an error
    // mark.
    if (text)
      lines[i] = text->empty() ? "!ERROR LOC, NO TEXT" : *text;
    else if (!_language || !_language->HasTerm(term))
      engine::Warn("Term " + term + " not found in Dialog Localization");
  }
}

// "{PurgePoints}" in any case of letters.
static std::string WithPrice(std::string text, const std::string& price) {
  constexpr std::string_view kMark = "{PURGEPOINTS}";
  // The search goes on behind the inserted price: in "Pay {PurgePoints} now" with 250, the mark is
  // found at 4 and the next search starts at 7. Positions come from the upper-case copy, so
  // UpperCase() must keep the length of the text.
  for (size_t at = 0; (at = UpperCase(text).find(kMark, at)) != text.npos; at += price.size())
    text.replace(at, kMark.size(), price);
  return text;
}

// Only spoken lines have a speaker. His name is the term of their translationCategory, if there is one.
static std::string NameOfSpeaker(const DialogObject& dialog) {
  const std::string term = "Speakers/" + dialog.translationCategory;
  const bool talks = dialog.dialogType == DialogObject::DialogType::Lines;
  return talks && engine::Texts::Find(term) ? Core::Localization->Get(term) : "";
}

// Nothing hurts him while he has to stand and read, nor while he then draws his sword.
static void ProtectPlayer(bool on) {
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!player) return;
  player->DamageArea->Protect("DIALOG", on);
  if (!on) player->DamageArea->Recover();
}

// ---- from line to line

bool DialogManager::StartConversation(const std::string& conversiationId, bool modal, bool useOnlyLast, bool hideWidget,
                                      int objectCost, bool useBackground) {
  const auto found = allDialogs.find(conversiationId);
  if (InDialog || found == allDialogs.end()) return false;
  currentDialog = found->second;
  UIController::instance->dialogWidget->SetBackgound(useBackground);
  Core::UI->Fade->ClearFade();
  UIController::instance->dialogWidget->SetSpeaker(NameOfSpeaker(*currentDialog));
  hideWidgetAtEnd = hideWidget;
  LastDialogAnswer = -1;
  BuildLines(*currentDialog, objectCost);
  // ShowNextLine() steps forward before it shows, so -1 leads to the first line. Of 5 lines,
  // useOnlyLast starts at 3 and shows index 4; with one line or none the result is -1. The lines
  // must therefore be built before this.
  currentLine = useOnlyLast ? std::max(int(currentLines.size()) - 2, -1) : -1;
  // The data's modalBoss wins over the modal argument. Boss blocks the input but, unlike Modal,
  // does not protect the player.
  currentModal = currentDialog->modalBoss ? ModalMode::Boss : modal ? ModalMode::Modal : ModalMode::NoModal;
  if (currentModal != ModalMode::NoModal) Core::Input->SetBlocker("DIALOG", true);
  if (currentModal == ModalMode::Modal) ProtectPlayer(true);
  // Must be set before ShowNextLine(): a conversation without lines or answers goes straight to
  // EndDialog(), which starts End() only while InDialog is true.
  InDialog = true;
  ShowNextLine();
  return true;
}

void DialogManager::BuildLines(const DialogObject& dialog, int cost) {
  using enum DialogObject::DialogType;
  const std::string id = dialog.GetBaseTranslationID();
  PickingOption = dialog.dialogType != Lines;
  currentCost = cost;
  currentLines.clear();
  _answers = dialog.answersLines;
  // Borrowed answers are translated under the id of their owner, as in GENERIC/DLG_0201_ANSWER_0,
  // and own ones under the dialog's base id.
  Localize(_answers, dialog.externalAnswersId.empty() ? id + "_ANSWER"
                                                      : GENERIC_QUEST + ("/" + dialog.externalAnswersId) + "_ANSWER");
  if (dialog.dialogType != Lines && dialog.dialogType != PurgeGeneric) {
    currentLines.emplace_back();  // one line, whose text DialogWidget writes itself
    return;
  }
  std::vector<std::string> texts = dialog.dialogLines;
  Localize(texts, id);
  for (size_t i = 0; i < texts.size(); ++i) {
    const std::string voice = dialog.useOverrideAudioKey ? dialog.overrideKey : dialog.id + "_" + std::to_string(i);
    currentLines.push_back({texts[i], dialog.dialogType == Lines ? voice : ""});
  }
  if (currentLines.empty() && !_answers.empty()) currentLines.emplace_back();  // an empty line that shows the answers
}

void DialogManager::UIEvent_LineEnded(int response) {
  if (!InDialog || _ending) return;  // a second press must not change the answer
  // The response of each line overwrites the one before, so the last line's is what
  // OnDialogFinished reports.
  LastDialogAnswer = response;
  ShowNextLine();
}

void DialogManager::ShowNextLine() {
  if (currentLine + 1 >= int(currentLines.size())) return EndDialog();
  const DialogLines line = currentLines[++currentLine];
  const bool last = currentLine + 1 == int(currentLines.size());
  StopVoice();
  DialogWidget& widget = *UIController::instance->dialogWidget;
  Show(widget, line.Text, last ? _answers : std::vector<std::string>());
  if (!line.AudioKey.empty() && !line.Text.empty())
    currentSound = PlayProgrammerSound(line.AudioKey, {&widget, &DialogWidget::OnProgrammerSoundSeted});
}

void DialogManager::Show(DialogWidget& widget, const std::string& text,
                         const std::vector<std::string>& responses) const {
  using enum DialogObject::DialogType;
  const std::string price = std::to_string(currentCost);
  switch (currentDialog->dialogType) {
    case Lines: {
      const std::string line = WithPrice(text, price);
      // Measured with the price filled in, as that is the text shown; 3 lines go to the scrolling
      // form, 2 do not.
      if (widget.GetNumberOfLines(line) > MAX_LINES) return widget.ShowLongText(line, responses, currentModal);
      return widget.ShowText(line, responses, currentModal);
    }
    case GivePurge:
      return widget.ShowPurge(price, responses, currentModal);
    case PurgeGeneric:
      return widget.ShowPurgeGeneric(WithPrice(text, price), responses, currentModal);
    case GiveObject:
    case BuyObject:
      const BaseInventoryObject* item =
          Core::InventoryManager->GetBaseObject(currentDialog->item, currentDialog->itemType);
      const std::string caption = item ? item->caption : "";
      engine::Sprite* picture = item ? item->picture.Get() : nullptr;
      if (currentDialog->dialogType == GiveObject) return widget.ShowItem(caption, picture, responses, currentModal);
      return widget.ShowBuy(price, caption, item ? item->description : "", picture, responses, currentModal);
  }
}

bool DialogManager::ShowMessage(const std::string& messageId, int line, const std::string& eventSound, float timeToWait,
                                bool blockPlayer) {
  const auto found = allMessges.find(messageId);
  // A negative line becomes a huge size_t and so fails the same range check.
  if (InDialog || found == allMessges.end() || size_t(line) >= found->second->msgLines.size()) return false;
  std::vector<std::string> lines = found->second->msgLines;
  Localize(lines, found->second->GetBaseTranslationID());
  UIController::instance->ShowPopUp(lines[line], eventSound, timeToWait, blockPlayer);
  return true;
}

// ---- voices

engine::EventInstance DialogManager::PlayProgrammerSound(const std::string& key, ProgrammerSoundSeted eventSound) {
  // One FMOD event plays the recorded lines; the key picks which recording it uses.
  return Core::Audio->PlayProgrammerSound(FMOD_EVENT_NAME, key, eventSound);
}

void DialogManager::StopVoice() {
  currentSound.stop(engine::STOP_MODE::ALLOWFADEOUT);
  currentSound.Clear();
}

// ---- the end

void DialogManager::EndDialog() {
  StopVoice();
  // InDialog is tested first, so a call without a conversation leaves _ending false; otherwise
  // UIEvent_LineEnded() would ignore the next conversation. A second call during End() starts
  // nothing.
  if (InDialog && !std::exchange(_ending, true)) UIController::instance->Start(End());
}

engine::Sequence DialogManager::End() {
  constexpr float kLastLook = 0.2f;
  if (hideWidgetAtEnd) co_await engine::Seconds(kLastLook);
  UIController::instance->dialogWidget->Hide(hideWidgetAtEnd);
  const std::string id = currentDialog->id;
  currentDialog = nullptr;
  // Before OnDialogFinished, whose listeners may start the next conversation.
  InDialog = PickingOption = _ending = false;
  Core::Input->SetBlocker("DIALOG", false);
  // Read before OnDialogFinished, as a conversation started by a listener sets its own
  // currentModal.
  if (currentModal == ModalMode::Modal) ProtectPlayer(false);
  OnDialogFinished(id, LastDialogAnswer);
}
