#pragma once
#include "bosses/kinds/veduzorude/actions/Movement.h"
#include "bosses/kinds/veduzorude/axe/AxeHandling.h"
#include "bosses/kinds/veduzorude/ground/Stomps.h"

// The leaps of the axe fight, and its fire. A stop halts no leap.
namespace VeduzorudeActions {

// It appears at a wall, takes its axe in both hands and leaps.
class JumpSmash_EnemyAction : public AxeAction {
 public:
  EnemyAction& StartAction(EnemyBehaviour& e, glm::vec2 _jumpOrigin, std::function<void()> _jumpMethod,
                           bool _getTiredAtTheEnd);

 private:
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override { ClearMeleePose(); }

  std::function<void()> jumpMethod;
  glm::vec2 jumpOrigin{0};
  bool getTiredAtTheEnd = false;
  BlinkToPoint_EnemyAction& ACT_BLINK = SubAction<BlinkToPoint_EnemyAction>();
  TiredPeriod_EnemyAction& ACT_TIRED = SubAction<TiredPeriod_EnemyAction>();
};

// It puts its axes away and throws lava at the player.
class LaunchBallsToZerizazu_EnemyAction : public AxeAction {
 public:
  // With keepDistance it first snaps to its wall, and drifts with the player while it winds up.
  EnemyAction& StartAction(EnemyBehaviour& e, float _anticipationSeconds, int _numThrows, bool _keepDistance);

 private:
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override { ClearMeleePose(); }
  engine::Sequence WindUp();

  float anticipationSeconds = 0;
  int numThrows = 0;
  bool keepDistance = false;
  KeepDistanceFromZerizazuUsingAgent_EnemyAction& ACT_KEEPDISTANCE =
      SubAction<KeepDistanceFromZerizazuUsingAgent_EnemyAction>();
  LookAtZerizazu_EnemyAction& ACT_LOOK = SubAction<LookAtZerizazu_EnemyAction>();
};

// The answer to its broken shield: it charges in the middle of the arena, and then stomps from wall to wall.
class MultiStompNLavaBalls_EnemyComboAction : public AxeAction {
 public:
  EnemyAction& StartAction(EnemyBehaviour& e, std::function<void()> _jumpMethod, int _numJumps);

 private:
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;
  engine::Sequence Charge();

  std::function<void()> jumpMethod;
  int numJumps = 0;
  MultiStompAttack_EnemyAction& ACT_STOMP = SubAction<MultiStompAttack_EnemyAction>();
  BlinkToPoint_EnemyAction& ACT_BLINK = SubAction<BlinkToPoint_EnemyAction>();
};

}  // namespace VeduzorudeActions
