/*
 * Declares the test boss together with three actions and the records that carry their arguments.
 * Through ActionWith a record's fields become members of its action, so BaseCoroutine reads n or
 * the functions directly. The actions are fields that are started again and again, and the
 * functions they receive lead back to private methods such as DummyAttack. currentAction notes
 * which of them the chain follows.
 */
#pragma once
#include <map>

#include "bosses/framework/StockActions.h"
#include "engine/math/Curve.h"
#include "projectiles/BulletTimeProjectile.h"

class BossInstantProjectileAttack;
class BossJumpAttack;
class BossStraightProjectileAttack;

// StartAction fills the fields in this order. The two functions share a type, so swapping them
// here would still compile, but the boss would shoot where it should jump.
struct JumpBackAndShoot {
  int n = 0;  // shots
  std::function<void()> jumpMethod, shootMethod;
};

struct MoveAroundAndAttack {
  int n = 0;  // moves, each with three attacks
  // Neighbours of one type: a call that gives 3, 1 means three units in one second, and a changed
  // order would pass unnoticed.
  float distance = 0, seconds = 0;
  std::function<void()> method;
};

struct SetBulletsAndActivate {
  int n = 0;  // bullets
  std::function<void()> setBulletMethod, activateMethod;
  // Filled from the behaviour's field of the same name at each start; the sequence hands this one
  // to SlowTime.
  engine::Curve timeSlowCurve;
};

// A developer's bench for actions, with an instant shot, a jump and a launcher below it. The key 1 starts a chain of
// random actions and 2 stops it; 3, 5, 6 and 7 start single ones. Unused so far.
class EnemyActionTesterBehaviour : public ActionBehaviour {
  COMPONENT(EnemyActionTesterBehaviour, EnemyBehaviour)
  static constexpr const char* AXE_DAMAGE = "AXE_DMG";

  class JumpBackAndShoot_EnemyAction : public ActionWith<JumpBackAndShoot> {
    engine::Sequence BaseCoroutine() override;

    // The base keeps the object in a unique_ptr, so this reference stays valid while further
    // SubAction calls make its vector grow.
    WaitSeconds_EnemyAction& ACT_WAIT = SubAction<WaitSeconds_EnemyAction>();
    LaunchMethod_EnemyAction& ACT_JUMP = SubAction<LaunchMethod_EnemyAction>();
    LaunchMethod_EnemyAction& ACT_SHOOT = SubAction<LaunchMethod_EnemyAction>();
  };

  class MoveAroundAndAttack_EnemyAction : public ActionWith<MoveAroundAndAttack> {
    engine::Sequence BaseCoroutine() override;

    WaitSeconds_EnemyAction& ACT_WAIT = SubAction<WaitSeconds_EnemyAction>();
    // Serves both the first climb and the passes, so each run must be awaited before the next
    // start.
    MoveEasing_EnemyAction& ACT_MOVE = SubAction<MoveEasing_EnemyAction>();
    LaunchMethod_EnemyAction& ACT_METHOD = SubAction<LaunchMethod_EnemyAction>();
  };

  class SetBulletsAndActivate_EnemyAction : public ActionWith<SetBulletsAndActivate> {
    engine::Sequence BaseCoroutine() override;

    MoveEasing_EnemyAction& ACT_MOVE = SubAction<MoveEasing_EnemyAction>();
    LaunchMethod_EnemyAction& ACT_SETBULLET = SubAction<LaunchMethod_EnemyAction>();
    LaunchMethod_EnemyAction& ACT_ACTIVATE = SubAction<LaunchMethod_EnemyAction>();
  };

  // Authored.
  engine::Curve timeSlowCurve;
  engine::Ref<engine::Object> axeTemplate;

  // Stays set when the action is over; StopAction does nothing then, so it needs no clearing.
  engine::Ref<EnemyAction> currentAction;

  float GetDamageParameter(const std::string& key) const;  // 0 for one that was not set
  // Begin reads AXE_DMG as it spawns the axes, so a value set later doesn't change the hits built
  // there.
  void SetDamageParameter(const std::string& key, float value) { damageParameters[key] = value; }
  void Foo_PlayAnimation() { engine::Note("PLAYING ANIMATION THROUGH THE ANIMATOR INYECTOR"); }

 protected:
  void Begin() override;
  void Tick() override;

 private:
  void SpawnAxe(glm::vec3 offset);
  void LaunchRandomAction();
  void Follow(EnemyAction& started);
  // Takes the action as its parameter so that it can itself listen to OnActionIsStopped.
  void StopFollowing(EnemyAction& action);
  void OnActionEnds(EnemyAction& action);
  EnemyAction& StartJumpBackAndShoot();
  EnemyAction& StartMoveAroundAndAttack(int passes);
  glm::vec2 WayToPlayer();
  void DummyAttack();
  void DummyBackJump();
  void ShootBullet();
  void ActivateBullets();

  WaitSeconds_EnemyAction waitBetweenActions_EA;
  MoveEasing_EnemyAction moveEasing_EA;
  MoveAroundAndAttack_EnemyAction moveAttacking_EA;
  JumpBackAndShoot_EnemyAction jumpBackNShoot_EA;
  SetBulletsAndActivate_EnemyAction setBulletNActivate_EA;
  engine::Ref<BossInstantProjectileAttack> instantProjectileAttack;
  engine::Ref<BossJumpAttack> jumpAttack;
  engine::Ref<BossStraightProjectileAttack> bulletTimeProjectileAttack;
  // ShootBullet adds to it shot by shot, until ActivateBullets releases them together.
  FrozenShots bullets;
  std::map<std::string, float> damageParameters;
};
