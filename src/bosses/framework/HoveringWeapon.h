#pragma once
#include "engine/physics/Physics.h"
#include "entities/Entity.h"

class RootMotionDriver;

// Base of the weapons that hover beside their owner, at the place to which his clips move `rootMotion`. One that spins
// strikes sparks from the ground below it.
class HoveringWeapon : public Entity {
  COMPONENT(HoveringWeapon, Entity)
  // Authored: how it hovers.
  engine::Ref<RootMotionDriver> rootMotion;  // where, and at what angle
  engine::Ref<Entity> ownerEntity;
  bool doFollow = true;
  float floatingFrequency = 0, floatingAmplitude = 0;  // radians a second, and units

  // Authored: its sparks.
  engine::Ref<engine::Object> sparksPrefab;
  glm::vec2 collisionPoint{0};  // where the ray to the ground starts, from the weapon
  float collisionRadius = 0;    // its length
  engine::ContactFilter filter;
  float secondsBetweenInstances = 0.5f;

  void SetAutoFollow(bool follow) { doFollow = follow; }
  void UpdateFloatingOffset();
  void CheckCollision();  // each frame while it spins

 protected:
  void DelaySparks() { _instantiationTimer = secondsBetweenInstances; }

  glm::vec2 _targetPosition{0}, _floatingOffset{0};

 private:
  float _instantiationTimer = 0;  // seconds until the next ray
};
