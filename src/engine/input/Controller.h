#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Ref.h"

namespace engine {

enum class ControllerKind : uint8_t { Keyboard, Mouse, Joystick, Custom = 20 };

// Buffers a button between frames, so that every press is seen however short it is.
class ButtonBuffer {
 public:
  static constexpr float kDown = 0.5f;  // a stick pushed this far counts as a pressed button

  void Set(float value);
  float Sample(float before);  // the value for this frame, given that of the last one
  float Now() const { return _now; }

 private:
  float _now = 0, _most = 0;  // the current value, and the highest since the last sample
  bool _lifted = false;
};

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

  float Value(int element) const { return enabled && Exists(element) ? _elements[element].now : 0; }
  bool Held(int element) const { return Value(element) >= ButtonBuffer::kDown; }
  bool WentDown(int element) const { return Held(element) && _elements[element].before < ButtonBuffer::kDown; }
  bool WentUp(int element) const {
    return enabled && Exists(element) && !Held(element) && _elements[element].before >= ButtonBuffer::kDown;
  }
  bool AnyHeld() const;                          // a key or button
  bool AnyWentDown() const;                      // likewise
  bool AnyAxis() const;                          // a stick or trigger off its centre
  double LastUsed() const { return _lastUsed; }  // on the real clock; less than 0: never

  bool Exists(int element) const { return size_t(element) < _elements.size() && !_elements[element].name.empty(); }
  int Find(std::string_view elementName) const;  // whatever its case; -1: it has none of that name
  const std::string& NameOf(int element) const;  // empty for one that it lacks
  // The label printed on it. A key is named after its place on an American keyboard: others have an A where "Q" is.
  const std::string& PrintedOn(int element) const;
  bool IsAxis(int element) const { return Exists(element) && _elements[element].axis; }
  // The elements that are pressed or moved, or were in the last frame.
  const std::vector<int>& Touched() const { return _touched; }

  bool Captured(int element) const { return Exists(element) && _elements[element].captured; }

 protected:
  friend class Input;
  friend class Devices;
  friend class InputMapper;
  struct Element {
    std::string name;
    std::string printed;  // empty: the name
    bool axis = false;
    float now = 0, before = 0;  // as sampled
    ButtonBuffer next;          // as the device says
    bool captured = false;      // an InputMapper took this press: it drives no action until it is released
  };
  void AddElement(int element, std::string elementName, bool axis = false);
  void Set(int element, float value);
  void Sample();

  std::vector<Element> _elements;  // by number; one without a name does not exist
  std::vector<int> _touched;
  double _lastUsed = -1;
};

// A controller of the game's own, such as the buttons on a touch screen. Its axes and buttons are named and numbered in
// content/project.json; they hold what they were set to. The halves of an axis are elements of their own:
// "HorizontalAxis Positive", "HorizontalAxis Negative".
class CustomController : public Controller {
 public:
  CustomController(std::string name, const std::map<std::string, int>& axes, const std::map<std::string, int>& buttons);
  void SetAxis(int axis, float value);  // -1 to 1
  void SetButton(int button, bool down);
};

}  // namespace engine
