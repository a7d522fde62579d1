/*
 * A burst is a sequence that turns the curve, frame by frame, into the animator's speed and the
 * current scatter. It fires nothing itself: the clip's callback takes the scatter stored last and
 * sends one shot towards the target that StartAttack kept. The animator's fire flag joins the two,
 * so a callback that comes after the burst has ended is ignored.
 */
#include "enemies/attacks/BossMachinegunShooter.h"

#include "core/PoolManager.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "engine/math/Motion.h"
#include "engine/math/Random.h"
#include "projectiles/AcceleratedProjectile.h"

DESCRIBE(BossMachinegunShooter,
         FIELDS(projectileAttack, machinegunAnimator, muzzleFlashEffect, maxDuration, fireRateChangeCurve, minAnimSpeed,
                maxAnimSpeed, dispersionAtMaxSpeed, useVerticalDispersion, useBounceBackData, bouncebackOwner,
                bouncebackOffset) CALLS(StartAttack, StopMachinegun, OnMachinegunRevolution))

void BossMachinegunShooter::Begin() { _flashes.Claim(muzzleFlashEffect, projectileAttack->poolSize); }

void BossMachinegunShooter::StartAttack(engine::Object* target) {
  _currentTarget = target;
  StopSequences();  // the end of an earlier burst would cut this one short
  Start(Burst());
}

engine::Sequence BossMachinegunShooter::Burst() {
  machinegunAnimator->Set(kFire, true);
  // With a maxDuration of 0 the body never runs, so the division below is never by zero.
  for (float elapsed = 0; elapsed < maxDuration; elapsed += engine::Time::delta) {
    // At a rate of 0.5, speeds from 1 to 3 give 2, and the scatter is half of
    // dispersionAtMaxSpeed.
    const float rate = fireRateChangeCurve.At(elapsed / maxDuration);
    _currentDisp = rate * dispersionAtMaxSpeed;
    machinegunAnimator->speed = engine::Lerp(minAnimSpeed, maxAnimSpeed, rate);
    co_await engine::NextFrame();
  }
  machinegunAnimator->Set(kFire, false);
}

void BossMachinegunShooter::StopMachinegun() {
  machinegunAnimator->Set(kFire, false);
  StopSequences();
}

void BossMachinegunShooter::OnMachinegunRevolution() {
  if (machinegunAnimator->Flag(kFire)) Shoot(_currentDisp, useVerticalDispersion);
}

void BossMachinegunShooter::Shoot(float dispersion, bool verticalDispersion) {
  if (!_currentTarget) return;
  // The scatter is added before the vector is made a unit, so it counts in units at the target:
  // the same value spreads shots over a wider angle when the target is near.
  glm::vec2 dir = glm::vec2(_currentTarget->Position() - Position()) + kAimOffset;
  (verticalDispersion ? dir.y : dir.x) += engine::Random::Range(-1.f, 1.f) * dispersion;
  const glm::vec2 forward = Projectile::Unit(dir);
  if (auto* shot = dynamic_cast<AcceleratedProjectile*>(projectileAttack->Shoot(dir, forward, 1))) {
    shot->SetAcceleration(forward * kShotAcceleration);
    if (useBounceBackData && bouncebackOwner)
      shot->SetBouncebackData(bouncebackOwner, bouncebackOffset, kBouncebackDamage);
  }
  // The flash follows the scattered direction, and appears even if the launcher returned no
  // accelerated shot.
  if (engine::Object* flash = TakeFromPool(muzzleFlashEffect, Position())) flash->SetTurn(engine::AngleOf(dir));
}
