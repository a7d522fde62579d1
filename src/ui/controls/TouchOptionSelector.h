#pragma once
#include "engine/scene/Object.h"

// Two on-screen arrows that give a menu a value of -1 or +1.
class TouchArrows : public engine::Component {
  COMPONENT(TouchArrows, engine::Component)
  // Authored.
  engine::Ref<engine::Object> leftButton, rightButton;
  std::string onClickAudio = "event:/SFX/UI/ChangeSelection";
  bool overrideListeners = false;  // true: replaces the calls of arrows that are buttons; false: ignores those

 protected:
  void Wake() override;
  virtual bool Touched(bool left) = 0;  // false: without a sound

 private:
  void Click(bool left);
};

// A touch holds for one frame.
class TouchOptionSelector : public TouchArrows {
  COMPONENT(TouchOptionSelector, TouchArrows)
  static inline bool Left = false, Right = false;
  static float Axis() { return Left ? -1 : Right ? 1 : 0; }

 protected:
  bool Touched(bool left) override;
};

// A touched arrow stays on, so that a number runs without a finger held down. A second touch on either arrow, or Reset,
// switches it off.
class TouchAlmOptionSelector : public TouchArrows {
  COMPONENT(TouchAlmOptionSelector, TouchArrows)
  static inline bool Left = false, Right = false;
  static float Axis() { return Left ? -1 : Right ? 1 : 0; }
  static void Reset() { Left = Right = false; }

 protected:
  bool Touched(bool left) override;
};
