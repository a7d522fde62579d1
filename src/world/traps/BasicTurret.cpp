/*
 * Counts frame time and launches pooled StraightProjectiles. While the turret is on, the start
 * delay runs out first, then CheckShoot adds up time until a shot is due. Shoot either launches at
 * once or sets the animator's trigger, and then a clip has to call LaunchProjectile. Each launched
 * shot is announced through onProjectileFired, which TurretProjectileIgnoreCollision uses to
 * exempt it from collisions with chosen colliders.
 */
#include "world/traps/BasicTurret.h"

#include "audio/FMODAudioManager.h"
#include "core/PoolManager.h"
#include "engine/scene/Time.h"
#include "projectiles/Projectile.h"
#include "projectiles/ProjectileWeapon.h"

DESCRIBE(BasicTurret, FIELDS(projectilePrefab, ProjectileDamageAmount, shotsInPool, projectileSpeed,
                             destructionDistance, projectileLaunchOffset, direction, useTurretRightAsDirection,
                             isActivated, fireRate, startDelay, shootOnceAfterDelay, shootUsingAnimation, animator,
                             shootSound) CALLS(Use, ForceShoot, LaunchProjectile))

void BasicTurret::Begin() {
  _shots.Claim(projectilePrefab, shotsInPool);
  _spriteRenderer = Host().GetBelow<engine::SpriteRenderer>();
  _delayCounter = startDelay;
}

// Both counters stand still while the turret is off, so switching it on again resumes the delay or
// the wait where it stopped.
void BasicTurret::Tick() {
  if (!isActivated) return;
  if (_delayCounter <= 0) return CheckShoot();
  _delayCounter -= engine::Time::delta;
  // CheckShoot fires only above fireRate, so a counter that starts at fireRate is over it as soon
  // as the next frame adds its time.
  if (_delayCounter <= 0 && shootOnceAfterDelay) _shootCounter = fireRate;
}

void BasicTurret::SetFireParameters(float speed, float rate) {
  projectileSpeed = speed;
  fireRate = rate;
}

void BasicTurret::CheckShoot() {
  _shootCounter += engine::Time::delta;
  if (_shootCounter <= fireRate) return;
  // Time beyond fireRate is dropped: at 0.5 with frames of 0.2 s the counter goes 0.2, 0.4, 0.6,
  // fires on the third frame and restarts from 0.
  _shootCounter = 0;
  Shoot();
}

void BasicTurret::Shoot() {
  if (!shootUsingAnimation) return LaunchProjectile();
  if (animator) animator->SetTrigger("shoot");
  PlayShoot();
}

void BasicTurret::PlayShoot() {
  if (shootSound.empty() || !Entity::IsVisibleFrom(_spriteRenderer)) return;
  _shootAudioInstance.stop(engine::STOP_MODE::ALLOWFADEOUT);
  _shootAudioInstance = Core::Audio->CreateEvent(shootSound, glm::vec3(0));
  _shootAudioInstance.start();
  _shootAudioInstance.release();
}

void BasicTurret::LaunchProjectile() {
  // The lifetime below divides by the speed, so 0 must not get through. A distance of 12 at speed
  // 4 gives 3 seconds.
  if (projectileSpeed <= 0) return engine::WarnOnce(Host().name + ": a turret needs a projectileSpeed above 0");
  engine::Object* taken = TakeFromPool(projectilePrefab, Position() + glm::vec3(projectileLaunchOffset, 0));
  auto* shot = taken ? taken->Get<StraightProjectile>() : nullptr;
  if (!shot) return;
  if (ProjectileDamageAmount > 0) shot->OriginalDamage = ProjectileDamageAmount;
  SetProjectileWeaponDamage(*shot, ProjectileDamageAmount);
  shot->Init(useTurretRightAsDirection ? Host().Right() : GetDirectionFromEnum(direction), projectileSpeed);
  shot->timeToLive = destructionDistance / projectileSpeed;
  shot->ResetTTL();
  onProjectileFired(*shot);
}

glm::vec3 BasicTurret::GetDirectionFromEnum(TURRET_DIRECTION way) {
  using enum TURRET_DIRECTION;
  // Each comparison counts as 0 or 1, so LEFT gives x = 0 - 1 and y = 0 - 0.
  return glm::vec3((way == RIGHT) - (way == LEFT), (way == UP) - (way == DOWN), 0);
}

void BasicTurret::SetProjectileWeaponDamage(int damage) {
  if (damage > 0) ProjectileDamageAmount = damage;
}

void BasicTurret::SetProjectileWeaponDamage(Projectile& projectile, int damage) {
  if (damage <= 0) return;
  ProjectileDamageAmount = damage;
  if (auto* weapon = projectile.Host().GetBelow<ProjectileWeapon>()) weapon->SetDamage(damage);
}

// ---- TurretProjectileIgnoreCollision

DESCRIBE(TurretProjectileIgnoreCollision, FIELDS(collidersToIgnore))

void TurretProjectileIgnoreCollision::Wake() {
  turret = Get<BasicTurret>();
  if (turret) return;
  engine::Error("Component requires a BasicTurret component!");
  Host().Remove(*this);
}

void TurretProjectileIgnoreCollision::OnEnable() {
  if (turret) turret->onProjectileFired.Add(this, &TurretProjectileIgnoreCollision::OnProjectileFired);
}

void TurretProjectileIgnoreCollision::OnDisable() {
  if (turret) turret->onProjectileFired.Remove(this, &TurretProjectileIgnoreCollision::OnProjectileFired);
}

void TurretProjectileIgnoreCollision::OnProjectileFired(Projectile& projectile) {
  if (collidersToIgnore.empty()) return;
  // Only the one collider found here is paired with the list.
  auto* own = projectile.Host().GetBelow<engine::Collider>();
  if (!own) return engine::Warn("The projectile has no collider?");
  for (engine::Collider* other : collidersToIgnore)
    if (other) engine::Physics::Ignore(*own, *other);
}
