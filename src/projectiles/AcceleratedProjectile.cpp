/*
 * Flies a projectile whose velocity changes under acceleration and a growth or damping rate, and
 * turns it round when the sword strikes it. OnAwake remembers the damage and target layers,
 * Deflect replaces them, and Init restores them, so one object can be fired repeatedly. The data
 * for the way back is given through SetBouncebackData and is cleared on disabling, so it has to be
 * set again before a later shot can return to its shooter.
 */
#include "projectiles/AcceleratedProjectile.h"

#include <glm/geometric.hpp>

#include "core/LogicManager.h"
#include "engine/math/Motion.h"
#include "player/Zerizazu.h"
#include "projectiles/ProjectileWeapon.h"

DESCRIBE(AcceleratedProjectile, FIELDS(acceleration, directionInvertsAcceleration, velocityMultiplier, clampsMaxSpeed,
                                       maxSpeed, resetVelocityAndAccelerationWhenDisabled, deflectWithSword,
                                       projectileReaction, deflectedVelocityMultiplier, bounceBackToTarget,
                                       validBounceBackAngle, layerMaskOnBounceBack, changeProjectileMaskAfterDeflection,
                                       changeExplosionMaskAfterDeflection, altProjectileMask, altExplosionMask))

void AcceleratedProjectile::OnAwake() {
  StraightProjectile::OnAwake();
  _weapon = Get<ProjectileWeapon>();
  _attackArea = Host().GetBelow<AttackArea>();
  OriginalDamage = _weapon->damage;
  // The weapon adds the barriers, but may wake after this.
  _originalLayerMask =
      _attackArea->enemyLayerMask | engine::LayerMask::Named(ProjectileWeapon::PROJECTILE_BARRIER_LAYER);
}

void AcceleratedProjectile::OnStart() {
  if (deflectWithSword && projectileReaction)
    projectileReaction->OnProjectileHit.Add(this, &AcceleratedProjectile::Deflect);
}

// ---- the flight

void AcceleratedProjectile::Init(const glm::vec3& origin, const glm::vec3& target, float speed) {
  // The target gives just the direction; its distance doesn't affect the speed.
  Init(Unit(target - origin), speed);
}

void AcceleratedProjectile::Init(const glm::vec3& direction, float speed) {
  StraightProjectile::Init(direction, speed);
  // Undoes what a deflection in the previous flight may have changed: damage, explosion targets
  // and victims.
  _weapon->SetDamage(OriginalDamage);
  _weapon->ExplosionTargets.reset();
  _attackArea->SetLayerMask(_originalLayerMask);
  // The flight uses its own copy, so mirroring or deflecting leaves the configured value alone. An
  // acceleration of (3, 1) becomes (-3, 1) for a shot to the left.
  _accel = acceleration;
  if (direction.x < 0 && directionInvertsAcceleration) _accel.x = -_accel.x;
}

void AcceleratedProjectile::OnUpdate() {
  StraightProjectile::OnUpdate();
  if (!Host().Active()) return;  // its time was up
  velocity += _accel * engine::Time::delta;
  // The multiplier is a rate per second, and 1 changes nothing. At 0.5, a speed of 10 falls to 9.5
  // in a step of 0.1 seconds.
  velocity += velocity * (velocityMultiplier - 1) * engine::Time::delta;
  // Comes last, so that neither step above can leave the speed over the limit. The direction is
  // kept: (6, 8) with a limit of 5 becomes (3, 4).
  if (clampsMaxSpeed && glm::length(velocity) > maxSpeed) velocity = Unit(velocity) * maxSpeed;
}

void AcceleratedProjectile::OnDisable() {
  // This clears the configured acceleration too, so the next Init starts with none unless it is
  // set again first.
  if (resetVelocityAndAccelerationWhenDisabled) velocity = acceleration = glm::vec2(0);
  SetBouncebackData(nullptr, glm::vec2(0), 0);
}

// ---- deflection

void AcceleratedProjectile::SetBouncebackData(engine::Object* t, glm::vec2 offset, int dmg) {
  _targetToBounceBack = t;
  _targetToBounceBackOffset = offset;
  _bounceBackDamage = dmg;
}

void AcceleratedProjectile::Deflect(ProjectileReaction&) {
  constexpr glm::vec3 kChest{0, 1, 0};
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!player) return;
  _accel = glm::vec2(0);
  // Applies even without a target to return to. After a disable this damage is 0 until
  // SetBouncebackData is called again.
  _weapon->SetDamage(_bounceBackDamage);
  // Away from a point one unit above the player's position: from a player at (0, 0), a projectile
  // at (2, 1) goes straight to the right.
  glm::vec2 way = Unit(glm::vec2(Position() - player->Position() - kChest));
  if (bounceBackToTarget && _targetToBounceBack) {
    AimAt(layerMaskOnBounceBack);
    way = AimedBack(way);
  }
  // Keeps the speed reached so far, scaled: 8 with a multiplier of 1.5 gives 12. The acceleration
  // was cleared above, so it can't bend the new path.
  velocity = way * glm::length(velocity) * deflectedVelocityMultiplier;
  if (faceVelocityDirection) FaceVelocity();
  if (changeExplosionMaskAfterDeflection) _weapon->ExplosionTargets = altExplosionMask;
  // Set after the bounce-back mask, so this one wins if both apply.
  if (changeProjectileMaskAfterDeflection) AimAt(altProjectileMask);
}

// It may be inside one of them already, if it was struck next to its shooter.
void AcceleratedProjectile::AimAt(engine::LayerMask victims) {
  // The mask must change first, so that the renewed contacts are judged by the new victims.
  _attackArea->SetLayerMask(victims);
  _attackArea->RenewContacts();
}

// A blow that goes roughly the right way finds the target.
glm::vec2 AcceleratedProjectile::AimedBack(glm::vec2 away) const {
  const glm::vec2 back = Unit(glm::vec2(_targetToBounceBack->Position() - Position()) + _targetToBounceBackOffset);
  // A zero vector has no angle, so it counts as no miss. With a limit of 45, a miss of 30 turns to
  // the target, while one of exactly 45 keeps its own way.
  const float missedBy = away == glm::vec2(0) || back == glm::vec2(0) ? 0 : std::abs(engine::SignedAngle(away, back));
  return missedBy < validBounceBackAngle ? back : away;
}
