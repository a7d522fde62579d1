#include "projectiles/BoomerangProjectile.h"

#include <glm/geometric.hpp>

#include "engine/math/Motion.h"

using enum BoomerangProjectile::BOOMERANG_PHASES;

DESCRIBE(BoomerangProjectile, FIELDS(brakeDistance, brakeSeconds, accelerationSeconds, brakeCurve, accelCurve,
                                     pickupDistance, wallLayers, reactionChecker))

void BoomerangProjectile::OnAwake() {
  StraightProjectile::OnAwake();
  if (reactionChecker) reactionChecker->OnProjectileHit.Add(this, &BoomerangProjectile::OnBladeHit);
}

void BoomerangProjectile::Init(const glm::vec3& origin, const glm::vec3& target, float speed) {
  StraightProjectile::Init(origin, target, speed);
  originPosition = origin;
  targetPosition = target;
  _maxSpeed = speed;
  Enter(TO_TARGET);
}

void BoomerangProjectile::OnUpdate() {
  StraightProjectile::OnUpdate();
  if (MeetsWall()) TurnHome();
  switch (_currentPhase) {
    case TO_TARGET:
      if (glm::length(glm::vec2(targetPosition - Position())) < brakeDistance) Enter(BRAKE);
      break;
    case BRAKE:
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
  velocity = engine::Lerp(velocity, wanted, curve.At(Share(_counter, seconds)));
  _counter += engine::Time::delta;
  return _counter >= seconds;
}

bool BoomerangProjectile::MeetsWall() const {
  constexpr float kReach = 0.4f;  // from its middle
  if (!wallLayers || !FliesOut()) return false;
  return bool(engine::Physics::Ray(Position(), Unit(velocity), kReach, {wallLayers, false}));
}

void BoomerangProjectile::TurnHome() {
  Enter(ACCELERATE);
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
