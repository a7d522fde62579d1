#pragma once
#include "core/PoolClaim.h"
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/EnemyStates.h"
#include "entities/audio/EntityAudio.h"

class CollisionSensor;

// Sticks out of a wall and strikes at whoever is near. Climbable walls that he touches are switched off until he is
// gone.
class WallEnemy : public Enemy {
  COMPONENT(WallEnemy, Enemy)
  engine::LayerMask WallLayer;  // authored

  std::vector<engine::Ref<engine::Object>> ClimbableWalls;  // those that he has switched off

 protected:
  void TakeHit(const Hit& hit) override;
  void ContactEnter(engine::Collider& other) override;
  void Gone() override;
};

class WallEnemyBehaviour : public EnemyBehaviour {
  COMPONENT(WallEnemyBehaviour, EnemyBehaviour)
  float AttackCooldown = 2;  // authored: seconds from the end of a strike

  void Attack() override { Entity->AnimatorInyector->Attack(); }

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  engine::Ref<CollisionSensor> _sensor;
  float _currentAttackLapse = 0;
};

class WallEnemyAttack : public WeaponAttack {
  COMPONENT(WallEnemyAttack, WeaponAttack)
  WallEnemyAttack() { buildsHitOnce = true; }

 protected:
  Hit WeaponHit() const override;
};

// Also lets a projectile go, from the RootMotionDriver on its owner.
class WallEnemyRangedAttack : public WeaponAttack {
  COMPONENT(WallEnemyRangedAttack, WeaponAttack)
  WallEnemyRangedAttack() { buildsHitOnce = true; }

  engine::Ref<engine::Object> Projectile;  // authored: a template with a WallEnemyProjectile

  using WeaponAttack::CurrentWeaponAttack;
  void CurrentWeaponAttack() override;

 protected:
  Hit WeaponHit() const override;
  void OnStart() override;

 private:
  void FireProjectile();
  glm::vec3 GetFireProjectilePosition() const;

  engine::Ref<RootMotionDriver> FiringPosition;
  PoolClaim _projectiles;
};

SUBCLASS(WallEnemyWeapon, EnemyWeapon)

// Hurts all that it passes, and returns to its pool off screen. Another component of its template moves it.
class WallEnemyProjectile : public Weapon {
  COMPONENT(WallEnemyProjectile, Weapon)
  void SetOwner(Entity& owner);
  void Dispose() { Destroy(); }
  void Attack(Hit) override {}
  void OnHit(Hit) override {}

 protected:
  void OnAwake() override;
  void OnUpdate() override;

 private:
  engine::Ref<engine::SpriteRenderer> SpriteRenderer;
  engine::Ref<::AttackArea> AttackArea;
  Hit _rangedProjectileHit;
};

class WallEnemyAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(WallEnemyAnimatorInyector, EnemyAnimatorInyector)
  void Attack();  // a clip event: the blow lands
};

class WallEnemyAudio : public EntityAudio {
  COMPONENT(WallEnemyAudio, EntityAudio)
  static constexpr const char *AttackEventKey = "WallEnemyAttack", *WooshEventKey = "WallEnemyWoosh",
                              *DamageEventKey = "WallEnemyDamage", *DeathEventKey = "WallEnemyDeath";

 protected:
  void OnStart() override;
};

SUBCLASS(BasicWallEnemyAudio, WallEnemyAudio)
SUBCLASS(RangedWallEnemyAudio, WallEnemyAudio)
SUBCLASS(WallEnemyAttackBehaviour, GenericEnemyAttackBehaviour)
SUBCLASS(WallEnemyDeathBehaviour, GenericDeathDestructionBehaviour)
