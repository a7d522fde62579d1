/*
 * Launches pooled projectiles: straight, curved, returning, or along a spline. A shot is taken
 * from the pool at the source, sent off by Init, given its damage and, for the straight and curved
 * ones, accompanied by a muzzle flash. The base decides by Rule() what happens to an amount that
 * is not positive, and HandOnDamage is where each kind passes damage to its own weapon.
 * Projectiles are reused, so launchers that listen to one drop their old subscriptions before
 * adding new ones. Shots return null or do nothing when no projectile can be had.
 */
#include "enemies/attacks/ProjectileAttacks.h"

#include "core/PoolManager.h"
#include "engine/math/Motion.h"
#include "projectiles/BoomerangBlade.h"
#include "projectiles/PathFollowingProjectile.h"
#include "projectiles/ProjectileWeapon.h"

// ---- what all launchers share

DESCRIBE(PooledProjectileAttack, FIELDS(projectileTemplate, projectileSource, poolSize))

void PooledProjectileAttack::OnStart() {
  EnemyAttack::OnStart();
  _projectiles.Claim(projectileTemplate, poolSize);
}

engine::Object* PooledProjectileAttack::TakeObject() {
  // Runs before the checks, so it happens even when there is no projectile to take.
  CurrentWeaponAttack();
  const PoolManager* pools = PoolManager::Instance();
  if (!projectileTemplate || !pools || !pools->HasPool(*projectileTemplate)) return nullptr;
  return TakeFromPool(projectileTemplate, projectileSource ? projectileSource->Position() : Position());
}

void PooledProjectileAttack::SetProjectileWeaponDamage(int amount) {
  // A positive amount is stored in any case; zero or less only if the rule says so.
  if (amount > 0 || Rule().stores) StoreDamage(amount);
}

void PooledProjectileAttack::SetProjectileWeaponDamage(Projectile& projectile, int amount) {
  SetProjectileWeaponDamage(amount);
  // Storing and handing on are decided separately. With an amount of 0, stores false and handsOn
  // true, the stored damage stays as it was while this projectile gets 0.
  if (amount > 0 || Rule().handsOn) HandOnDamage(projectile, amount);
}

DESCRIBE(MuzzleProjectileAttack, FIELDS(muzzleFlashTemplate, ProjectileDamageAmount, projectileSpeed))

void MuzzleProjectileAttack::OnStart() {
  PooledProjectileAttack::OnStart();
  _flashes.Claim(muzzleFlashTemplate, poolSize);
}

void MuzzleProjectileAttack::HandOnDamage(Projectile& projectile, int amount) {
  // The weapon is looked for on or below the projectile's object; a projectile without one is left
  // as it is.
  if (auto* weapon = projectile.Host().GetBelow<ProjectileWeapon>()) weapon->SetDamage(amount);
}

void MuzzleProjectileAttack::Flash(const glm::vec3& position, glm::vec2 direction) const {
  if (engine::Object* flash = TakeFromPool(muzzleFlashTemplate, position)) flash->SetTurn(engine::AngleOf(direction));
}

// ---- straight

DESCRIBE(BossStraightProjectileAttack, CALL(Shoot, StraightProjectile*(glm::vec2)))

StraightProjectile* BossStraightProjectileAttack::Shoot(glm::vec2 dir) {
  auto* shot = TakeWithDamage<StraightProjectile>();
  if (!shot) return nullptr;
  // Init wants a point to fly to, so the direction is added to the start: from (3, 1) with dir
  // (-1, 0) it aims at (2, 1).
  shot->Init(shot->Position(), shot->Position() + glm::vec3(dir, 0), projectileSpeed);
  Flash(shot->Position(), dir);
  return shot;
}

StraightProjectile* BossStraightProjectileAttack::Shoot(glm::vec2 dir, glm::vec2 offset, float hitStrength) {
  StraightProjectile* shot = Shoot(dir);
  if (!shot) return nullptr;
  // The shot has been launched and the flash placed by now, so the flash stays at the source while
  // the projectile is shifted.
  shot->SetPosition(shot->Position() + glm::vec3(offset, 0));
  if (auto* weapon = shot->Host().GetBelow<ProjectileWeapon>()) weapon->SetDamageStrength(hitStrength);
  return shot;
}

