/*
 * Turns the values that devices report at any moment into a steady state for each frame. Set feeds
 * an element's buffer and lists the element as touched; Sample then moves the buffered values into
 * `now` and `before`, which the queries compare. Only touched elements are sampled, so a
 * keyboard's many idle keys cost nothing. A custom controller feeds the same path from the game's
 * own calls.
 */
#include "engine/input/Controller.h"

#include <algorithm>

#include "engine/input/Actions.h"
#include "engine/scene/Time.h"

namespace engine {

static int NextId() {
  static int last = 0;
  return last++;
}

// A lift is a fall from 0.5 or more to below it. It is remembered even if a new press follows
// before the next sample.
void ButtonBuffer::Set(float value) {
  _lifted |= std::abs(_now) >= kDown && std::abs(value) < kDown;
  _now = value;
  if (std::abs(value) > std::abs(_most)) _most = value;
}

// Pressed to 1 and released within one frame, a button up before gives 1 now and 0 in the next
// frame. One that was held, lifted and pressed again gives 0 now and 1 next, so both presses are
// seen.
float ButtonBuffer::Sample(float before) {
  const float most = std::exchange(_most, 0.f);
  const bool lifted = std::exchange(_lifted, false), down = std::abs(_now) >= kDown;
  if (std::abs(before) >= kDown) {
    if (!lifted || !down) return _now;
    _most = _now;  // the new press is for the next frame
    return 0;
  }
  return !down && std::abs(most) >= kDown ? most : _now;
}

Controller::Controller(ControllerKind itsKind, std::string itsName, std::string itsHardwareId)
    : kind(itsKind), name(std::move(itsName)), hardwareId(std::move(itsHardwareId)), id(NextId()) {}

// Searching the touched elements is enough, since the others read 0.
bool Controller::AnyHeld() const {
  return std::any_of(_touched.begin(), _touched.end(), [&](int element) { return !IsAxis(element) && Held(element); });
}

bool Controller::AnyWentDown() const {
  return std::any_of(_touched.begin(), _touched.end(),
                     [&](int element) { return !IsAxis(element) && WentDown(element); });
}

bool Controller::AnyAxis() const {
  return std::any_of(_touched.begin(), _touched.end(), [&](int element) { return IsAxis(element) && Value(element); });
}

int Controller::Find(std::string_view elementName) const {
  // Numbers without an element have no name and are passed over, so an empty name finds nothing.
  for (size_t i = 0; i < _elements.size(); ++i)
    if (!_elements[i].name.empty() && SameName(_elements[i].name, elementName)) return int(i);
  return -1;
}

const std::string& Controller::NameOf(int element) const {
  static const std::string none;
  return Exists(element) ? _elements[element].name : none;
}

const std::string& Controller::PrintedOn(int element) const {
  const bool differs = Exists(element) && !_elements[element].printed.empty();
  return differs ? _elements[element].printed : NameOf(element);
}

// Numbers may have gaps; the entries between stay nameless, and Exists denies them.
void Controller::AddElement(int element, std::string elementName, bool axis) {
  if (size_t(element) >= _elements.size()) _elements.resize(element + 1);
  _elements[element].name = std::move(elementName);
  _elements[element].axis = axis;
}

void Controller::Set(int element, float value) {
  if (!Exists(element)) return;
  _elements[element].next.Set(std::clamp(value, 0.f, 1.f));
  // Listed once at most, or Sample would run twice in a frame and lose the press. A release needs
  // no entry, as its press made one.
  if (value > 0 && std::find(_touched.begin(), _touched.end(), element) == _touched.end()) _touched.push_back(element);
}

void Controller::Sample() {
  std::erase_if(_touched, [this](int number) {
    Element& element = _elements[number];
    element.before = element.now;
    element.now = element.next.Sample(element.before);
    if (element.now)
      _lastUsed = Time::real;
    else
      element.captured = false;
    // An element stays listed for one more frame after it falls to 0. That frame moves the 0 into
    // `before`; otherwise WentUp would stay true.
    return !element.now && !element.before && !element.next.Now();
  });
}

// ---- a controller of the game's own: buttons keep their numbers, the halves of axes follow far behind them

static int HalfOf(int axis, bool negative) { return 1000 + 2 * axis + negative; }

CustomController::CustomController(std::string itsName, const std::map<std::string, int>& axes,
                                   const std::map<std::string, int>& buttons)
    : Controller(ControllerKind::Custom, std::move(itsName), "") {
  // Axis 3 gets the elements 1006 and 1007, so button numbers have to stay below 1000 to keep
  // clear of the halves.
  for (const auto& [axis, number] : axes) {
    AddElement(HalfOf(number, false), axis + " Positive", true);
    AddElement(HalfOf(number, true), axis + " Negative", true);
  }
  for (const auto& [button, number] : buttons) AddElement(number, button);
}

// Set clamps below 0, so -0.4 gives 0 to the positive half and 0.4 to the negative one.
void CustomController::SetAxis(int axis, float value) {
  Set(HalfOf(axis, false), value);
  Set(HalfOf(axis, true), -value);
}

void CustomController::SetButton(int button, bool down) { Set(button, down); }

}  // namespace engine
