#pragma once
#include "entities/combat/HitFields.h"
#include "entities/combat/Weapon.h"

class Projectile;
class SplineFollowingProjectile;

// The weapon of something thrown along a spline, beside a SplineFollowingProjectile. It hits whatever enters its attack
// area, without limit, and strikes sparks from walls that it scrapes.
class PathFollowingProjectile : public Weapon, public HitFields {
  COMPONENT(PathFollowingProjectile, Weapon)
  // Authored, like the HitFields.
  float damage = 0;
  bool destroyOnSplineFinish = true;
  bool leaveSparks = true;
  engine::Ref<engine::Object> sparksTemplate;
  glm::vec2 collisionPoint{0};  // where the four probe rays start, from the object's position
  float collisionRadius = 0;    // their length in units
  engine::ContactFilter filter;
  float secondsBetweenInstances = 0.5f;  // the pause after a spark

  engine::Ref<Entity> AttackingEntity;
  engine::Ref<::AttackArea> AttackArea;

  void SetOwner(Entity* enemy) { AttackingEntity = WeaponOwner = enemy; }
  void SetHit(Hit hit) override { _hit.AttackingEntity = hit.AttackingEntity; }  // takes only the attacker
  void SetDamage(float amount) { _hit.DamageAmount = amount; }

  void OnObjectReuse() override;
  void Attack(Hit hit) override;
  void OnHit(Hit) override {}

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnUpdate() override;

 private:
  static constexpr int kSparksInPool = 16;

  void Spin();
  void ProbeForSparks();
  void OnEnter(ICollisionEmitter&, const Collider2DParam&) { Attack(_hit); }
  void OnSplineCompleted(SplineFollowingProjectile&);
  void OnLifeEnded(Projectile&) { Destroy(); }

  engine::Ref<engine::Animator> _animator;
  Hit _hit;
  float instantiationTimer = 0;  // seconds until it probes again
};
