#pragma once
#include "bosses/kinds/veduzorude/actions/Toolkit.h"
#include "bosses/kinds/veduzorude/axe/AxeHandling.h"

// What the boss does whatever its weapon: it appears, flinches, rebuilds its shield, changes its weapon and dies.
namespace VeduzorudeActions {

// It rises in a pillar of light and summons its weapon; for the last fight it sinks from the sky instead.
class Intro_EnemyAction : public VeduzorudeAction {
 private:
  engine::Sequence BaseCoroutine() override;
  engine::Sequence Rise(float x);
  engine::Sequence Descend(glm::vec2 beside);
};

struct HurtDisplacement {
  float displacementAmount = 0;  // units
};

// It is pushed away from the player, but not into a wall.
class HurtDisplacement_EnemyAction : public ActionWith<HurtDisplacement, VeduzorudeAction> {
  engine::Sequence BaseCoroutine() override;

  MoveToPointUsingAgent_EnemyAction& ACT_MOVE_CHARACTER = SubAction<MoveToPointUsingAgent_EnemyAction>();
};

struct Hurt {
  bool isLastHurt = false;  // of a row: after it the boss can't be interrupted
};

class Hurt_EnemyAction : public ActionWith<Hurt, VeduzorudeAction> {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override { EndRowOfHurts(); }
  void EndRowOfHurts() const;

  HurtDisplacement_EnemyAction& ACT_DISP = SubAction<HurtDisplacement_EnemyAction>();
};

// Ends by destroying the boss's object.
class Death_EnemyAction : public VeduzorudeAction {
 private:
  engine::Sequence BaseCoroutine() override;
};

class ShieldShockwave : public VeduzorudeAction {
 private:
  engine::Sequence BaseCoroutine() override;
};

// It sinks to the floor and gathers its shield, in the times of the current stage. Enough damage interrupts it.
class RechargeShield_EnemyAction : public AxeAction {
 public:
  bool IsInValidRechargePoint(glm::vec2 p) const;

 private:
  engine::Sequence BaseCoroutine() override;
  engine::Sequence SmashCrystals();
  engine::Sequence RecallAxes();
  void DoOnStop() override;
  void ShowWeapon() const;

  BlinkToPoint_EnemyAction& ACT_BLINK = SubAction<BlinkToPoint_EnemyAction>();
};

struct ChangeWeapon {
  float waitSeconds = 0;
};

// A recharge in which it takes up the weapon of the new stage. Then it rises, while the next arena comes in. After a
// stop the behaviour launches it again.
class ChangeWeapon_EnemyAction : public ActionWith<ChangeWeapon, VeduzorudeAction> {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override { Animator().SetMeleeHold(false); }

  RechargeShield_EnemyAction& ACT_RECHARGE = SubAction<RechargeShield_EnemyAction>();
  MoveToPointUsingAgent_EnemyAction& ACT_MOVE_CHARACTER = SubAction<MoveToPointUsingAgent_EnemyAction>();
};

struct MoveBattleBounds {
  glm::vec2 direction{0};  // by which the area moves
  float transitionTime = 0;
  WEAPON_FIGHT_PHASE fightPhase{};  // that begins with it
};

// With the bow in the last fight: it flies up, and takes the battle area along.
class MoveBattleBounds_EnemyAction : public ActionWith<MoveBattleBounds, VeduzorudeAction> {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;
  void ShowPhase() const;

  engine::Rect _lifted;
  MoveToPointUsingAgent_EnemyAction& ACT_MOVE_CHARACTER = SubAction<MoveToPointUsingAgent_EnemyAction>();
};

// One object of each action, kept by the behaviour.
struct CommonActions {
  WaitSeconds_EnemyAction wait_EA;
  Intro_EnemyAction intro_EA;
  Hurt_EnemyAction hurt_EA;
  HurtDisplacement_EnemyAction hurtDisplacement_EA;
  Death_EnemyAction death_EA;
  BlinkToPoint_EnemyAction blink_EA;
  EnergyChargePeriod_EnemyAction chargeEnergy_EA;
  ShieldShockwave shieldShockwave_EA;
  RechargeShield_EnemyAction recoverShield_EA;
  ChangeWeapon_EnemyAction changeWeapon_EA;
  MoveBattleBounds_EnemyAction moveBattleBounds_EA;
};

}  // namespace VeduzorudeActions
