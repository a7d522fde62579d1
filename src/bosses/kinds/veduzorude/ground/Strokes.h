#pragma once
#include <functional>

#include "bosses/kinds/veduzorude/actions/Toolkit.h"

class BossStraightProjectileAttack;

// The strokes that axe and falcata share.
namespace VeduzorudeActions {

struct MeleeAttackTowardsZerizazu {
  float anticipationTime = 0;
  std::function<void()> launchAudioMethod;
  bool blinkOut = false;  // it vanishes as it strikes
};

// It comes down beside the player, winds up, and leaps at him with a stroke.
class MeleeAttackTowardsZerizazu_EnemyAction : public ActionWith<MeleeAttackTowardsZerizazu, VeduzorudeAction> {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override { ClearMeleePose(); }
  engine::Sequence Approach();
  engine::Sequence LeapAndStrike(glm::vec2 target);
  engine::Sequence Drift(glm::vec2 from, float direction);
  void RaiseDust(glm::vec2 at);

  MoveToPointUsingAgent_EnemyAction& ACT_MOVE_AGENT = SubAction<MoveToPointUsingAgent_EnemyAction>();
  LookAtZerizazu_EnemyAction& ACT_LOOK = SubAction<LookAtZerizazu_EnemyAction>();
  ShowSimpleVFX_EnemyAction& ACT_DUST_VFX = SubAction<ShowSimpleVFX_EnemyAction>();
};

struct Stroke {
  float anticipationTime = 0;
  float advanceDistance = 0;  // any above 0 carries it 5 units towards the player
  float afterAttackSeconds = 0;
};

// One stroke from where it is. Its mid-point is the blow.
class MeleeAttack_EnemyAction : public ActionWith<Stroke, VeduzorudeAction> {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override { ClearMeleePose(); }

  LookAtZerizazu_EnemyAction& ACT_LOOK = SubAction<LookAtZerizazu_EnemyAction>();
};

struct MeleeAttackProjectile {
  glm::vec2 originPoint{0};
  float anticipationTime = 0;  // of the first stroke
  std::function<void()> playSfxAction;
  engine::Ref<BossStraightProjectileAttack> projectileAttack;
  int n = 0;
};

// Strokes from one place, each of which sends a blade along the floor.
class MeleeAttackProjectile_EnemyAction : public ActionWith<MeleeAttackProjectile, VeduzorudeAction> {
  engine::Sequence BaseCoroutine() override;

  MoveToPointUsingAgent_EnemyAction& ACT_MOVE_AGENT = SubAction<MoveToPointUsingAgent_EnemyAction>();
  LookAtZerizazu_EnemyAction& ACT_LOOK = SubAction<LookAtZerizazu_EnemyAction>();
  MeleeAttack_EnemyAction& ACT_MELEE = SubAction<MeleeAttack_EnemyAction>();
  EnergyChargePeriod_EnemyAction& ACT_CHARGE = SubAction<EnergyChargePeriod_EnemyAction>();
};

}  // namespace VeduzorudeActions
