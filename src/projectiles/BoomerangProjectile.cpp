/*
 * Moves a shot out and back through four phases, stepped in OnUpdate after the base class has done
 * its part. Init rearms it for a new throw. On the way out, the end of the braking, a blade hit or
 * a wall leads to TurnHome. Enter zeroes the phase clock, which Approach advances while it blends
 * the velocity.
 */
#include "projectiles/BoomerangProjectile.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <utility>

#include "audio/FMODAudioManager.h"
#include "core/PoolManager.h"
#include "engine/math/Motion.h"

using enum BoomerangProjectile::BOOMERANG_PHASES;

DESCRIBE(BoomerangProjectile, FIELDS(brakeDistance, brakeSeconds, accelerationSeconds, brakeCurve, accelCurve,
                                     pickupDistance, wallLayers, reactionChecker, returnSign, returnSound))

void BoomerangProjectile::OnAwake() {
  StraightProjectile::OnAwake();
  if (reactionChecker) reactionChecker->OnProjectileHit.Add(this, &BoomerangProjectile::OnBladeHit);
}

void BoomerangProjectile::OnStart() {
  StraightProjectile::OnStart();
  PreparePoolOnce(returnSign, 1);
}

void BoomerangProjectile::Init(const glm::vec3& origin, const glm::vec3& target, float speed) {
  StraightProjectile::Init(origin, target, speed);
  originPosition = origin;
  targetPosition = target;
  _maxSpeed = speed;
  _announced = false;
  Enter(TO_TARGET);
}

void BoomerangProjectile::OnUpdate() {
  StraightProjectile::OnUpdate();
  if (MeetsWall()) returnSign ? HoverAtWall() : TurnHome();
  switch (_currentPhase) {
    case TO_TARGET:
      if (glm::length(glm::vec2(targetPosition - Position())) < brakeDistance) Enter(BRAKE);
      break;
    case BRAKE:
      if (_counter >= brakeSeconds - kSignSeconds) AnnounceReturn();
      if (Approach(glm::vec2(0), brakeCurve, brakeSeconds)) TurnHome();
      break;
    case ACCELERATE:
      // ReportReturn comes last: a listener may throw the boomerang again at once.
      if (Approach(Unit(velocity) * _maxSpeed, accelCurve, accelerationSeconds)) Enter(BACK_TO_ORIGIN);
      ReportReturn();
      break;
    case BACK_TO_ORIGIN:
      ReportReturn();
      break;
  }
}

void BoomerangProjectile::Enter(BOOMERANG_PHASES phase) {
  _currentPhase = phase;
  _counter = 0;
}

bool BoomerangProjectile::Approach(glm::vec2 wanted, const engine::Curve& curve, float seconds) {
  // The blend starts from the current velocity, not from that at the start of the phase, so the
  // steps compound: with a linear curve, a frame at half time halves what is left.
  velocity = engine::Lerp(velocity, wanted, curve.At(Share(_counter, seconds)));
  _counter += engine::Time::delta;
  return _counter >= seconds;
}

bool BoomerangProjectile::MeetsWall() const {
  constexpr float kReach = 0.4f;  // from its middle
  // On the way back the wall just left must not count again. While hovering, the velocity is zero
  // and gives the ray no direction.
  if (!wallLayers || !FliesOut() || velocity == glm::vec2(0)) return false;
  return bool(engine::Physics::Ray(Position(), Unit(velocity), kReach, {wallLayers, false}));
}

void BoomerangProjectile::AnnounceReturn() {
  // The flag is set by the same test that reads it, so the sign appears once per throw. Without a
  // sign there is no sound either.
  if (!returnSign || std::exchange(_announced, true)) return;
  TakeFromPool(returnSign, Position());
  Core::Audio->EventOneShotPanned(returnSound, Position());
}

void BoomerangProjectile::HoverAtWall() {
  if (_currentPhase == TO_TARGET) Enter(BRAKE);
  // Moves the clock forward to the moment of the sign, never back: with 0.5 s of braking it jumps
  // to 0.1, and the return follows 0.4 s later.
  _counter = std::max(_counter, brakeSeconds - kSignSeconds);
  velocity = {0, 0};
}

void BoomerangProjectile::TurnHome() {
  Enter(ACCELERATE);
  // Leaves at one unit a second; ACCELERATE then raises the speed to _maxSpeed and keeps this
  // direction.
  velocity = Unit(originPosition - Position());
}

void BoomerangProjectile::ReportReturn() {
  if (glm::distance(Position(), originPosition) >= pickupDistance) return;
  engine::Note("BOOMERANG: BACK TO ORIGIN");
  OnBackToOrigin(*this);
}

void BoomerangProjectile::OnBladeHit(ProjectileReaction&) {
  if (FliesOut()) TurnHome();
}