StraightProjectile* BossStraightProjectileAttack::Shoot(glm::vec2 dir, glm::vec2 position, glm::vec2 offset,
                                                        float hitStrength) {
  StraightProjectile* shot = Shoot(dir, offset, hitStrength);
  // Replaces the position reached so far, so the offset is not counted twice: position (5, 0) with
  // offset (0, 1) gives (5, 1).
  if (shot) shot->SetPosition({position + offset, 0});
  return shot;
}

// The angles are applied about z, then x, then y.
static StraightProjectile* Rotated(StraightProjectile* shot, glm::vec3 degrees) {
  // A single glm::quat of all three angles would turn about x, then y, then z. So z gets its own
  // quaternion, on the right of the product, where it acts first. A null shot passes through,
  // which lets callers wrap Shoot directly.
  const glm::vec3 angles = glm::radians(degrees);
  if (shot)
    shot->Host().SetRotation(glm::quat(glm::vec3(angles.x, angles.y, 0)) * glm::quat(glm::vec3(0, 0, angles.z)));
  return shot;
}

StraightProjectile* BossStraightProjectileAttack::Shoot(glm::vec2 dir, glm::vec2 offset, glm::vec3 rotation,
                                                        float hitStrength) {
  return Rotated(Shoot(dir, offset, hitStrength), rotation);
}

StraightProjectile* BossStraightProjectileAttack::Shoot(glm::vec2 dir, glm::vec2 position, glm::vec2 offset,
                                                        glm::vec3 rotation, float hitStrength) {
  return Rotated(Shoot(dir, position, offset, hitStrength), rotation);
}

// ---- BossCurvedProjectileAttack

DESCRIBE(BossCurvedProjectileAttack, CALLS(Shoot))

CurvedProjectile* BossCurvedProjectileAttack::Shoot(glm::vec2 target) {
  auto* shot = TakeWithDamage<CurvedProjectile>();
  if (!shot) return nullptr;
  shot->Init(shot->Position(), {target, 0}, projectileSpeed);
  // The target is a point, not a direction, so the flash needs the difference to the start.
  Flash(shot->Position(), target - glm::vec2(shot->Position()));
  return shot;
}

// ---- BossBoomerangProjectileAttack

DESCRIBE(BossBoomerangProjectileAttack, FIELDS(damage, unavoidable) CALL(Shoot, BoomerangProjectile*(glm::vec2)))

BoomerangProjectile* BossBoomerangProjectileAttack::Shoot(glm::vec2 target) {
  auto* blade = Take<BoomerangProjectile>();
  if (!blade) return nullptr;
  blade->Init(blade->Position(), {target.x, target.y + kAimAbove, 0}, kSpeed);
  // The amount is cut to a whole number, but HandOnDamage ignores it and passes on the prepared
  // hit. With damage 12.7 the amount is 12, while the blade's hit was built from 12.7.
  SetProjectileWeaponDamage(*blade, int(damage));
  blade->OnBackToOrigin.Remove(this, &BossBoomerangProjectileAttack::OnBoomerangBack);  // if taken in mid-flight
  blade->OnBackToOrigin.Add(this, &BossBoomerangProjectileAttack::OnBoomerangBack);
  return blade;
}

// Unsubscribes first, because a listener may throw the same blade again.
void BossBoomerangProjectileAttack::OnBoomerangBack(BoomerangProjectile& blade) {
  blade.OnBackToOrigin.Remove(this, &BossBoomerangProjectileAttack::OnBoomerangBack);
  OnBoomerangReturnEvent();
}

void BossBoomerangProjectileAttack::SetDamage(float amount) {
  damage = amount;
  // The blade receives _weaponHit as a whole, so a new damage reaches later throws only once the
  // hit is rebuilt.
  CreateHit();
}

