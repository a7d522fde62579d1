#pragma once
#include "bosses/framework/EnemyActionTesterBehaviour.h"
#include "bosses/kinds/veduzorude/actions/AttackAction.h"
#include "bosses/kinds/veduzorude/actions/Dashes.h"
#include "bosses/kinds/veduzorude/actions/Movement.h"

// The falcata's dashes, its dodge and its flying slashes.
namespace VeduzorudeActions {

using MoveAroundAndAttack_EnemyAction = EnemyActionTesterBehaviour::MoveAroundAndAttack_EnemyAction;

struct Series {
  int n = 0;
};

// ---- moving

// After each dash it is beyond the player, unseen, and comes back at him.
class ChainDash_EnemyAction : public AttackAction<Series> {
 private:
  engine::Sequence BaseCoroutine() override;

  BlinkAndDashToZerizazu_EnemyAction& ACT_BLINKDASH = SubAction<BlinkAndDashToZerizazu_EnemyAction>();
};

// Short stabs from close by, with the current melee attack.
class QuickLunge_EnemyAction : public AttackAction<Series> {
 private:
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;
  void SwayBackAndForth(float distance) const;

  LungeAnimation_EnemyAction& ACT_LUNGE = SubAction<LungeAnimation_EnemyAction>();
};

struct Dodge {
  float evadeDistance = 0;
};

// It leaves a clone where it was struck.
class DodgeAndCounterAttack_EnemyAction : public AttackAction<Dodge> {
 private:
  engine::Sequence BaseCoroutine() override;

  MoveUsingSpline_EnemyAction& ACT_DODGE = SubAction<MoveUsingSpline_EnemyAction>();
};

// ---- slashes that fly

struct Slashes {
  std::vector<glm::vec2> dirs;
  float meleeAnticipationSeconds = 0;
};

// One stroke that throws a slash in each direction.
class FalcataSlashProjectile_EnemyAction : public AttackAction<Slashes> {
 private:
  engine::Sequence BaseCoroutine() override;

  LookAtZerizazu_EnemyAction& ACT_LOOK = SubAction<LookAtZerizazu_EnemyAction>();
};

struct Barrage {
  int n = 0;
  bool startsFromRight = false;
  float distance = 0, anticipationSeconds = 0;
};

// A fan of slashes from above.
class FalcataSlashBarrage_EnemyAction : public AttackAction<Barrage> {
 private:
  engine::Sequence BaseCoroutine() override;

  FalcataSlashProjectile_EnemyAction& ACT_SLASH = SubAction<FalcataSlashProjectile_EnemyAction>();
  LookAtZerizazu_EnemyAction& ACT_LOOK = SubAction<LookAtZerizazu_EnemyAction>();
};

struct Spin {
  int numberOfLoops = 2;
};

// It spins along the floor and back, and throws four slashes at each turn.
class FalcataSlashOnFloor_EnemyAction : public AttackAction<Spin> {
 public:
  void LaunchProjectiles();

 protected:
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;
  engine::Sequence EndSpin();
};

// It spins up from the middle of the floor and throws pairs of slashes all around.
class FalcataSlashStorm_EnemyComboAction : public FalcataSlashOnFloor_EnemyAction {
 private:
  engine::Sequence BaseCoroutine() override;
};

struct Ghosts {
  float anticipationSeconds = 0;
};

// Five shades of itself, which a parry stops.
class GhostProjectile_EnemyAction : public AttackAction<Ghosts> {
 private:
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override { Animator().SetHorizontalCharge(false); }

  LungeAnimation_EnemyAction& ACT_LUNGE = SubAction<LungeAnimation_EnemyAction>();
  EaseAnticipation_EnemyAction& ACT_PUNCH = SubAction<EaseAnticipation_EnemyAction>();
};

}  // namespace VeduzorudeActions
