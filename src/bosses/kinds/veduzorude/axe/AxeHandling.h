#pragma once
#include <array>

#include "bosses/kinds/veduzorude/actions/Toolkit.h"
#include "bosses/kinds/veduzorude/axe/VeduzorudeAxeBehaviour.h"

// How the boss takes its axes apart, calls them back and joins them again.
namespace VeduzorudeActions {

using AxePaths = std::array<SplineThrowData, 2>;  // of the first axe and the second

// The held axe becomes the two loose ones.
class ShowAxes_EnemyAction : public VeduzorudeAction {
 private:
  engine::Sequence BaseCoroutine() override;
};

class FuseAxes_EnemyAction : public VeduzorudeAction {
 private:
  engine::Sequence BaseCoroutine() override;
};

struct CallAxe {
  glm::vec2 pointA{0};
  engine::Ref<VeduzorudeAxeBehaviour> axe;
  float secondsBeforeAttraction = 0;
};

// One axe flies to a point in a curve, harmless on the way.
class CallAxe_EnemyAction : public ActionWith<CallAxe, VeduzorudeAction> {
  engine::Sequence BaseCoroutine() override;

  MoveEasing_EnemyAction& ACT_MOVE_AXE_X = SubAction<MoveEasing_EnemyAction>();
  MoveEasing_EnemyAction& ACT_MOVE_AXE_Y = SubAction<MoveEasing_EnemyAction>();
};

// Starts the curve of a returning axe, and returns the longer of its two moves.
EnemyAction& SwingAxeTo(EnemyBehaviour& owner, VeduzorudeAxeBehaviour& axe, glm::vec2 point,
                        MoveEasing_EnemyAction& alongX, MoveEasing_EnemyAction& alongY, bool yLeads);

struct KeepDistanceFromVeduzorude {
  engine::Ref<VeduzorudeBehaviour> ama;
  float seconds = 0, horizontalOffset = 0, verticalOffset = 0;
};

// Its owner is an axe, which stays at an offset from the boss. A stop leaves the axe's agent on. Unused so far.
class KeepDistanceFromVeduzorudeUsingAgent_EnemyAction : public ActionWith<KeepDistanceFromVeduzorude> {
  engine::Sequence BaseCoroutine() override;
};

// Base of the actions that handle both axes.
class AxeAction : public VeduzorudeAction {
 protected:
  VeduzorudeAxeAttacks& Axes() const { return *Mind().axeAttacks; }
  VeduzorudeAxeBehaviour& Axe(int index) const;

  // Both start at once and take equally long, so one wait serves for both.
  WaitUntilActionFinishes CallAxes(glm::vec2 first, glm::vec2 second, float secondsBeforeAttraction);

  void LoosenAxes() const;  // both are out and harmless afterwards, and its hands are empty
  engine::Sequence PlaceAxes(glm::vec2 first, glm::vec2 second, float seconds);  // they hurt again once they are there
  void StopFlights() const;

 private:
  CallAxe_EnemyAction& ACT_CALLAXE1 = SubAction<CallAxe_EnemyAction>();
  CallAxe_EnemyAction& ACT_CALLAXE2 = SubAction<CallAxe_EnemyAction>();
  MoveEasing_EnemyAction& ACT_MOVE_AXE1 = SubAction<MoveEasing_EnemyAction>();
  MoveEasing_EnemyAction& ACT_MOVE_AXE2 = SubAction<MoveEasing_EnemyAction>();
};

}  // namespace VeduzorudeActions
