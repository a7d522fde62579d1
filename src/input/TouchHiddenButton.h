#pragma once
#include "engine/scene/Object.h"

class Zerizazu;

// Shows some touch buttons only while they can be used, and while the layout is edited.
class TouchHiddenButton : public engine::Component {
  COMPONENT(TouchHiddenButton, engine::Component)
  using Buttons = std::vector<engine::Ref<engine::Object>>;
  bool Visible = false;

  void UpdateVisibility() { Start(ApplyVisibility(), _applying); }
  void ShowButtons();
  void UpdateTargetButton();

 protected:
  virtual Buttons TargetButtons() const = 0;
  virtual engine::Sequence RefreshVisibility() = 0;  // sets Visible
  void Begin() override;

 private:
  engine::Sequence ApplyVisibility();

  Buttons buttons;
  engine::SequenceHandle _applying;
};

// Shows the flask button while a flask is left.
class TouchFlaskButton : public TouchHiddenButton {
  COMPONENT(TouchFlaskButton, TouchHiddenButton)
 protected:
  Buttons TargetButtons() const override;
  engine::Sequence RefreshVisibility() override;
  void Begin() override;

 private:
  void Watch(Zerizazu* player);
};

// Shows the prayer button while a prayer is equipped.
class TouchPrayerButton : public TouchHiddenButton {
  COMPONENT(TouchPrayerButton, TouchHiddenButton)
  static inline engine::Ref<TouchPrayerButton> Instance;

 protected:
  Buttons TargetButtons() const override;
  engine::Sequence RefreshVisibility() override;
  void Wake() override;
};

// Shows the interact button while a prompt needs it; InputIcon sets Visible.
class TouchInteractButton : public TouchHiddenButton {
  COMPONENT(TouchInteractButton, TouchHiddenButton)
  static inline engine::Ref<TouchInteractButton> Instance;

 protected:
  Buttons TargetButtons() const override;
  engine::Sequence RefreshVisibility() override;
  void Wake() override;
};

// Sits on the button for shooting, which is shown once that skill is learnt, and while the layout is edited.
class TouchRangeAttackButton : public engine::Component {
  COMPONENT(TouchRangeAttackButton, engine::Component)
  static inline engine::Ref<TouchRangeAttackButton> Instance;
  static constexpr std::string_view RANGE_ATTACK_SKILL = "RANGED_1";

  void UpdateVisbility();

 protected:
  void Wake() override;
};
