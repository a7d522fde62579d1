#pragma once
#include "engine/animation/Animator.h"
#include "engine/interface/Controls.h"
#include "engine/interface/ScrollView.h"
#include "engine/tween/Tween.h"
#include "story/DialogManager.h"
#include "ui/UIWidget.h"

// The dialogue box. It fades a line in, waits for the voice to end, for a press or for an answer, and then tells
// DialogManager that the line has ended.
class DialogWidget : public UIWidget {
  COMPONENT(DialogWidget, UIWidget)
  enum class DialogState { Off, FadeText, WaitPress, WaitResponse, WaitSound, ScrollInitial, ScrollScrolling };
  using ModalMode = DialogManager::ModalMode;
  using Responses = std::vector<std::string>;  // up to two

  // Authored. The three layouts show a short line, a long one that scrolls, and an amount of tears.
  engine::Ref<engine::Group> linesRoot, longLinesRoot, purgeRoot;
  engine::Ref<engine::Text> dialogLine, dialoglongLine, purgueAmount;
  engine::Ref<engine::ScrollView> longView;
  engine::Ref<engine::Object> responseRoot;
  std::vector<engine::Ref<engine::Button>> dialogResponse;
  engine::Ref<engine::Object> backgorund;  // over the whole screen, on request
  float scrollInitialTime = 2;             // seconds until a long line begins to move
  float scrollSpeed = 10;                  // points a second
  float fadeSpeed = 2;                     // of a line's alpha, a second
  float noModalNextLine = 3;               // seconds that a line without a voice stays

  void ShowText(const std::string& line, const Responses& responses, ModalMode modal);
  void ShowLongText(const std::string& line, const Responses& responses, ModalMode modal);
  void ShowPurge(const std::string& purge, const Responses& responses, ModalMode modal);
  void Hide(bool hideWidget);  // false: the box stays, for the next conversation
  void SetBackgound(bool enabled) { backgorund->SetActive(enabled); }
  bool IsShowingDialog() const { return state != DialogState::Off; }
  int GetNumberOfLines(const std::string& text);  // that a text takes in the box
  void OnProgrammerSoundSeted(float time) { currentSoundLenght = time; }

  void DialogButtonPressed();  // skips the fade or the scrolling, or ends the line
  void ResponsePressed(int response);

 protected:
  void Wake() override;
  void Tick() override;

 private:
  void InternalShow(engine::Group& layout, const Responses& responses, ModalMode modal);
  void EndTransitionText();
  void Scroll();

  DialogState state = DialogState::Off;
  ModalMode currentModal = ModalMode::NoModal;
  bool hasResponses = false, IsLongText = false;
  float currentSoundLenght = 0;  // 0 until the voice is there
  float timeToWait = 0;
  engine::Ref<engine::Group> currentCanvas;
  engine::Ref<engine::Animator> _animator;
  engine::Tween scrollbarTween;
};
