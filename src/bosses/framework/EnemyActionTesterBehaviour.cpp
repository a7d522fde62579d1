/*
 * Drives a boss by hand through test actions. Tick turns key presses into starts and stops. The
 * chain keeps itself going through events: Follow listens to the started action, its end starts a
 * wait, and the wait's end launches the next random action, while a stop only detaches the
 * listeners. The actions are coroutines that await each sub-action before the next and call back
 * into the behaviour through functions passed at their start. Begin has to look up the attacks
 * before those functions run.
 */
#include "bosses/framework/EnemyActionTesterBehaviour.h"

#include "core/PoolManager.h"
#include "enemies/attacks/BossInstantProjectileAttack.h"
#include "enemies/attacks/MovingAttacks.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "engine/input/Input.h"
#include "engine/math/Motion.h"
#include "engine/math/Random.h"
#include "projectiles/PathFollowingProjectile.h"
#include "projectiles/Projectile.h"
#include "screen/ScreenFreezeManager.h"

using ActionTester = EnemyActionTesterBehaviour;

DESCRIBE(EnemyActionTesterBehaviour, FIELDS(timeSlowCurve, axeTemplate) CALLS(Foo_PlayAnimation))

void ActionTester::Begin() {
  instantProjectileAttack = Host().GetBelow<BossInstantProjectileAttack>();
  jumpAttack = Host().GetBelow<BossJumpAttack>();
  bulletTimeProjectileAttack = Host().GetBelow<BossStraightProjectileAttack>();
  PreparePoolOnce(axeTemplate, 2);
  SpawnAxe({2, 1, 0});
  SpawnAxe({-2, 1, 0});
}

void ActionTester::SpawnAxe(glm::vec3 offset) {
  engine::Object* object = TakeFromPool(axeTemplate, Position() + offset);
  if (auto* axe = object ? object->Get<PathFollowingProjectile>() : nullptr)
    axe->SetHit(axe->BuildHit(&Host(), GetDamageParameter(AXE_DAMAGE)));
}

float ActionTester::GetDamageParameter(const std::string& key) const {
  // find leaves the map as it is; operator[] would add the missing key and can't be called on a
  // const map.
  const auto found = damageParameters.find(key);
  return found == damageParameters.end() ? 0 : found->second;
}

void ActionTester::Tick() {
  using engine::Input;
  static const engine::Key kChain = "1", kStop = "2", kBullets = "3", kMove = "5", kRoutine = "6", kJump = "7";
  if (Input::WentDown(kChain)) LaunchRandomAction();
  // A stop raises OnActionIsStopped and not OnActionEnds, so the chain is detached and no wait
  // follows.
  if (Input::WentDown(kStop) && currentAction) currentAction->StopAction();
  if (Input::WentDown(kBullets))
    setBulletNActivate_EA.StartAction(
        *this, 8, [this] { ShootBullet(); }, [this] { ActivateBullets(); }, timeSlowCurve);
  if (Input::WentDown(kMove)) {
    // StartAction leaves an earlier run going, so without this stop two runs would move the boss
    // at once.
    moveEasing_EA.StopAction();
    engine::Note("TESTING RANDOM MOVE");
    moveEasing_EA.StartAction(*this, 5.f, 1, engine::Ease::InOutCubic);
  }
  if (Input::WentDown(kRoutine)) {
    // moveAttacking_EA moves the boss with its own ACT_MOVE, so stopping it alone would leave a
    // separate run of moveEasing_EA under way.
    moveEasing_EA.StopAction();
    moveAttacking_EA.StopAction();
    engine::Note("TESTING ATTACK ROUTINE MOVE");
    StartMoveAroundAndAttack(5);
  }
  if (Input::WentDown(kJump)) {
    // If the chain is following this action, the stop detaches it too, and the new run stays a
    // single one.
    jumpBackNShoot_EA.StopAction();
    engine::Note("TESTING JUMPBACK AND SHOOT");
    StartJumpBackAndShoot();
  }
}

// ---- the chain

void ActionTester::LaunchRandomAction() {
  // Reached from OnActionEnds, this finds the wait already finished and does nothing; reached from
  // the key, it ends the chain that is under way before a new one begins.
  if (currentAction) currentAction->StopAction();
  Follow(engine::Random::Range(0, 2) == 0 ? StartJumpBackAndShoot() : StartMoveAroundAndAttack(3));
}

void ActionTester::Follow(EnemyAction& started) {
  currentAction = &started;
  started.OnActionEnds.Add(this, &ActionTester::OnActionEnds);
  started.OnActionIsStopped.Add(this, &ActionTester::StopFollowing);
}

void ActionTester::StopFollowing(EnemyAction& action) {
  // Both listeners go whichever event came. The actions are reused, so one left behind would be
  // called again in a later run, beside the pair that Follow adds.
  action.OnActionEnds.Remove(this, &ActionTester::OnActionEnds);
  action.OnActionIsStopped.Remove(this, &ActionTester::StopFollowing);
}

void ActionTester::OnActionEnds(EnemyAction& action) {
  StopFollowing(action);
  // The address tells the two halves of the chain apart: the end of the wait launches an attack,
  // the end of an attack starts the wait.
  if (&action == &waitBetweenActions_EA) return LaunchRandomAction();
  Follow(waitBetweenActions_EA.StartAction(*this, 1, 3));
}

