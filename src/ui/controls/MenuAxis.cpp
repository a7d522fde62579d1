/*
 * Turns axis values into single menu steps by comparing the present value with what was kept of
 * earlier frames. AxisFlick keeps no state and asks the input for the previous value, while the
 * two classes remember the push themselves.
 */
#include "ui/controls/MenuAxis.h"

#include <cmath>
#include <utility>

#include "engine/input/Input.h"
#include "engine/scene/Time.h"

static int SideOf(float axis, float deadZone) { return axis > deadZone ? 1 : axis < -deadZone ? -1 : 0; }

int AxisFlick(int action) {
  const engine::InputPlayer& player = engine::Input::Player();
  return std::abs(player.AxisRawBefore(action)) < kMenuDeadZone ? SideOf(player.AxisRaw(action), kMenuDeadZone) : 0;
}

int AxisPush::Step(float axis) {
  if (axis >= -kMenuDeadZone && axis < kMenuDeadZone) return std::exchange(_pushed, 0);
  // Only remembered here; the step comes on release, when the exchange above returns it and clears
  // it.
  _pushed = axis < 0 ? -1 : 1;
  return 0;
}

int AxisRepeat::Step(float axis, int everyFrames, float deadZone) {
  const bool wasHeld = std::exchange(_held, axis != 0);
  _heldSeconds = wasHeld && _held ? _heldSeconds + engine::Time::unscaledDelta : 0;
  const int side = SideOf(axis, deadZone);
  // With everyFrames at 10, a held push steps in frames 0, 10 and 20. It must not be 0, being a
  // divisor.
  if (!side || (wasHeld && ++_framesSkipped % everyFrames != 0)) return 0;
  _framesSkipped = 0;
  return side;
}
