#pragma once
#include "engine/tween/Tween.h"
#include "projectiles/Projectile.h"

// Steers towards the player or another target, at a limited turn rate. It has no Init: it starts when its object is
// activated, and the launcher sets currentDirection. A reused one keeps its heading, its target and its speed.
class HomingProjectile : public Projectile {
  COMPONENT(HomingProjectile, Projectile)
  // Authored: its speed.
  float Speed = 0, speedRandomRange = 0;  // units a second, and their ± spread for each launch
  float InitialSpeedFactor = 0.5f;        // the fraction of that speed at which the first flight starts
  float Acceleration = 0;                 // seconds until it reaches that speed
  engine::Curve AccelerationEase = engine::Curve::Linear();

  // Authored: its turn rate, in degrees a second.
  float RotateSpeed = 0, rotateSpeedRandomRange = 0;
  bool ChangesRotatesSpeedInFlight = false;  // the rate is blended from the next two, by its heading
  float RotateSpeedWhenHorMoving = 0, RotateSpeedWhenVerMoving = 0;

  // Authored: its target.
  bool TargetsZerizazu = true;
  engine::Ref<engine::Object> AlternativeTarget;
  glm::vec2 TargetOffset{0, 1};
  float TargetOffsetFactor = 0;           // early in the flight the offset is up to 1 + this times as large
  bool DestroyedOnReachingTarget = true;  // only for AlternativeTarget

  // Authored: for a shot that circles behind and in front of something.
  bool ChangesSortingOrderInFlight = false;
  bool ChangeOrderWhenHorMoving = false, ChangeOrderWhenVerMoving = false;
  int PosMoveSortingOrder = 0, NegMoveSortingOrder = 0;

  engine::Event<Projectile&> OnDisableEvent;

  glm::vec2 currentDirection{1, 0};

  // Both restart the time to live, and return whether they changed the target.
  bool ChangeTargetToAlternative(engine::Object* transform, float speedFactor, float accelerationTimeFactor,
                                 float rotateSpeedFactor);
  bool ChangeTargetToZerizazu(bool changeTargetOnlyIfInactive);
  glm::vec2 CalculateTargetPosition() const;  // its own position if the target is gone

  void ResetSpeed() { instanceSpeed = Speed; }
  void ResetRotateSpeed() { instanceRotationSpeed = RotateSpeed; }
  void SetTTL(float ttl) { _currentTTL = ttl; }
  void Accelerate() { TweenSpeed(instanceSpeed, Acceleration); }
  void AccelerateAlternative(float speedFactor, float accelerationTimeFactor, float rorateSpeedFactor);

 protected:
  void OnAwake() override;
  void OnEnable() override;
  void OnFixedUpdated() override;
  void OnUpdate() override;
  void OnDisable() override;

 private:
  static constexpr float kReachedWithin = 0.5f;  // units

  const engine::Object* Target() const;
  void TweenSpeed(float to, float seconds);

  float currentSpeed = 0;
  float instanceSpeed = 0, instanceRotationSpeed = 0;  // of this flight
  engine::Tween _speedTween;
};
