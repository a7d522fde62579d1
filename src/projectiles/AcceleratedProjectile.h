#pragma once
#include "engine/scene/Layers.h"
#include "projectiles/Projectile.h"

class AttackArea;
class ProjectileWeapon;

// A straight shot that accelerates. The player's sword may deflect it, also back at the shooter.
class AcceleratedProjectile : public StraightProjectile {
  COMPONENT(AcceleratedProjectile, StraightProjectile)
  // Authored: its speed.
  glm::vec2 acceleration{0};
  bool directionInvertsAcceleration = true;  // it is mirrored for a shot to the left
  float velocityMultiplier = 1;              // above 1 it grows by itself: 1.5 is by half of it in a second
  bool clampsMaxSpeed = false;
  float maxSpeed = 0;
  bool resetVelocityAndAccelerationWhenDisabled = true;  // then its launcher calls SetAcceleration for each shot

  // Authored: deflection by the sword.
  bool deflectWithSword = false;
  engine::Ref<ProjectileReaction> projectileReaction;
  float deflectedVelocityMultiplier = 1.4f;
  bool bounceBackToTarget = false;
  float validBounceBackAngle = 30;  // degrees by which the blow may miss the target
  engine::LayerMask layerMaskOnBounceBack;
  bool changeProjectileMaskAfterDeflection = false, changeExplosionMaskAfterDeflection = false;
  engine::LayerMask altProjectileMask, altExplosionMask;

  void Init(const glm::vec3& origin, const glm::vec3& target, float speed) override;
  void Init(const glm::vec3& direction, float speed) override;
  void SetAcceleration(glm::vec2 a) { acceleration = _accel = a; }
  void SetBouncebackData(engine::Object* t, glm::vec2 offset, int dmg);  // without it a deflected one does no damage

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnUpdate() override;
  void OnDisable() override;

 private:
  void Deflect(ProjectileReaction&);
  glm::vec2 AimedBack(glm::vec2 away) const;
  void AimAt(engine::LayerMask victims);

  engine::Ref<ProjectileWeapon> _weapon;
  engine::Ref<AttackArea> _attackArea;
  engine::LayerMask _originalLayerMask;
  glm::vec2 _accel{0};  // of this flight
  engine::Ref<engine::Object> _targetToBounceBack;
  glm::vec2 _targetToBounceBackOffset{0};
  int _bounceBackDamage = 0;
};
