#pragma once
#include "bosses/kinds/veduzorude/axe/AxeHandling.h"

// The attacks in which both axes fly along splines. A stop freezes them in the air.
namespace VeduzorudeActions {

struct LaunchTwoAxesHorizontal {
  int n = 0;
  glm::vec2 point{0};  // at the wall
  float distance = 0;
  int dir = 1;
  AxePaths throwData;
};

// From a wall it throws one axe and then the other across the arena, in n volleys.
class LaunchTwoAxesHorizontal_EnemyAction : public ActionWith<LaunchTwoAxesHorizontal, AxeAction> {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;
  engine::Sequence Throw(int index);

  MoveToPointUsingAgent_EnemyAction& ACT_MOVE_AGENT = SubAction<MoveToPointUsingAgent_EnemyAction>();
};

struct AxeFlights {
  int n = 0;
  AxePaths throwData;
};

// It leaves its axes above the arena and flies its loop, while they dive at the player in n pairs.
class FlyAndLaunchTwoAxes_EnemyAction : public ActionWith<AxeFlights, AxeAction> {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;

  MoveToPointUsingAgent_EnemyAction& ACT_MOVE_AGENT = SubAction<MoveToPointUsingAgent_EnemyAction>();
  ShowAxes_EnemyAction& ACT_SHOW_AXES = SubAction<ShowAxes_EnemyAction>();
  BlinkToPoint_EnemyAction& ACT_BLINK = SubAction<BlinkToPoint_EnemyAction>();
};

// The axes circle n times, while the common parent of their paths swells and shrinks.
class SpinAxesAround_EnemyAction : public ActionWith<AxeFlights, AxeAction> {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override { StopFlights(); }
};

struct FollowSplineAndSpinAxesAround {
  int n = 0;
  SplineThrowData mainSplineData;  // the loop
  AxePaths throwData;
};

// It flies its loop between its circling axes. After about one round a hit makes it flinch.
class FollowSplineAndSpinAxesAround_EnemyAction : public ActionWith<FollowSplineAndSpinAxesAround, AxeAction> {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override { EndFlight(); }
  void EndFlight() const;

  BlinkToPoint_EnemyAction& ACT_BLINK = SubAction<BlinkToPoint_EnemyAction>();
  SpinAxesAround_EnemyAction& ACT_SPIN = SubAction<SpinAxesAround_EnemyAction>();
};

}  // namespace VeduzorudeActions
