/*
 * Deals the damage and makes the sparks for an object that another component moves. It builds one
 * hit in OnAwake and sends it whenever something enters the attack area. The movement component
 * reports the end of the spline or of the time to live, and either may destroy the object.
 */
#include "projectiles/PathFollowingProjectile.h"

#include "core/PoolManager.h"
#include "engine/math/Motion.h"
#include "projectiles/SplineFollowingProjectile.h"

DESCRIBE(PathFollowingProjectile,
         FIELDS(hitSound, damageType, damageElement, force, unavoidable, forceGuardslide, damage, destroyOnSplineFinish,
                leaveSparks, sparksTemplate, collisionPoint, collisionRadius, filter, secondsBetweenInstances))

void PathFollowingProjectile::OnAwake() {
  _animator = Host().GetBelow<engine::Animator>();
  Spin();
  AttackArea = Host().GetBelow<::AttackArea>();
  if (auto* projectile = Get<SplineFollowingProjectile>()) {
    projectile->OnSplineCompletedEvent.Add(this, &PathFollowingProjectile::OnSplineCompleted);
    projectile->OnLifeEndedEvent.Add(this, &PathFollowingProjectile::OnLifeEnded);
  }
  // Built once, without an attacker. SetHit and SetDamage change this stored hit, and it is not
  // rebuilt on reuse, so an object from the pool keeps the last attacker and damage until they are
  // set again.
  _hit = BuildHit(nullptr, damage);
  PreparePoolOnce(sparksTemplate, kSparksInPool);
}

void PathFollowingProjectile::OnStart() {
  if (AttackArea) AttackArea->OnEnter.Add(this, &PathFollowingProjectile::OnEnter);
}

void PathFollowingProjectile::OnObjectReuse() {
  Spin();
  // Lets a reused object probe in its first update instead of waiting out an old pause.
  instantiationTimer = 0;
}

void PathFollowingProjectile::Spin() {
  if (_animator) _animator->Set("SPIN", true);
}

void PathFollowingProjectile::Attack(Hit hit) {
  GetDamageableEntities();
  AttackDamageableEntities(hit);
}

void PathFollowingProjectile::OnUpdate() {
  if (!leaveSparks) return;
  // The pause starts only after a ray has met a wall; until then the rays are cast in every frame.
  if (instantiationTimer > 0)
    instantiationTimer -= engine::Time::delta;
  else
    ProbeForSparks();
}

void PathFollowingProjectile::ProbeForSparks() {
  constexpr glm::vec2 kRays[] = {{0, -1}, {-1, 0}, {0, 1}, {1, 0}};
  for (const glm::vec2 ray : kRays) {
    const engine::Hit wall = engine::Physics::Ray(glm::vec2(Position()) + collisionPoint, ray, collisionRadius, filter);
    if (!wall) continue;
    // The loop goes on after a hit, so in a corner the floor and the wall each get a spark in the
    // same frame.
    instantiationTimer = secondsBetweenInstances;
    // The reversed ray points away from the wall, so a spark from the floor gets a turn of 0 and
    // one from a side wall a quarter turn.
    if (engine::Object* spark = TakeFromPool(sparksTemplate, {wall.point, 0}))
      spark->SetTurn(engine::SignedAngle({0, 1}, -ray));
  }
}

void PathFollowingProjectile::OnSplineCompleted(SplineFollowingProjectile&) {
  if (destroyOnSplineFinish) Destroy();
}
