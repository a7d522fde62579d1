#pragma once
#include "engine/interface/ScrollView.h"
#include "engine/tween/Tween.h"

// Base of the two components that scroll a tall column by themselves. Scroll values go from 1, the top, to 0.
class CreditsColumn : public engine::Component {
  COMPONENT(CreditsColumn, engine::Component)
  // Authored.
  engine::Ref<engine::ScreenRect> uguiScrollView;  // the window
  engine::Ref<engine::ScrollView> uguiScrollRect;
  engine::Ref<engine::ScreenRect> uguiContent;  // the column
  engine::Ref<engine::ScrollBar> uguiScrollbar;
  float scrollSpeed = 50;     // points a second
  float initialDelay = 0.9f;  // seconds before it starts to move

 protected:
  static constexpr float kEaseInSeconds = 1;

  bool Prepare();  // false: a field is empty, and the component is switched off
  engine::Sequence MeasureAndWait();
  void ScrollTo(float value, float seconds, engine::TweenOptions options);  // replaces the running tween
  void OnDisable() override;

  engine::Tween scrollbarTween;
  float tweenFloat = 1;
  bool isAutoScrolling = false;  // the column follows tweenFloat
  float time = 0;                // seconds for the whole column; 0 if it fits into the window
  float easeInA = 0;             // the value at which the ease-in ends
};

// Scrolls a column that the player may drag. It goes on from where he leaves it. It belongs on the ScrollView's object.
class CreditScroller : public CreditsColumn, public engine::PointerDownHandler, public engine::PointerUpHandler {
  COMPONENT(CreditScroller, CreditsColumn)
  void OnPointerDown(engine::PointerEvent* event) override;
  void OnPointerUp(engine::PointerEvent* event) override;

 protected:
  void OnEnable() override;
  void Tick() override;

 private:
  engine::Sequence Roll();
  void EaseInFrom(float value);

  bool letsGo = false;  // the finger is up, and the column still glides
};
