#pragma once

// Three ways in which menus turn an axis into steps. Each answers -1 or +1 in the frame of a step, and 0 otherwise.

constexpr float kMenuDeadZone = 0.3f;

// Steps in the frame in which the axis of an action leaves the dead zone.
int AxisFlick(int action);

// Steps once for each push, when the axis comes back into the dead zone.
class AxisPush {
 public:
  int Step(float axis);  // call in every frame
  void Reset() { _pushed = 0; }

 private:
  int _pushed = 0;
};

// Steps at once on a new push, and then every so many frames while the axis is held.
class AxisRepeat {
 public:
  int Step(float axis, int everyFrames, float deadZone = kMenuDeadZone);  // call in every frame
  float HeldSeconds() const { return _heldSeconds; }                      // real time; 0 in the frame of the push

 private:
  bool _held = false;
  int _framesSkipped = 0;
  float _heldSeconds = 0;
};
