/*
 * Four shooting actions of the boss: aimed shots, rings of bullets, a machine-gun burst and beams.
 * Each leaves the shooting to attack objects held by the boss, while its coroutine sets his place,
 * his animation and the timing. The first three keep him anchored while he shoots and detach him
 * before FinishAction. Attacks that run on their own are stopped in DoOnStop when an action is cut
 * short.
 */
#include <algorithm>

#include "bosses/kinds/huskpontiff/RazoridIdurBossActions.h"
#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/attacks/BossMachinegunShooter.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "player/Zerizazu.h"
#include "projectiles/AcceleratedProjectile.h"
#include "projectiles/BossHomingLaserAttack.h"

// ---- aimed shots

engine::Sequence RazoridIdurBossBehaviour::SimpleProjectilesAttack_EnemyAction::BaseCoroutine() {
  constexpr float kAboveArena = 1.5f, kBetweenShots = 0.5f, kRecovery = 2;
  co_await RiseOverPlayer(PointOverPlayer() + kAboveArena * kUp);
  Driver().PlayCharge();
  co_await Wait(chargeTime);
  Driver().PlayShoot();
  Anchor();
  co_await Wait(kBetweenShots);
  for (int i = 0; i < numProjectiles; ++i) {
    Shoot(i);
    co_await Wait(kBetweenShots);
  }
  Driver().StopShoot();
  Driver().StopCharge();
  // He stays anchored through the recovery and is detached only afterwards.
  co_await Wait(kRecovery);
  Detach();
  FinishAction();
}

void RazoridIdurBossBehaviour::SimpleProjectilesAttack_EnemyAction::Shoot(int index) {
  constexpr float kLeastForward = 0.3f, kRisePerShot = 0.1f, kAcceleration = 10;
  const float side = FacesLeft() ? -1 : 1;
  const glm::vec2 muzzle(3 * side, -4);
  // The muzzle is 3 ahead of him and 4 below, so it is subtracted to aim from there and not from
  // his centre.
  glm::vec2 aim = Projectile::Unit(Boss().GetDirToZerizazu() - muzzle);
  // Multiplying by side makes forward positive for both directions. Facing left with aim.x 0.5,
  // the player is behind him: -0.5 is raised to 0.3 and turned back to -0.3, so he never shoots
  // backwards.
  aim.x = side * std::max(side * aim.x, kLeastForward);
  // Each shot goes a little higher than its aim: the first by 0, the fifth by 0.4. The result is
  // no longer of unit length, and the acceleration grows with it.
  aim.y += kRisePerShot * float(index);
  if (auto* shot = dynamic_cast<AcceleratedProjectile*>(Boss().AccProjectileAttack->Shoot(aim, muzzle, 1)))
    shot->SetAcceleration(aim * kAcceleration);
}

// ---- rings of bullets

engine::Sequence RazoridIdurBossBehaviour::BulletHellAttack_EnemyAction::BaseCoroutine() {
  constexpr float kLongWait = 13.8f, kDegreesPerVolley = 5;
  constexpr int kRounds = 3, kVolleys = 5;
  co_await ComeOutOfHiding(true);
  Driver().PlayCast();
  const glm::vec2 top(Arena().Centre().x, Arena().high.y);
  // The time also decides how far the target is shifted: from 30 away he flies 3.2 s, to a point
  // 3.2 right of the top centre.
  const float seconds = 0.1f * DistanceTo(top) + 0.2f;
  co_await MoveTo(top + seconds * kRight, seconds);  // the arena scrolls meanwhile
  // Runs beside the volleys and is awaited after them, so this phase lasts at least 13.8 s however
  // long the volleys take.
  ACT_LONGWAIT.StartAction(*owner, kLongWait);
  Anchor();
  co_await Wait(kStepWait);

  const glm::vec2 originOffset(FacesLeft() ? 0 : 1.4f, 0);
  const engine::Ref<engine::Object> pattern = Boss().BulletHellConfigs.at(0);
  float angle = 0;
  // The last run leaves the pattern turned, so it starts again from zero.
  pattern->SetTurn(angle);
  for (int round = 0; round < kRounds; ++round) {
    for (int volley = 1; volley <= kVolleys; ++volley) {
      // The first round turns it to 5, 15, 30, 50 and 75 degrees, the second back through 70, 60,
      // 45 and 25 to 0, and the third repeats the first.
      angle += (round % 2 == 0 ? 1 : -1) * kDegreesPerVolley * float(volley);
      // The turn takes as long as the wait inside Volley, so it goes on while the bullets just
      // fired fly out, ready for the next volley.
      engine::Tween::Turn(*pattern, angle, kStepWait);
      co_await Volley(pattern, originOffset);
    }
    co_await Wait(2 * kStepWait);
  }
  co_await ACT_LONGWAIT.waitForCompletion;
  co_await Wait(1);
  Driver().StopCast();
  co_await Wait(1);
  Detach();
  FinishAction();
}

