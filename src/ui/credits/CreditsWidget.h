#pragma once
#include "engine/interface/Text.h"
#include "ui/controls/ButtonReader.h"
#include "ui/controls/MenuAxis.h"
#include "ui/credits/CreditsColumn.h"

// Rolls the credits. Down doubles their speed; up slows, stops and then reverses them; submit skips them.
class CreditsWidget : public CreditsColumn, public ButtonReader {
  COMPONENT(CreditsWidget, CreditsColumn)
  // Authored.
  engine::Ref<engine::Object> upArrow, downArrow, scrollSpeedIndicatorsRoot;
  engine::Ref<engine::Text> scrollSpeedText;
  bool autoDisable = true;           // its object is switched off at the end
  float timeAtEndScrollToClose = 2;  // seconds
  float delaySecondsForFastScroll = 1;
  int skippedFramesForSlowScroll = 30, skippedFramesForFastScroll = 15;  // between the steps of a held axis
  float axisThreshold = 0.3f;
  float timeScaleLimit = 64;

  static inline engine::Ref<CreditsWidget> instance;
  bool HasEnded = false;

  float Alpha() const { return Need<engine::Group>().alpha; }
  void SetAlpha(float alpha) { Need<engine::Group>().alpha = alpha; }
  void ScrollFromAValue(float value);
  bool TakesButtons() const override { return instance.Get() == this; }  // from its first line until its level is left

  // For on-screen buttons.
  void TouchCreditsExit() { TouchCredits = !TouchCredits; }
  void TouchCreditsAxis(bool up) { TouchAxis = up ? 1 : -1; }

 protected:
  void Wake() override { instance = this; }
  void OnEnable() override;
  void OnDisable() override;
  void Tick() override;

 private:
  static constexpr const char* kBlocker = "CREDITS";
  static constexpr float VISIBILITY_OFFSET = 32;  // points beyond the screen in which lines are shown

  engine::Sequence Roll();
  void InitialScroll();
  void ScrollToEnd();
  void ScrollToStart();
  void ScrollLinearly(float to, engine::Callback<> onEnd, engine::Callback<> onRewound);
  void ReadSpeed();
  void StepSpeed(bool down);
  void SetSpeed(float factor);
  void HideWhatIsOffScreen();
  void OnBottom() { Start(EndAfterPause()); }
  engine::Sequence EndAfterPause();
  void EndOfCredits();

  std::vector<engine::Ref<engine::ScreenRect>> creditsElements;
  float screenHeight = 0;
  float _speed = 1;
  bool isScrollingDown = false;
  bool _backwards = false;  // the tween is played backwards
  AxisRepeat _repeat;
  bool TouchCredits = false;
  float TouchAxis = 0;
};
