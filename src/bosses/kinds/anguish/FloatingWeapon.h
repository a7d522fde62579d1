#pragma once
#include "engine/physics/Physics.h"
#include "entities/Entity.h"

class RootMotionDriver;

// A weapon that hovers beside its owner. Its picture points to the right, and its animator has the flags "SHOW" and
// "SPIN".
class FloatingWeapon : public Entity {
  COMPONENT(FloatingWeapon, Entity)
  enum class FLOATING_WEAPON_STATES { FLOATING, AIMING, STOP };

  // Authored: how it hovers.
  engine::Ref<RootMotionDriver> rootMotion;  // where, and at what angle
  engine::Ref<Entity> ownerEntity;
  bool doFollow = true;
  float floatingFrequency = 0, floatingAmplitude = 0;  // radians a second, and units
  float smoothFactor = 0;                              // the share of the way and of the turn that a frame covers
  glm::vec2 aimOffset{0};

  // Authored: the sparks of a weapon that spins above the ground.
  engine::Ref<engine::Object> sparksPrefab;
  glm::vec2 collisionPoint{0};  // a ray goes down from here
  float collisionRadius = 0;    // so far
  engine::ContactFilter filter;
  float secondsBetweenInstances = 0.5f;

  FLOATING_WEAPON_STATES currentState = FLOATING_WEAPON_STATES::FLOATING;
  float targetAngle = 0;  // degrees
  bool hidden = false, isSpinning = false;

  void ChangeState(FLOATING_WEAPON_STATES st) { currentState = st; }
  void SetAimingTarget(engine::Object* t) { _aimTarget = t; }
  void AimToPlayer();
  void SetAutoFollow(bool follow) { doFollow = follow; }
  void SetSpinning(bool spin);
  void Show(bool vanishAnimation);
  void Hide(bool vanishAnimation);  // without the animation its object is switched off
  void Activate(bool act, bool vanishAnimation) { act ? Show(vanishAnimation) : Hide(vanishAnimation); }

 protected:
  void OnStart() override { Animator->Set("SHOW", !hidden); }
  void OnUpdate() override;

 private:
  void SetTargetPosition();
  void UpdateAimingAngle();
  void UpdateFloatingOffset();
  void UpdatePositionAndRotation();
  void CheckCollision();

  engine::Ref<engine::Object> _aimTarget;
  glm::vec2 _targetPosition{0}, _floatingOffset{0};
  float instantiationTimer = 0;  // seconds until the next ray
};
