#pragma once
#include "bosses/kinds/veduzorude/actions/Toolkit.h"

class BossDashAttack;

// The dashes that lance and falcata share.
namespace VeduzorudeActions {

// One dash, until it ends or the player blocks it. A stop does not halt the movement.
class Dash_EnemyAction : public VeduzorudeAction {
 public:
  bool parried = false;  // the player blocked the last dash

  EnemyAction& StartAction(EnemyBehaviour& e, glm::vec2 _dir, BossDashAttack& _dashAttack, float _distance,
                           bool _unblockable);
  EnemyAction& StartAction(EnemyBehaviour& e, const engine::Object& target, BossDashAttack& _dashAttack);

 private:
  engine::Sequence BaseCoroutine() override;
  void DashAttack_OnDashFinished() { finished = true; }
  void DashAttack_OnDashBlocked(BossDashAttack&);

  glm::vec2 dir{0};
  float distance = 0;
  bool finished = false, unblockable = false;
  engine::Ref<BossDashAttack> dashAttack;
};

// It blinks to a point, aims at the player, and dashes through him.
class BlinkAndDashToZerizazu_EnemyAction : public VeduzorudeAction {
 public:
  // With endBlinkOut it is out of sight afterwards, until the caller clears the blink flag.
  EnemyAction& StartAction(EnemyBehaviour& e, glm::vec2 _point, BossDashAttack& _dashAttack, float _anticipation,
                           bool _skipReposition, bool _endBlinkOut, bool showDashAim, float _distance);

 private:
  engine::Sequence BaseCoroutine() override;
  engine::Sequence Aim(glm::vec2 direction, glm::vec2 dashPoint);

  glm::vec2 point{0};
  engine::Ref<BossDashAttack> dashAttack;
  float distance = 0, anticipation = 0;
  bool skipReposition = false, endBlinkOut = false, showDashTrail = false;
  BlinkToPoint_EnemyAction& ACT_BLINK = SubAction<BlinkToPoint_EnemyAction>();
  Dash_EnemyAction& ACT_DASH = SubAction<Dash_EnemyAction>();
  ShowDashAnticipationTrail_EnemyAction& ACT_TRAIL = SubAction<ShowDashAnticipationTrail_EnemyAction>();
};

}  // namespace VeduzorudeActions
