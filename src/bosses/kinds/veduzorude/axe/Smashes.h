#pragma once
#include "bosses/kinds/veduzorude/actions/Movement.h"
#include "bosses/kinds/veduzorude/axe/AxeHandling.h"
#include "bosses/kinds/veduzorude/ground/Stomps.h"

// The leaps of the axe fight, and its fire. A stop halts no leap.
namespace VeduzorudeActions {

struct JumpSmash {
  glm::vec2 jumpOrigin{0};
  std::function<void()> jumpMethod;
  bool getTiredAtTheEnd = false;
};

// It appears at a wall, takes its axe in both hands and leaps.
class JumpSmash_EnemyAction : public ActionWith<JumpSmash, AxeAction> {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override { ClearMeleePose(); }

  BlinkToPoint_EnemyAction& ACT_BLINK = SubAction<BlinkToPoint_EnemyAction>();
  TiredPeriod_EnemyAction& ACT_TIRED = SubAction<TiredPeriod_EnemyAction>();
};

struct LaunchBalls {
  float anticipationSeconds = 0;
  int numThrows = 0;
  bool keepDistance = false;  // it first snaps to its wall, and drifts with the player while it winds up
};

// It puts its axes away and throws lava at the player.
class LaunchBallsToZerizazu_EnemyAction : public ActionWith<LaunchBalls, AxeAction> {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override { ClearMeleePose(); }
  engine::Sequence WindUp();

  KeepDistanceFromZerizazuUsingAgent_EnemyAction& ACT_KEEPDISTANCE =
      SubAction<KeepDistanceFromZerizazuUsingAgent_EnemyAction>();
  LookAtZerizazu_EnemyAction& ACT_LOOK = SubAction<LookAtZerizazu_EnemyAction>();
};

struct MultiStompNLavaBalls {
  std::function<void()> jumpMethod;
  int numJumps = 0;
};

// The answer to its broken shield: it charges in the middle of the arena, and then stomps from wall to wall.
class MultiStompNLavaBalls_EnemyComboAction : public ActionWith<MultiStompNLavaBalls, AxeAction> {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;
  engine::Sequence Charge();

  MultiStompAttack_EnemyAction& ACT_STOMP = SubAction<MultiStompAttack_EnemyAction>();
  BlinkToPoint_EnemyAction& ACT_BLINK = SubAction<BlinkToPoint_EnemyAction>();
};

}  // namespace VeduzorudeActions
