#pragma once
#include "core/PoolClaim.h"
#include "enemies/attacks/EnemyAttack.h"
#include "engine/sound/Sound.h"
#include "world/IActionable.h"

// A trap that shoots one way at a steady pace. Levers switch it on and off.
class BasicTurret : public engine::Component, public IProjectileAttack, public IActionable {
  COMPONENT(BasicTurret, engine::Component)
  enum class TURRET_DIRECTION { LEFT, RIGHT, UP, DOWN };

  // Authored: what it shoots.
  engine::Ref<engine::Object> projectilePrefab;  // a StraightProjectile
  int ProjectileDamageAmount = 0;                // 0: as the template says
  int shotsInPool = 30;
  float projectileSpeed = 0;
  float destructionDistance = 0;  // how far a shot flies
  glm::vec2 projectileLaunchOffset{0};
  TURRET_DIRECTION direction = TURRET_DIRECTION::RIGHT;
  bool useTurretRightAsDirection = false;

  // Authored: when.
  bool isActivated = true;
  float fireRate = 0.5f;  // seconds between two shots
  float startDelay = 0;
  bool shootOnceAfterDelay = false;  // without waiting those seconds first
  bool shootUsingAnimation = true;   // the trigger "shoot" leads to a clip that calls LaunchProjectile
  engine::Ref<engine::Animator> animator;
  std::string shootSound;  // when that clip begins

  engine::Event<Projectile&> onProjectileFired;

  void ForceShoot() { _shootCounter = fireRate + 1; }  // as soon as it is on and its delay is over
  void SetFireParameters(float speed, float rate);
  void CheckShoot();
  virtual void Shoot();
  void PlayShoot();
  void LaunchProjectile();
  static glm::vec3 GetDirectionFromEnum(TURRET_DIRECTION way);

  // A damage below 1 changes nothing.
  void SetProjectileWeaponDamage(int damage) override;
  void SetProjectileWeaponDamage(Projectile& projectile, int damage) override;

  void Use() override { isActivated = !isActivated; }
  bool Locked() const override { return isLocked; }
  void SetLocked(bool locked) override { isLocked = locked; }

 protected:
  void Begin() override;
  void Tick() override;

 private:
  engine::Ref<engine::SpriteRenderer> _spriteRenderer;
  PoolClaim _shots;
  engine::EventInstance _shootAudioInstance;
  float _shootCounter = 0, _delayCounter = 0;
  bool isLocked = false;
};

// Beside a turret: its shots pass through these colliders, such as the wall in which it sits.
class TurretProjectileIgnoreCollision : public engine::Component {
  COMPONENT(TurretProjectileIgnoreCollision, engine::Component)
  std::vector<engine::Ref<engine::Collider>> collidersToIgnore;  // authored

 protected:
  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  void OnProjectileFired(Projectile& projectile);

  engine::Ref<BasicTurret> turret;
};
