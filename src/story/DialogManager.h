#pragma once
#include <map>
#include <vector>

#include "core/Core.h"
#include "engine/sound/Sound.h"
#include "engine/texts/Texts.h"

class DialogObject;
class DialogWidget;
class MsgObject;

// Runs conversations line by line in the dialog widget, each line with its recorded voice. The last may offer answers.
class DialogManager : public GameSystem {
 public:
  enum class ModalMode { NoModal, Modal, Boss };               // Modal and Boss block the player's input
  using DialogEvent = engine::Event<const std::string&, int>;  // the conversation's id, and the answer
  using ProgrammerSoundSeted = engine::Callback<float>;

  DialogEvent OnDialogFinished;
  bool InDialog = false;
  bool PickingOption = false;  // the conversation is not of the type Lines
  int LastDialogAnswer = -1;   // -1: there was nothing to answer

  void Start() override;
  bool HoldsPlayer() const { return InDialog && currentModal == ModalMode::Modal; }  // nobody hurts him meanwhile

  // Returns false if another conversation is running or the id is unknown.
  bool StartConversation(const std::string& conversiationId, bool modal = true, bool useOnlyLast = false,
                         bool hideWidget = true, int objectCost = 0, bool useBackground = false);
  void UIEvent_LineEnded(int response);  // called by the dialog widget
  void EndDialog();
  // Shows one line of a MsgObject in a pop-up. False during a conversation, and for an unknown id or line.
  bool ShowMessage(const std::string& messageId, int line, const std::string& eventSound, float timeToWait,
                   bool blockPlayer);

  engine::EventInstance PlayProgrammerSound(const std::string& key, ProgrammerSoundSeted eventSound = {});
  std::vector<DialogObject*> GetAllDialogs() const;
  engine::LanguageSource* Language() const { return _language; }  // the texts of conversations and messages

 private:
  static constexpr const char* FMOD_EVENT_NAME = "event:/VoiceOver/All";
  static constexpr const char* GENERIC_QUEST = "GENERIC";  // the category of shared answers
  static constexpr int MAX_LINES = 2;                      // a longer text scrolls

  struct DialogLines {
    std::string Text, AudioKey;
  };
  void OnAudioLocalizationChange(const std::string& idlang);
  void Localize(std::vector<std::string>& lines, const std::string& id) const;
  void BuildLines(const DialogObject& dialog, int cost);
  void ShowNextLine();
  void Show(DialogWidget& widget, const std::string& text, const std::vector<std::string>& responses) const;
  void StopVoice();
  engine::Sequence End();

  std::map<std::string, engine::Ref<DialogObject>> allDialogs;
  std::map<std::string, engine::Ref<MsgObject>> allMessges;
  engine::LanguageSource* _language = nullptr;

  engine::Ref<DialogObject> currentDialog;
  std::vector<DialogLines> currentLines;
  std::vector<std::string> _answers;
  int currentLine = -1;
  int currentCost = 0;  // tears
  ModalMode currentModal = ModalMode::NoModal;
  bool hideWidgetAtEnd = true, _ending = false;
  engine::EventInstance currentSound;
  std::string currentBankName;
};
