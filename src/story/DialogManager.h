#pragma once
#include <map>
#include <vector>

#include "core/Core.h"
#include "engine/sound/Sound.h"
#include "engine/texts/Texts.h"

class DialogObject;
class DialogWidget;

// Conversations: line after line in the dialog box, each with its recorded voice. The last line may ask for an answer.
class DialogManager : public GameSystem {
 public:
  enum class ModalMode { NoModal, Modal, Boss };               // the second holds the player until he reads on
  using DialogEvent = engine::Event<const std::string&, int>;  // the conversation's id, and the answer
  using ProgrammerSoundSeted = engine::Callback<float>;

  DialogEvent OnDialogFinished;
  bool InDialog = false;
  bool PickingOption = false;  // the player is asked for tears
  int LastDialogAnswer = -1;   // -1: there was nothing to answer

  void Start() override;

  // False: another one runs, or there is none of that name.
  bool StartConversation(const std::string& conversiationId, bool modal = true, bool useOnlyLast = false,
                         bool hideWidget = true, int objectCost = 0, bool useBackground = false);
  void UIEvent_LineEnded(int response);  // from the box
  void EndDialog();

  engine::EventInstance PlayProgrammerSound(const std::string& key, ProgrammerSoundSeted eventSound = {});
  std::vector<DialogObject*> GetAllDialogs() const;
  engine::LanguageSource* Language() const { return _language; }  // of all that is spoken

 private:
  static constexpr const char* FMOD_EVENT_NAME = "event:/VoiceOver/All";
  static constexpr int MAX_LINES = 2;  // a longer text scrolls

  struct DialogLine {
    std::string text, audioKey;
  };
  void OnAudioLocalizationChange(const std::string& idlang);
  void Localize(std::vector<std::string>& lines, const std::string& id) const;
  void Prepare(const DialogObject& dialog, int cost);
  void ShowNextLine();
  void StopVoice();
  engine::Sequence End();

  std::map<std::string, engine::Ref<DialogObject>> allDialogs;
  engine::LanguageSource* _language = nullptr;

  engine::Ref<DialogObject> currentDialog;
  std::vector<DialogLine> currentLines;
  std::vector<std::string> _answers;
  int currentLine = -1;
  ModalMode currentModal = ModalMode::NoModal;
  bool hideWidgetAtEnd = true, _ending = false;
  engine::EventInstance currentSound;
  std::string currentBankName;
};
