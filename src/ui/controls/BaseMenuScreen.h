#pragma once
#include <optional>

#include "engine/interface/Canvas.h"
#include "ui/controls/ButtonReader.h"

// Base of the screens that open over the game and read their own input. UIController switches them off at the start.
class BaseMenuScreen : public engine::Component {
  COMPONENT(BaseMenuScreen, engine::Component)
  virtual void Open() {}
  virtual void Close() {}

 protected:
  virtual void OnOpen() {}   // it has faded in
  virtual void OnClose() {}  // it has faded out

  // Both tween the Group of its object from the alpha that it has, and replace a fade that is running. realTime is that
  // of TweenOptions.
  void FadeIn(float seconds, std::optional<bool> realTime = {});   // activates the object; ends with OnOpen
  void FadeOut(float seconds, std::optional<bool> realTime = {});  // ends with OnClose
  engine::Group& canvasGroup() const { return Need<engine::Group>(); }
};

// A screen that fades in, blocks the player, waits for submit or back, and fades out. A subclass names its blocker and
// answers OnSubmit and OnBack, usually with Close(); see ConfirmationWidget.
class QuestionScreen : public BaseMenuScreen, public ButtonReader {
  COMPONENT(QuestionScreen, BaseMenuScreen)
  bool isOpen = false;     // it has faded in and reads input
  bool isClosing = false;  // it is fading out

  void Open() override;
  void Close() override;
  bool TakesButtons() const override { return Host().Active(); }  // a menu below gets none while it fades

  // For on-screen buttons.
  void GoBack() { touchBack = true; }
  void GoSubmit() { touchSubmit = true; }

 protected:
  static constexpr float kFadeSeconds = 1;

  virtual const char* Blocker() const = 0;
  virtual void OnBack() {}  // wins over a submit in the same frame
  virtual void OnSubmit() {}

  void OnOpen() override { isOpen = true; }
  void OnClose() override;  // removes the blocker and deactivates the object
  void Tick() override;

  bool touchBack = false, touchSubmit = false;
};
