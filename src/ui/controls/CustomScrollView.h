#pragma once
#include "engine/interface/ScrollView.h"

// Shows how far a CustomScrollView is scrolled. It takes no input.
class FixedScrollBar : public engine::Component {
  COMPONENT(FixedScrollBar, engine::Component)
  // Authored. The handle is a child of the bar; the bar's pivot is its centre, the handle's its top.
  engine::Ref<engine::ScreenRect> barElement, handleElement;
  float alphaWhenDisabled = 0.7f;

  void SetScrollbar(float percent);  // 0 is the top, 1 the bottom
  void SetEnabled(bool enabled);     // dims its Group; the component itself stays on
};

// Scrolls a pane of long text with the pad or the keys, also while the game is paused.
class CustomScrollView : public engine::Component {
  COMPONENT(CustomScrollView, engine::Component)
  enum class AxisEnum { InventoryScroll, Movement, Both };
  // Authored.
  engine::Ref<engine::ScrollView> scrollRect;
  engine::Ref<FixedScrollBar> scrollBar;  // optional
  float scrollBarSpeed = 200;             // points a second
  float inputThreshold = 0.1f;
  AxisEnum axis = AxisEnum::InventoryScroll;

  bool InputEnabled = true;
  bool ScrollBarNeeded = false;

  void NewContentSetted();  // call after filling the pane; scrolls to the top

 protected:
  void Tick() override;

 private:
  static constexpr float SIZE_EPSILON = 6;
  float ReadInput() const;
};

// Shows a value from 0 to 1, such as a volume, as a filled bar with a pointer. It takes no input.
class CustomScrollBar : public engine::Component {
  COMPONENT(CustomScrollBar, engine::Component)
  // Authored.
  engine::Ref<engine::Image> filledImage;
  engine::Ref<engine::ScreenRect> slidingdBar, pointer;
  float initialValue = 0;

  float CurrentValue() const { return _value; }
  void SetCurrentValue(float value);

 protected:
  void Wake() override { SetCurrentValue(initialValue); }

 private:
  float _value = 0;
};
