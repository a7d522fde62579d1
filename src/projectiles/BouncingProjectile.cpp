#include "projectiles/BouncingProjectile.h"

#include "audio/FMODAudioManager.h"
#include "core/PoolManager.h"
#include "enemies/framework/EntityMotionChecker.h"
#include "engine/math/Motion.h"
#include "projectiles/ProjectileWeapon.h"

DESCRIBE(BouncingProjectile, FIELDS(yImpulse, gravity, loseImpulseAfterBounce, hits, motionChecker, BounceFxSound,
                                    splashOnBounce, instantiationCooldown))

void BouncingProjectile::OnAwake() {
  StraightProjectile::OnAwake();
  projectileWeapon = Get<ProjectileWeapon>();
}

void BouncingProjectile::OnEnable() {
  instantiationCounter = -1;
  currentYImpulse = yImpulse;
  currentHits = hits;
}

void BouncingProjectile::OnStart() { PreparePool(splashOnBounce, kSplashes); }

// The motion checker runs before the first update, and must not look the way of the last flight.
void BouncingProjectile::Init(const glm::vec3& direction, float speed) {
  StraightProjectile::Init(direction, speed);
  UpdateOrientation();
  TurnSprite();
}

void BouncingProjectile::OnUpdate() {
  if (engine::Time::delta == 0) return;  // a frozen game would count one contact in every frame
  Move();
  velocity.y -= gravity * engine::Time::delta;
  if (motionChecker && motionChecker->HitsFloor)
    BounceOffFloor();
  else if (motionChecker && motionChecker->HitsBlock)
    BounceOffWall();
  UpdateOrientation();
  TurnSprite();
  if (instantiationCounter > 0) instantiationCounter -= engine::Time::delta;
}

void BouncingProjectile::BounceOffFloor() {
  velocity.y = currentYImpulse;
  if (CanInstanceOnBounce()) {
    TakeFromPool(splashOnBounce, Position());
    instantiationCounter = instantiationCooldown;
  }
  if (loseImpulseAfterBounce) {
    currentYImpulse *= kImpulseKept;
    if (currentYImpulse <= kWeakestImpulse) Deactivate();
  }
  Core::Audio->PlaySfx(BounceFxSound);
}

void BouncingProjectile::BounceOffWall() {
  velocity.x = -velocity.x;
  Core::Audio->PlaySfx(BounceFxSound);
  if (--currentHits <= 0) Deactivate();
}

// The checker is tilted about x, not z: its probes keep their directions, and the floor probe is shorter when steep.
void BouncingProjectile::TurnSprite() {
  if (!faceVelocityDirection) return;
  const float degrees = engine::AngleOf(velocity) + (velocity.x < 0 ? 180 : 0);
  if (spriteRenderer) spriteRenderer->Host().SetTurn(degrees);
  if (motionChecker) motionChecker->Host().SetRotation(glm::angleAxis(glm::radians(degrees), glm::vec3(1, 0, 0)));
}

void BouncingProjectile::Deactivate() {
  if (projectileWeapon)
    projectileWeapon->ForceDestroy();
  else
    Host().Destroy();
}