void BossBoomerangProjectileAttack::CreateHit() {
  HitFields fields = WeaponHitFields();
  fields.unavoidable = unavoidable;
  // Without an owner the hit is built with no attacker.
  _weaponHit = fields.BuildHit(EntityOwner ? &EntityOwner->Host() : nullptr, damage);
}

void BossBoomerangProjectileAttack::HandOnDamage(Projectile& projectile, int) {
  if (auto* blade = projectile.Get<BoomerangBlade>()) blade->SetHit(_weaponHit);
}

// ---- along a spline

DESCRIBE(BossSplineFollowingProjectileAttack, FIELDS(PathFollowingProjectileDamage))

void BossSplineFollowingProjectileAttack::Shoot(engine::Spline& spline, const engine::Curve& curve,
                                                float totalSeconds) {
  auto* shot = Take<SplineFollowingProjectile>();
  if (!shot) return;
  shot->Init(shot->Position(), spline, totalSeconds, curve);
  // The fresh hit, with the projectile's own object as attacker, goes in before the damage, which
  // would otherwise be replaced along with the old hit.
  if (auto* weapon = shot->Get<PathFollowingProjectile>()) weapon->SetHit({.AttackingEntity = &shot->Host()});
  SetProjectileWeaponDamage(*shot, int(PathFollowingProjectileDamage));
  StopListening(*shot);  // if taken in mid-flight
  shot->OnSplineAdvancedEvent.Add(this, &BossSplineFollowingProjectileAttack::OnSplineAdvanced);
  shot->OnSplineCompletedEvent.Add(this, &BossSplineFollowingProjectileAttack::OnSplineCompleted);
  _currentProjectile = shot;
}

void BossSplineFollowingProjectileAttack::Shoot(engine::Spline& spline, const engine::Curve& curve, float totalSeconds,
                                                glm::vec3 origin) {
  // Using the origin as the end too makes the path return to where it began.
  Shoot(spline, curve, totalSeconds, origin, origin);
}

void BossSplineFollowingProjectileAttack::Shoot(engine::Spline& spline, const engine::Curve& curve, float totalSeconds,
                                                glm::vec3 origin, glm::vec3 end) {
  // Control points are in the spline's own space, hence the conversion. The caller's spline is
  // changed for good, not a copy; the points between the first and the last are not set here.
  spline.SetControlPoint(0, spline.Host().ToLocal(origin));
  spline.SetControlPoint(int(spline.points.size()) - 1, spline.Host().ToLocal(end));
  Shoot(spline, curve, totalSeconds);
}

void BossSplineFollowingProjectileAttack::HandOnDamage(Projectile& projectile, int amount) {
  if (auto* weapon = projectile.Get<PathFollowingProjectile>()) weapon->SetDamage(float(amount));
}

void BossSplineFollowingProjectileAttack::OnSplineAdvanced(SplineFollowingProjectile&, float maxSeconds,
                                                           float elapsedSeconds) {
  OnPathAdvanced(*this, maxSeconds, elapsedSeconds);
}

void BossSplineFollowingProjectileAttack::OnSplineCompleted(SplineFollowingProjectile& shot) {
  // Comes before OnPathFinished, because a listener may shoot again and get this same projectile
  // from the pool; unsubscribing afterwards would cut off the new flight. lastPosition is also set
  // first, so listeners can read where the path ended.
  StopListening(shot);
  lastPosition = shot.Position();
  engine::Note("ATTACK: SPLINE COMPLETED!!");
  OnPathFinished(*this);
}

void BossSplineFollowingProjectileAttack::StopListening(SplineFollowingProjectile& shot) {
  // Both events are dropped together, as Shoot adds them together; otherwise a reused projectile
  // would report twice.
  shot.OnSplineAdvancedEvent.Remove(this, &BossSplineFollowingProjectileAttack::OnSplineAdvanced);
  shot.OnSplineCompletedEvent.Remove(this, &BossSplineFollowingProjectileAttack::OnSplineCompleted);
}