engine::Sequence RazoridIdurBossBehaviour::BulletHellAttack_EnemyAction::Volley(engine::Ref<engine::Object> pattern,
                                                                                glm::vec2 originOffset) {
  constexpr float acc = 4;
  glm::vec2 origin = glm::vec2(pattern->Position()) + originOffset;
  // Holds the shots of one volley only, for the second half of this method.
  _volley.clear();
  for (const engine::Object* marker : pattern->Children()) {
    // Taken from the pattern's own centre; originOffset moves the starting point but not the
    // direction.
    const glm::vec2 way = Projectile::Unit(marker->Position() - pattern->Position());
    auto* shot = dynamic_cast<AcceleratedProjectile*>(Boss().AccProjectileAttack->Shoot(way, origin, way, 1));
    if (!shot) continue;
    shot->Host().SetParent(Boss().combatAreaParent);
    _volley.emplace_back(shot);
  }
  co_await Wait(kStepWait);
  origin.x += kStepWait;  // as far as the arena has scrolled
  for (const auto& shot : _volley)
    if (shot && shot->Host().Active())
      shot->SetAcceleration(acc * Projectile::Unit(glm::vec2(shot->Position()) - origin));
}

void RazoridIdurBossBehaviour::BulletHellAttack_EnemyAction::DoOnStop() {
  Action::DoOnStop();
  ClearAll();
}

// ---- the burst

engine::Sequence RazoridIdurBossBehaviour::MachinegunAttack_EnemyAction::BaseCoroutine() {
  constexpr float kTakingAim = 1.75f, kAttackTime = 6.5f;
  Driver().PlayHide();
  co_await Wait(1);
  JumpTo(Boss().ArenaGetTopLeftCorner() + kRight);
  Boss().InstantLookAtDir(kRight);
  Driver().StopHide();
  Driver().PlayAltShoot();
  Anchor();
  co_await Wait(kTakingAim);
  Boss().MachinegunShooter->StartAttack(&Core::Logic->Zerizazu->Host());
  // Hung on the boss, so that the gun goes up and down with him during the burst.
  Boss().MachinegunShooter->Host().SetParent(&owner->Host());
  // Up by one and down again, 3.25 s each, which fills the attack time.
  co_await Rise(1, kAttackTime / 2);
  co_await Rise(-1, kAttackTime / 2);
  Driver().StopAltShoot();
  co_await Wait(1);
  Detach();
  FinishAction();
}

EnemyAction::WaitUntilActionFinishes RazoridIdurBossBehaviour::MachinegunAttack_EnemyAction::Rise(float by,
                                                                                                  float seconds) {
  constexpr bool kAlongX = false;
  // Place() is read at the call, so the second move starts where the first ended and brings him
  // back to his old height.
  ACT_MOVE.StartAction(*owner, Place() + by * kUp, seconds, engine::Ease::InOutQuad, nullptr, true, {}, kAlongX);
  return ACT_MOVE.waitForCompletion;
}

void RazoridIdurBossBehaviour::MachinegunAttack_EnemyAction::DoOnStop() {
  Action::DoOnStop();
  // The coroutine does not wait for the gun, so the gun has to be stopped separately.
  Boss().MachinegunShooter->StopMachinegun();
  ClearAll();
}

// ---- the beams

engine::Sequence RazoridIdurBossBehaviour::LasersAttack_EnemyAction::BaseCoroutine() {
  constexpr float kWarning = 1, kDuration = 3, kHalf = 2;
  RazoridIdurBossBehaviour& boss = Boss();
  Driver().PlayHide();
  // Lasers and targets are paired by index and the shorter list sets the limit. A missing target
  // leaves its laser unused.
  for (size_t i = 0; i < std::min(boss.LaserAttacks.size(), boss.TransformsForLasers.size()); ++i)
    if (engine::Object* target = boss.TransformsForLasers[i])
      boss.LaserAttacks[i]->DelayedTargetedBeam(target, kWarning, kDuration);
  // The two waits make four seconds, as do the warning and the beam. He changes place halfway
  // through, while hidden.
  co_await Wait(kHalf);
  JumpTo(boss.ArenaGetTopFarRandomPoint());
  co_await Wait(kHalf);
  FinishAction();
}

void RazoridIdurBossBehaviour::LasersAttack_EnemyAction::DoOnStop() {
  Action::DoOnStop();
  for (const auto& laser : Boss().LaserAttacks) laser->StopBeam();
}
