/*
 * Turns its object so that the beam launcher follows a target, and ends the beam after a set time.
 * DelayedTargetedBeam clears an earlier beam, starts the warning, aims once at full turn and
 * starts the timer. From then on Tick turns a small share of the remaining way per frame. Both
 * kinds of aiming pass through a clamp that keeps the beam out of the sector between the limits.
 */
#include "projectiles/BossHomingLaserAttack.h"

#include <cmath>

#include "core/util/GameplayUtils.h"
#include "engine/math/Motion.h"
#include "projectiles/TileableBeamLauncher.h"

DESCRIBE(BossHomingLaserAttack,
         FIELDS(beamLauncher, accuracy, lowAngleLimit, highAngleLimit, targetOffset) CALLS(StopBeam, Clear))

void BossHomingLaserAttack::Wake() {
  if (beamLauncher) beamLauncher->displayEndAnimation = false;
}

void BossHomingLaserAttack::DelayedTargetedBeam(engine::Object* target, float warningDelay, float duration,
                                                EntityOrientation orientation, bool forceOrientation) {
  _target = target;
  SwitchOff();  // the end of an earlier beam would cut this one short
  beamLauncher->ActivateDelayedBeam(warningDelay, true);
  if (_target) SetRotationToTarget(orientation, forceOrientation);
  Start(StopAfter(duration), _ending);
}

engine::Sequence BossHomingLaserAttack::StopAfter(float duration) {
  // Counts from the call: a duration of 3 with a warning of 1 leaves 2 seconds of beam.
  co_await engine::Seconds(duration);
  StopBeam();
}

void BossHomingLaserAttack::SwitchOff() {
  _ending.Stop();
  beamLauncher->ClearAll();  // during the warning, the beam would otherwise come on later and stay
  beamLauncher->ActivateBeamAnimation(false);
}

void BossHomingLaserAttack::StopBeam() {
  // SwitchOff alone raises no event, so a restart does not report the earlier attack as finished.
  SwitchOff();
  OnAttackFinished(*this);
}

// ---- aiming

static float PositiveAngle(float degrees) { return degrees < 0 ? degrees + 360 : degrees; }

void BossHomingLaserAttack::SetRotationToTarget(EntityOrientation orientation, bool forceOrientation) {
  glm::vec2 way = ToTarget();
  // Mirrors the horizontal part and keeps the height: (-3, -4) forced to the right becomes (3,
  // -4).
  if (forceOrientation) way.x = std::abs(way.x) * SignOf(orientation);
  Host().SetTurn(ClampTargetAngleAtStart(engine::AngleOf(way)));
}

void BossHomingLaserAttack::UpdateAimingAngle() {
  if (!_target || engine::Time::delta == 0) return;
  const float now = Host().Turn();
  Host().SetTurn(
      ClampTargetAngle(now + engine::Lerp(0.f, engine::DeltaAngle(now, engine::AngleOf(ToTarget())), accuracy)));
}

// Judges by where the beam is, not by which limit is nearer, so that it does not jump across the
// sector. With limits 240 and 300, a forbidden aim gives 240 for a beam at 200, but 300 for one at
// 80, which lies on the far side of 0. The limits themselves are allowed, so a beam held at one
// can stay there.
float BossHomingLaserAttack::ClampTargetAngle(float targetAngle) const {
  const float wanted = PositiveAngle(targetAngle), now = PositiveAngle(Host().Turn());
  if (!IsForbidden(wanted)) return wanted;
  if (now <= 90) return highAngleLimit;
  return now <= lowAngleLimit || now < 270 ? lowAngleLimit : highAngleLimit;
}

float BossHomingLaserAttack::ClampTargetAngleAtStart(float targetAngle) const {
  const float wanted = PositiveAngle(targetAngle);
  return IsForbidden(wanted) ? CloseToBoundary(lowAngleLimit, highAngleLimit, wanted) : wanted;
}

float BossHomingLaserAttack::CloseToBoundary(float min, float max, float val) {
  // A tie goes to max: 270 between 240 and 300 becomes 300.
  return std::abs(val - min) < std::abs(val - max) ? min : max;
}
