/*
 * Turns a heading by a limited angle in each fixed step and moves the shot along it, while a tween
 * brings its speed up. OnEnable draws the speed and turn rate of the flight and starts the tween.
 * OnFixedUpdated then steers and moves, and OnUpdate handles the time to live, arrival and sorting
 * order. The two ChangeTarget methods switch the target in mid-flight and start a new tween from
 * the current speed.
 */
#include "projectiles/HomingProjectile.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "core/LogicManager.h"
#include "engine/math/Affine.h"
#include "engine/math/Random.h"
#include "engine/scene/Time.h"
#include "player/Zerizazu.h"

DESCRIBE(HomingProjectile,
         FIELDS(Speed, speedRandomRange, InitialSpeedFactor, Acceleration, AccelerationEase, RotateSpeed,
                rotateSpeedRandomRange, ChangesRotatesSpeedInFlight, RotateSpeedWhenHorMoving, RotateSpeedWhenVerMoving,
                TargetsZerizazu, AlternativeTarget, TargetOffset, TargetOffsetFactor, DestroyedOnReachingTarget,
                ChangesSortingOrderInFlight, ChangeOrderWhenHorMoving, ChangeOrderWhenVerMoving, PosMoveSortingOrder,
                NegMoveSortingOrder))

void HomingProjectile::OnAwake() {
  Projectile::OnAwake();
  currentDirection = Host().Right();
}

void HomingProjectile::OnEnable() {
  ResetTTL();
  // A spread of 20 around a rate of 90 gives a value between 70 and 110, kept until something sets
  // the rate again.
  instanceRotationSpeed = RotateSpeed + engine::Random::Range(-rotateSpeedRandomRange, rotateSpeedRandomRange);
  instanceSpeed = Speed + engine::Random::Range(-speedRandomRange, speedRandomRange);
  Accelerate();
}

void HomingProjectile::OnDisable() {
  // The tween writes to this object, so it must not run on after the flight. currentSpeed stays
  // where it stopped.
  _speedTween.Kill();
  OnDisableEvent(*this);
}

// ---- speed

void HomingProjectile::AccelerateAlternative(float speedFactor, float accelerationTimeFactor, float rorateSpeedFactor) {
  // Starts from the authored rate, so the random spread is dropped and repeated calls do not
  // multiply up. instanceSpeed is left unchanged too, so a later Accelerate returns to the drawn
  // speed.
  instanceRotationSpeed = RotateSpeed * rorateSpeedFactor;
  TweenSpeed(instanceSpeed * speedFactor, Acceleration * accelerationTimeFactor);
}

void HomingProjectile::TweenSpeed(float to, float seconds) {
  engine::Tween::Kill(Host());
  // Two running tweens would both write currentSpeed, so the old one has to end first.
  _speedTween.Kill();
  // Only a shot that stands still gets a starting speed: with instanceSpeed 10 and a factor of 0.5
  // it rises from 5 to 10. Otherwise the tween goes on from the present speed without a jump.
  if (currentSpeed == 0) currentSpeed = instanceSpeed * InitialSpeedFactor;
  _speedTween = engine::Tween::Value(
      this, [this] { return currentSpeed; }, [this](float speed) { currentSpeed = speed; }, to, seconds,
      {.ease = AccelerationEase});
}

// ---- target

bool HomingProjectile::ChangeTargetToAlternative(engine::Object* transform, float speedFactor,
                                                 float accelerationTimeFactor, float rotateSpeedFactor) {
  // A shot that already follows an alternative target refuses another one.
  if (!TargetsZerizazu) return false;
  TargetsZerizazu = false;
  AlternativeTarget = transform;
  AccelerateAlternative(speedFactor, accelerationTimeFactor, rotateSpeedFactor);
  ResetTTL();
  return true;
}

bool HomingProjectile::ChangeTargetToZerizazu(bool changeTargetOnlyIfInactive) {
  if (TargetsZerizazu || (changeTargetOnlyIfInactive && Host().Active())) return false;
  TargetsZerizazu = true;
  Accelerate();
  ResetTTL();
  return true;
}

const engine::Object* HomingProjectile::Target() const {
  if (!TargetsZerizazu) return AlternativeTarget;
  return Core::Logic->Zerizazu ? &Core::Logic->Zerizazu->Host() : nullptr;
}

glm::vec2 HomingProjectile::CalculateTargetPosition() const {
  const engine::Object* target = Target();
  // With no target, the distance measured in OnUpdate is 0, so a shot whose AlternativeTarget is
  // gone counts as having arrived.
  if (!target) return Position();
  const float timeLeft = timeToLive > 0 ? _currentTTL / timeToLive : 0;
  // The fifth power makes the extra offset fade early. With an offset of (0, 1) and a factor of 2,
  // the shot aims 3 units above the target at launch, but only 1.06 above it at half time.
  return glm::vec2(target->Position()) + TargetOffset * (TargetOffsetFactor * std::pow(timeLeft, 5.f) + 1);
}

// ---- flight

void HomingProjectile::OnFixedUpdated() {
  const float seconds = engine::Time::delta;
  if (Target()) {
    const glm::vec2 away = Unit(glm::vec2(Position()) - CalculateTargetPosition());
    // The sign of the cross product tells on which side the target lies. With the target to the
    // right and the shot flying up, away is (-1, 0), the product is negative and the heading turns
    // from up towards the right.
    const float side = away.x * velocity.y - away.y * velocity.x >= 0 ? 1 : -1;
    currentDirection = engine::Affine::Of({0, 0}, side * instanceRotationSpeed * seconds) * currentDirection;
  }
  // The length of currentDirection scales the speed, so a launcher should set a unit vector.
  velocity = currentDirection * currentSpeed;
  SetPosition(Position() + glm::vec3(velocity * seconds, 0));
}

void HomingProjectile::OnUpdate() {
  // The base OnUpdate is not called, because its Move would add a second movement to the one made
  // in OnFixedUpdated.
  CountDown();
  if (DestroyedOnReachingTarget && !TargetsZerizazu &&
      glm::distance(glm::vec2(Position()), CalculateTargetPosition()) < kReachedWithin)
    SetTTL(0);
  const glm::vec2 heading = Unit(currentDirection);
  // This replaces the drawn rate in every frame. With rates of 100 and 200, a heading of (0.6,
  // 0.8) gives 60 + 160 = 220.
  if (ChangesRotatesSpeedInFlight)
    instanceRotationSpeed =
        std::abs(heading.x) * RotateSpeedWhenHorMoving + std::abs(heading.y) * RotateSpeedWhenVerMoving;
  if (!ChangesSortingOrderInFlight || !spriteRenderer) return;
  // With both flags set, one positive axis is enough. A heading of exactly 0 on an axis counts as
  // negative.
  const bool positive = (ChangeOrderWhenHorMoving && heading.x > 0) || (ChangeOrderWhenVerMoving && heading.y > 0);
  spriteRenderer->order = positive ? PosMoveSortingOrder : NegMoveSortingOrder;
}