EnemyAction& ActionTester::StartJumpBackAndShoot() {
  return jumpBackNShoot_EA.StartAction(
      *this, 3, [this] { DummyBackJump(); }, [this] { DummyAttack(); });
}

EnemyAction& ActionTester::StartMoveAroundAndAttack(int passes) {
  // Fills the record in its order: n = passes, distance = 3, seconds = 1, then the method.
  return moveAttacking_EA.StartAction(*this, passes, 3, 1, [this] { DummyAttack(); });
}

// ---- what the actions call

glm::vec2 ActionTester::WayToPlayer() { return HasTarget() ? GetTarget()->Position() - Position() : Host().Right(); }

void ActionTester::DummyAttack() {
  engine::Note("<DUMMY ATTACK>");
  instantProjectileAttack->Shoot(Position(), WayToPlayer());
}

void ActionTester::DummyBackJump() {
  engine::Note("<DUMMY ATTACK>");
  // The point lies four units against Host().Right(): from x = 10, with Right() along +x, it is x
  // = 6.
  jumpAttack->Use(Host(), Position() - Host().Right() * 4.f);
}

void ActionTester::ShootBullet() {
  engine::Note("<PROJECTILE ATTACK>");
  bullets.Add(bulletTimeProjectileAttack->Shoot(WayToPlayer()));
}

void ActionTester::ActivateBullets() {
  engine::Note("<ACTIVATE BULLETS>");
  bullets.ReleaseAll(1);
}

// ---- the actions

engine::Sequence ActionTester::JumpBackAndShoot_EnemyAction::BaseCoroutine() {
  ACT_JUMP.StartAction(*owner, jumpMethod);
  co_await ACT_JUMP.waitForCompletion;
  // With n = 3 the waits add up to 3 * 0.2 + 0.6 = 1.2 seconds, on top of the jump and the shots.
  // One ACT_WAIT serves them all because each run is awaited before the next.
  for (int shot = 0; shot < n; ++shot) {
    co_await ACT_WAIT.StartAction(*owner, 0.2f).waitForCompletion;
    ACT_SHOOT.StartAction(*owner, shootMethod);
    co_await ACT_SHOOT.waitForCompletion;
  }
  co_await ACT_WAIT.StartAction(*owner, 0.6f).waitForCompletion;
  // Without this call Finished stays false: whoever awaits the action waits on, and the chain
  // never gets its OnActionEnds.
  FinishAction();
}

engine::Sequence ActionTester::MoveAroundAndAttack_EnemyAction::BaseCoroutine() {
  // One entry for each attack of a pass, so the length of the array sets their number: 3 passes
  // make 9 attacks, 5 make 15.
  static constexpr float kBeforeAttacks[] = {0.5f, 0.2f, 0.2f};
  // The goal is reckoned from where the boss stands as the sequence gets here: from (1, 2) it is
  // (1, 8).
  ACT_MOVE.StartAction(*owner, glm::vec2(owner->Position()) + glm::vec2(0, 6), 2, engine::Ease::OutCirc);
  co_await ACT_MOVE.waitForCompletion;
  for (int pass = 0; pass < n; ++pass) {
    co_await ACT_MOVE.StartAction(*owner, distance, seconds, engine::Ease::OutCirc).waitForCompletion;
    for (const float wait : kBeforeAttacks) {
      co_await ACT_WAIT.StartAction(*owner, wait).waitForCompletion;
      ACT_METHOD.StartAction(*owner, method);
      co_await ACT_METHOD.waitForCompletion;
    }
    co_await ACT_WAIT.StartAction(*owner, 0.5f, 1.5f).waitForCompletion;
  }
  FinishAction();
}

engine::Sequence ActionTester::SetBulletsAndActivate_EnemyAction::BaseCoroutine() {
  // The line is laid out once and doesn't follow the target afterwards. For a target at (10, 0) it
  // runs from (5, 5) to (15, 5).
  const glm::vec2 from = glm::vec2(owner->GetTarget()->Position()) + glm::vec2(-5, 5), to = from + glm::vec2(10, 0);
  ScreenFreezeManager::SlowTime(0.15f, 3, timeSlowCurve);
  for (int i = 0; i < n; ++i) {
    // The share i / n stays below 1: with n = 8 it goes from 0 to 0.875, so on a line from x = 5
    // to 15 the last place is at x = 13.75.
    const glm::vec2 place = engine::Lerp(from, to, float(i) / float(n)) + glm::vec2(0, engine::Random::Range(-1, 1));
    ACT_MOVE.StartAction(*owner, place, 0.15f, engine::Ease::InOutQuad, nullptr, false);
    // The move has to be over first, because the function that ShootBullet serves aims from the
    // position the boss has at that moment.
    co_await ACT_MOVE.waitForCompletion;
    ACT_SETBULLET.StartAction(*owner, setBulletMethod);
    co_await ACT_SETBULLET.waitForCompletion;
  }
  // Halfway along the line and two units higher: (10, 7) in the example above.
  ACT_MOVE.StartAction(*owner, (from + to) / 2.f + glm::vec2(0, 2), 0.5f, engine::Ease::InOutQuad);
  co_await ACT_MOVE.waitForCompletion;
  ACT_ACTIVATE.StartAction(*owner, activateMethod);
  co_await ACT_ACTIVATE.waitForCompletion;
  FinishAction();
}
