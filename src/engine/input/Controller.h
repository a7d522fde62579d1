#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Ref.h"

namespace engine {

enum class ControllerKind : uint8_t { Keyboard, Mouse, Joystick, Custom };

// A device that actions can be bound to. All it has are elements: keys, buttons, and the two halves of each axis
// ("Left Stick Up"), each with a name, a number and a value from 0 to 1.
class Controller : public Referable {
 public:
  Controller(ControllerKind kind, std::string name, std::string hardwareId);

  const ControllerKind kind;
  const std::string name;
  const std::string hardwareId;  // the same for each device of one model
  const int id;                  // no other controller of this run has it
  bool enabled = true;           // one that is off reads as untouched

  bool Held(int element) const { return Value(element) >= kPressed; }
  bool WentDown(int element) const { return Held(element) && Before(element) < kPressed; }
  bool WentUp(int element) const { return !Held(element) && Before(element) >= kPressed; }
  float Value(int element) const;                // 0 for an element that it lacks
  bool AnyHeld() const { return _anyHeld; }      // a key or button
  bool AnyWentDown() const { return _anyDown; }  // likewise
  bool AnyAxis() const { return _anyAxis; }      // a stick or trigger off its centre
  double LastUsed() const { return _lastUsed; }  // on the real clock; less than 0: never

  int Find(std::string_view elementName) const;  // whatever its case; -1: it has none of that name
  const std::string& NameOf(int element) const;
  bool IsAxis(int element) const;

  // A stick pushed this far counts as a pressed button.
  static constexpr float kPressed = 0.5f;

 protected:
  friend class Input;
  struct Element {
    std::string name;
    bool axis = false;
    float now = 0, before = 0;  // as sampled
    float next = 0;             // as the device says
    bool tapped = false;        // went down since the last sample, even if it is up again
  };
  float Before(int element) const;
  void AddElement(int element, std::string elementName, bool axis);
  void Set(int element, float value);
  void Sample();

  std::vector<Element> _elements;  // by number; one without a name does not exist
  std::vector<int> _active;        // those that are or were off 0, so that the rest costs nothing
  double _lastUsed = -1;
  bool _anyHeld = false, _anyDown = false, _anyAxis = false;
};

// A controller of the game's own, such as the buttons on a touch screen. Its axes and buttons are named in
// content/project.json and hold what they were set to.
class CustomController : public Controller {
 public:
  using Controller::Controller;
  void SetAxis(int axis, float value);  // -1 to 1
  void SetButton(int button, bool down);

 private:
  friend class Input;
  void AddAxis(int number, std::string axisName);
  void AddButton(int number, std::string buttonName);
};

}  // namespace engine
