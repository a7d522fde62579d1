/*
 * Each launch works out the muzzle, takes a copy of the template there, gives its weapon the owner
 * and the present Strength, and sets its first direction. The copies are reused, so these values
 * are set anew every time. OnStart claims the pool that the launches draw from.
 */
#include "enemies/attacks/HomingTurretAttack.h"

#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "player/Zerizazu.h"
#include "projectiles/HomingProjectile.h"
#include "projectiles/ProjectileWeapon.h"

DESCRIBE(HomingTurretAttack, FIELDS(ProjectileWeapon, OffsetPosition, InitialDirectionAddendum, UseEntityPosition,
                                    UseEntityOrientation, ShootingPoint))

void HomingTurretAttack::OnStart() {
  EnemyAttack::OnStart();
  InitPool();
}

void HomingTurretAttack::SetupProjectile(::ProjectileWeapon& projectileWeapon) const {
  projectileWeapon.WeaponOwner = EntityOwner;
  projectileWeapon.SetOwner(&EntityOwner->Host());
  projectileWeapon.SetDamage(int(EntityOwner->Stats.Strength.Final()));
}

glm::vec3 HomingTurretAttack::Muzzle() const {
  glm::vec3 muzzle = (UseEntityPosition ? EntityOwner->Position() : ShootingPoint->Position()) + OffsetPosition;
  // OffsetPosition is not mirrored: it shifts the muzzle the same way whichever side the owner
  // faces.
  if (UseEntityOrientation && EntityOwner->Status.Orientation == EntityOrientation::Left) muzzle.x -= 1;
  return muzzle;
}

void HomingTurretAttack::FireProjectileToZerizazu() {
  if (const Zerizazu* player = Core::Logic->Zerizazu) FireProjectileToTarget(player->Position());
}

HomingProjectile* HomingTurretAttack::FireProjectileToTarget(glm::vec2 target) {
  const glm::vec3 muzzle = Muzzle();
  engine::Object* taken = TakeFromPool(ProjectileWeapon, muzzle);
  auto* shot = taken ? taken->Get<HomingProjectile>() : nullptr;
  if (!shot) return nullptr;
  // A copy without a ProjectileWeapon still flies, but receives no owner or damage here.
  if (auto* weapon = taken->Get<::ProjectileWeapon>()) SetupProjectile(*weapon);
  // Making the aim a unit first gives the addendum the same weight at any distance: (1, 0) plus
  // (0, 1) starts at 45 degrees whether the target is 2 or 20 units away.
  shot->currentDirection = Projectile::Unit(Projectile::Unit(target - glm::vec2(muzzle)) + InitialDirectionAddendum);
  return shot;
}
