#pragma once
#include "engine/animation/Animator.h"
#include "engine/interface/Controls.h"
#include "engine/interface/ScrollView.h"
#include "engine/tween/Tween.h"
#include "story/DialogManager.h"
#include "ui/UIWidget.h"

class CustomScrollView;

// The dialogue box. It fades a line in, waits for the voice to end, for a press or for an answer, and then tells
// DialogManager that the line has ended.
class DialogWidget : public UIWidget {
  COMPONENT(DialogWidget, UIWidget)
  enum class DialogState { Off, FadeText, WaitPress, WaitResponse, WaitSound, ScrollInitial, ScrollScrolling };
  using ModalMode = DialogManager::ModalMode;
  using Responses = std::vector<std::string>;  // up to two

  // Authored. The layouts: a short line, a long one that scrolls, a gift of an item, a gift of tears, a free question
  // about tears, and an offer.
  engine::Ref<engine::Group> linesRoot, longLinesRoot, objectRoot, purgeRoot, purgeGenericRoot, buyRoot;
  engine::Ref<engine::Text> dialogLine, dialoglongLine, objectSecondText, purgueAmount, purgueGenericText;
  engine::Ref<engine::Text> buyAmount, buyCaption, buyDescrption;
  engine::Ref<engine::Image> objectImage, buyImage;
  engine::Ref<engine::ScrollView> longView;
  engine::Ref<engine::Text> speaker;               // who talks
  engine::Ref<engine::ScreenRect> speakerRoot;     // around the name; it moves with the lines
  engine::Ref<engine::Object> goOn;                // the key that ends a line, once the line waits for it
  engine::Ref<CustomScrollView> customScrollView;  // of the offer's description
  engine::Ref<engine::ScreenRect> responseRoot, normalResponsePosition, buyResponsePosition;
  engine::Ref<engine::ScreenRect> linesWithResponsePosition, linesWithOutResponsePosition;
  std::vector<engine::Ref<engine::Selectable>> dialogResponse;  // each has a Text, and a child "Img" as its highlight
  engine::Colour optionNormalColor{248 / 255.f, 228 / 255.f, 199 / 255.f, 1};
  engine::Colour optionHighligterColor{206 / 255.f, 216 / 255.f, 127 / 255.f, 1};
  engine::Ref<engine::Object> backgroundImage, backgroundWithResponseImage;  // the offer brings its own
  engine::Ref<engine::ScreenRect> caption;  // behind lines during which he plays on; a boss's life lifts them
  engine::Ref<engine::Object> backgorund;   // over the whole screen, on request
  float scrollInitialTime = 2;              // seconds until a long line begins to move
  float scrollSpeed = 10;                   // points a second
  float fadeSpeed = 2;                      // of a line's alpha, a second
  float noModalNextLine = 3;                // seconds that a line without a voice stays

  void ShowText(const std::string& line, const Responses& responses, ModalMode modal);
  void ShowLongText(const std::string& line, const Responses& responses, ModalMode modal);
  void ShowPurge(const std::string& purge, const Responses& responses, ModalMode modal);
  void ShowPurgeGeneric(const std::string& text, const Responses& responses, ModalMode modal);
  void ShowItem(const std::string& caption, engine::Sprite* image, const Responses& responses, ModalMode modal);
  void ShowBuy(const std::string& purge, const std::string& caption, const std::string& description,
               engine::Sprite* image, const Responses& responses, ModalMode modal);
  void SetSpeaker(const std::string& name);  // empty: nobody is named
  void Hide(bool hideWidget);                // false: the box stays, for the next conversation
  void SetBackgound(bool enabled) { backgorund->SetActive(enabled); }
  bool IsShowingDialog() const { return state != DialogState::Off; }
  bool IsWaitingResponse() const { return state == DialogState::WaitResponse; }
  int GetNumberOfLines(const std::string& text);  // that a text takes in the box
  void OnProgrammerSoundSeted(float time);

  void DialogButtonPressed();  // skips the fade or the scrolling, or ends the line
  void ResponsePressed(int response);
  void SetOptionSelected(int response);

 protected:
  void Wake() override;
  void Tick() override;

 private:
  void InternalShow(engine::Group& layout, const Responses& responses, ModalMode modal);
  void ShowOnly(const engine::Group* layout);
  void PlaceLines();
  void EndTransitionText();
  void Scroll();

  DialogState state = DialogState::Off;
  ModalMode currentModal = ModalMode::NoModal;
  bool hasResponses = false, IsLongText = false, _aboveLife = false;
  float currentSoundLenght = 0;  // 0 until the voice is there
  float timeToWait = 0;
  engine::Ref<engine::Group> currentCanvas;
  engine::Ref<engine::Animator> _animator;
  engine::Tween scrollbarTween;
};
