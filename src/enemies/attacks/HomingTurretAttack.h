#pragma once
#include "core/PoolClaim.h"
#include "enemies/attacks/EnemyAttack.h"

class HomingProjectile;
class ProjectileWeapon;

// Launches homing shots that deal their owner's Strength. The homing turret and the serpent's tail shoot through it.
class HomingTurretAttack : public EnemyAttack {
  COMPONENT(HomingTurretAttack, EnemyAttack)
  // Authored.
  engine::Ref<engine::Object> ProjectileWeapon;  // a template with a ProjectileWeapon and a HomingProjectile
  glm::vec3 OffsetPosition{0};                   // added to the muzzle
  glm::vec2 InitialDirectionAddendum{0};         // added to the unit vector of the aim
  bool UseEntityPosition = true;                 // false: the muzzle is ShootingPoint
  bool UseEntityOrientation = true;              // the muzzle lies a unit farther left while the owner faces left
  engine::Ref<engine::Object> ShootingPoint;

  void InitPool() { _shots.Claim(ProjectileWeapon, kShotsInPool); }
  void SetupProjectile(::ProjectileWeapon& projectileWeapon) const;
  void FireProjectileToZerizazu();
  // The shot sets off towards the point, and then steers by itself. Null without a template.
  HomingProjectile* FireProjectileToTarget(glm::vec2 target);

 protected:
  void OnStart() override;

 private:
  static constexpr int kShotsInPool = 5;

  glm::vec3 Muzzle() const;

  PoolClaim _shots;
};
