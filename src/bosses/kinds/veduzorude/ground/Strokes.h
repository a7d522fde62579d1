#pragma once
#include <functional>

#include "bosses/kinds/veduzorude/actions/Toolkit.h"

class BossStraightProjectileAttack;

// The strokes that axe and falcata share.
namespace VeduzorudeActions {

// It comes down beside the player, winds up, and leaps at him with a stroke.
class MeleeAttackTowardsZerizazu_EnemyAction : public VeduzorudeAction {
 public:
  EnemyAction& StartAction(EnemyBehaviour& e, float _anticipationTime, std::function<void()> _launchAudioMethod,
                           bool _blinkOut);

 private:
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override { ClearMeleePose(); }
  engine::Sequence Approach();
  engine::Sequence LeapAndStrike(glm::vec2 target);
  engine::Sequence Drift(glm::vec2 from, float direction);
  void RaiseDust(glm::vec2 at);

  float anticipationTime = 0;
  bool blinkOut = false;
  std::function<void()> launchAudioMethod;
  MoveToPointUsingAgent_EnemyAction& ACT_MOVE_AGENT = SubAction<MoveToPointUsingAgent_EnemyAction>();
  LookAtZerizazu_EnemyAction& ACT_LOOK = SubAction<LookAtZerizazu_EnemyAction>();
  ShowSimpleVFX_EnemyAction& ACT_DUST_VFX = SubAction<ShowSimpleVFX_EnemyAction>();
};

// One stroke from where it is. Its mid-point is the blow.
class MeleeAttack_EnemyAction : public VeduzorudeAction {
 public:
  // Any advanceDistance above 0 carries it 5 units towards the player.
  EnemyAction& StartAction(EnemyBehaviour& e, float _anticipationTime, float _advanceDistance,
                           float _afterAttackSeconds);

 private:
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override { ClearMeleePose(); }

  float anticipationTime = 0, advanceDistance = 0, afterAttackSeconds = 0;
  LookAtZerizazu_EnemyAction& ACT_LOOK = SubAction<LookAtZerizazu_EnemyAction>();
};

// Strokes from one place, each of which sends a blade along the floor.
class MeleeAttackProjectile_EnemyAction : public VeduzorudeAction {
 public:
  EnemyAction& StartAction(EnemyBehaviour& e, glm::vec2 _originPoint, float _anticipationTime,
                           std::function<void()> _playSfxAction, BossStraightProjectileAttack& _projectileAttack,
                           int number);

 private:
  engine::Sequence BaseCoroutine() override;

  float anticipationTime = 0;  // of the first stroke
  engine::Ref<BossStraightProjectileAttack> projectileAttack;
  glm::vec2 originPoint{0};
  int n = 0;
  std::function<void()> playSfxAction;
  MoveToPointUsingAgent_EnemyAction& ACT_MOVE_AGENT = SubAction<MoveToPointUsingAgent_EnemyAction>();
  LookAtZerizazu_EnemyAction& ACT_LOOK = SubAction<LookAtZerizazu_EnemyAction>();
  MeleeAttack_EnemyAction& ACT_MELEE = SubAction<MeleeAttack_EnemyAction>();
  EnergyChargePeriod_EnemyAction& ACT_CHARGE = SubAction<EnergyChargePeriod_EnemyAction>();
};

}  // namespace VeduzorudeActions
