#pragma once
#include "bosses/kinds/veduzorude/actions/Toolkit.h"

class BossDashAttack;

// The dashes that lance and falcata share.
namespace VeduzorudeActions {

struct Dash {
  glm::vec2 dir{0};
  engine::Ref<BossDashAttack> dashAttack;
  float distance = 0;
  bool unblockable = false;
};

// One dash, until it ends or the player blocks it. A stop does not halt the movement.
class Dash_EnemyAction : public ActionWith<Dash, VeduzorudeAction> {
 public:
  bool parried = false;  // the player blocked the last dash

 private:
  engine::Sequence BaseCoroutine() override;
  void DashAttack_OnDashFinished() { finished = true; }
  void DashAttack_OnDashBlocked(BossDashAttack&);

  bool finished = false;
};

struct BlinkAndDashToZerizazu {
  glm::vec2 point{0};  // where it appears
  engine::Ref<BossDashAttack> dashAttack;
  float anticipation = 0;       // seconds for which it aims
  bool skipReposition = false;  // it dashes from where it is
  bool endBlinkOut = false;     // it is out of sight afterwards, until the caller clears the blink flag
  bool showDashTrail = false;   // of particles, while it aims
  float distance = 0;
};

// It blinks to a point, aims at the player, and dashes through him.
class BlinkAndDashToZerizazu_EnemyAction : public ActionWith<BlinkAndDashToZerizazu, VeduzorudeAction> {
  engine::Sequence BaseCoroutine() override;
  engine::Sequence Aim(glm::vec2 direction, glm::vec2 dashPoint);

  BlinkToPoint_EnemyAction& ACT_BLINK = SubAction<BlinkToPoint_EnemyAction>();
  Dash_EnemyAction& ACT_DASH = SubAction<Dash_EnemyAction>();
  ShowDashAnticipationTrail_EnemyAction& ACT_TRAIL = SubAction<ShowDashAnticipationTrail_EnemyAction>();
};

}  // namespace VeduzorudeActions
