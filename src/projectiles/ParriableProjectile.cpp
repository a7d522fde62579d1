/*
 * Adds a parried ending to a straight shot. In a normal flight the weapon's death event turns the
 * ghost trail off and spawns an object. OnParry instead halts the shot and plays a clip, at whose
 * end OnDeathAnimation destroys it through the same weapon. The parried flag links the two paths,
 * and is cleared for the next flight.
 */
#include "projectiles/ParriableProjectile.h"

#include "camera/CameraManager.h"
#include "core/PoolManager.h"
#include "effects/GhostTrailGenerator.h"
#include "projectiles/ProjectileWeapon.h"
#include "screen/ScreenFreezeManager.h"
#include "screen/ShockwaveManager.h"

DESCRIBE(ParriableProjectile, FIELDS(animator, parryAnimationTrigger, spawnOnCollision) CALLS(OnDeathAnimation))

void ParriableProjectile::OnAwake() {
  StraightProjectile::OnAwake();
  projectileWeapon = Get<ProjectileWeapon>();
  ghostTrail = Host().GetBelow<GhostTrailGenerator>();
}

void ParriableProjectile::OnStart() {
  PreparePool(spawnOnCollision, 1);
  // The weapon must be on the same object, as it is used without a check here and in
  // OnDeathAnimation.
  projectileWeapon->OnProjectileDeath.Add(this, &ParriableProjectile::OnWeaponDeath);
}

// ---- the flight

void ParriableProjectile::Init(const glm::vec3& origin, const glm::vec3& target, float speed) {
  PlayFlying();
  parried = false;
  // The base version calls the virtual Init with a direction, so the override below runs as well
  // and shows the trail.
  StraightProjectile::Init(origin, target, speed);
}

void ParriableProjectile::Init(const glm::vec3& direction, float speed) {
  ShowGhostTrail(true);
  StraightProjectile::Init(direction, speed);
}

void ParriableProjectile::PlayFlying() {
  if (animator) animator->Play("FLY");
}

void ParriableProjectile::ShowGhostTrail(bool shown) {
  if (ghostTrail) ghostTrail->EnableGhostTrail = shown;
}

void ParriableProjectile::OnWeaponDeath(ProjectileWeapon&) {
  ShowGhostTrail(false);
  // BulletDestruction raises this event before it returns the object to the pool, so Position is
  // still the place of death.
  if (!parried) TakeFromPool(spawnOnCollision, Position());
}

// ---- the parry

void ParriableProjectile::OnParry() {
  // Set first, so that a listener of OnProjectileParried may destroy the shot at once without
  // causing the spawn.
  parried = true;
  PlayParry();
  OnParryAnimation();
  OnProjectileParried(*this);
}

void ParriableProjectile::PlayParry() {
  if (animator) animator->SetTrigger(parryAnimationTrigger);
}

void ParriableProjectile::OnParryAnimation() {
  // The shot stands still while the clip plays, but its time to live keeps running.
  velocity = glm::vec2(0);
  ShowGhostTrail(false);
  ShakeWave();
}

void ParriableProjectile::ShakeWave() const {
  constexpr float kSlow = 0.05f, kSlowSeconds = 0.2f;
  constexpr float kWaveSeconds = 0.5f, kWaveFrom = 0.3f, kWaveTo = 2;
  constexpr engine::RigShake kShake{
      .seconds = 0.75f, .strength = {0, -1}, .vibrato = 12, .randomness = 0.2f, .angle = 0.01f, .realTime = true};
  // Comes before the camera check, so time slows even when there is no camera to shake.
  ScreenFreezeManager::SlowTime(kSlow, kSlowSeconds);
  const CameraManager* camera = CameraManager::Instance;
  if (!camera) return;
  if (camera->ShockwaveManager) camera->ShockwaveManager->Shockwave(Position(), kWaveSeconds, kWaveFrom, kWaveTo);
  camera->CameraRig->Shake(kShake);
}

void ParriableProjectile::OnDeathAnimation() { projectileWeapon->ForceDestroy(); }
