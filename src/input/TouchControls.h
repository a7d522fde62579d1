#pragma once
#include <optional>

#include "engine/interface/Graphic.h"
#include "engine/interface/Handlers.h"

// The canvas of the on-screen controls (content/templates/ui/touch). It covers the whole window, so their world
// positions are pixels; they are laid out in points of a screen of at least 640 by 360. They are switched on on phones,
// and elsewhere by --touch.
class TouchScreen : public engine::Component {
  COMPONENT(TouchScreen, engine::Component)
  engine::Ref<engine::ScreenRect> controls;  // authored

 protected:
  void Wake() override;
  void Tick() override;

 private:
  void Fit();
};

// Holds a button of the controller "TouchController" down while a finger is on it.
class TouchButton : public engine::Component, public engine::PointerDownHandler, public engine::PointerUpHandler {
  COMPONENT(TouchButton, engine::Component)
  // Authored.
  int element = -1;                           // its number in content/project.json
  engine::Ref<engine::Sprite> pressedSprite;  // for the image of its object
  engine::Ref<engine::Object> region;         // optional: a larger area that counts as the button

  void OnPointerDown(engine::PointerEvent*) override { SetFingers(_fingers + 1); }
  void OnPointerUp(engine::PointerEvent*) override { SetFingers(std::max(_fingers - 1, 0)); }

 protected:
  void OnDisable() override { SetFingers(0); }

 private:
  void SetFingers(int fingers);

  int _fingers = 0;
  engine::Ref<engine::Sprite> _restingSprite;
};

// Moves the two axes of the controller "TouchController". It follows the finger that touched it first. Nobody lifts the
// thumb at a door or when a page closes, so a stick that appears takes up a finger that has been there before it.
class TouchJoystick : public engine::Component, public engine::PointerDownHandler {
  COMPONENT(TouchJoystick, engine::Component)
  // Authored.
  engine::Ref<engine::ScreenRect> rim, knob;  // the knob is a child of the rim
  float reach = 26;                           // points from the middle at which it is pushed all the way
  float deadZone = 0.2f;                      // as a share of that
  bool moveToTouchPosition = true;            // the rim jumps to where the thumb lands

  void SetRawValue(glm::vec2 value);

  void OnPointerDown(engine::PointerEvent* event) override { Follow(event->finger, event->position); }

 protected:
  void OnEnable() override { _appeared = true; }
  void Tick() override;
  void OnDisable() override { LetGo(); }

 private:
  void Follow(int64_t finger, glm::vec2 start);
  void TakeUpRestingFinger();
  void PushTo(glm::vec2 position);
  void LetGo();

  std::optional<int64_t> _finger;
  bool _appeared = false;  // in this frame
};

// Forwards touches in its area to a stick with moveToTouchPosition.
class TouchJoystickArea : public engine::Component, public engine::PointerDownHandler {
  COMPONENT(TouchJoystickArea, engine::Component)
  engine::Ref<TouchJoystick> joystick;  // authored

  void OnPointerDown(engine::PointerEvent* event) override { joystick->OnPointerDown(event); }

 protected:
  void Tick() override { Need<engine::Image>().touchable = joystick->Running() && joystick->moveToTouchPosition; }
};

// An experiment: it holds the stick of its object towards the second of its angles. Unused so far.
class CustomJoystickSnap : public engine::Component {
  COMPONENT(CustomJoystickSnap, engine::Component)
  std::vector<float> angles;  // authored: degrees, clockwise from up

 protected:
  void Wake() override;
  void Tick() override;

 private:
  std::vector<engine::Ref<engine::Object>> targets;
};
