#pragma once
#include "entities/combat/Attack.h"
#include "entities/combat/HitFields.h"
#include "entities/combat/Weapon.h"

class RootMotionDriver;

// How an enemy or a boss strikes. It hurts by touch from the start; its kinds add the blows of their weapons.
class EnemyAttack : public Attack {
  COMPONENT(EnemyAttack, Attack)
  // Authored.
  float Force = 2;  // of the weapon's blows, from 1 to 20
  std::string HitSound;
  std::string HitSoundByContact = "event:/SFX/Zerizazu/Damage/ZerizazuSimpleEnemyDamage";
  ::DamageType ContactDamageType = ::DamageType::Normal;
  float ContactDamageAmount = 10;  // the charts overwrite it
  float ContactAttackForce = 0;

  engine::Ref<Weapon> CurrentEnemyWeapon;

  void ContactAttack(IDamageable& damageable) override;
  // From the first frame on; until then the authored values stand.
  void SetContactDamageType(::DamageType damageType) { ContactHit.DamageType = damageType; }
  void SetContactDamage(float amount);
  HitFields WeaponHitFields() const { return {HitSound, DamageType, DamageElement, Force}; }

 protected:
  void OnStart() override;

  // A blow of this enemy, as strong as it is. What the kind states holds, the rest is filled in:
  //   _weaponHit = MakeHit({.Unnavoidable = true});
  Hit MakeHit(Hit stated) const;

  Hit ContactHit;
};

// Hurts by touch, and by nothing else.
class ContactDamageDummyAttack : public EnemyAttack {
  COMPONENT(ContactDamageDummyAttack, EnemyAttack)
};

// Strikes everybody who is inside its areas. The weapons of most kinds are no more than this.
class EnemyWeapon : public Weapon {
  COMPONENT(EnemyWeapon, Weapon)
  void Attack(Hit weapondHit) override;
  void OnHit(Hit) override {}
};

// Strikes with a weapon when the clip of the attack says so.
class WeaponAttack : public EnemyAttack {
  COMPONENT(WeaponAttack, EnemyAttack)
  using EnemyAttack::CurrentWeaponAttack;
  void CurrentWeaponAttack() override;

 protected:
  virtual Hit Stated() const { return {.DamageType = DamageType}; }  // what is special about the blows of a kind

  void OnAwake() override;
  void OnStart() override;

  Hit _weaponHit;
};

// Strikes whoever comes into its area, which follows the weapon through the clip of the attack.
class AreaAttack : public WeaponAttack {
  COMPONENT(AreaAttack, WeaponAttack)
  ::DamageType CurrentDamageType = ::DamageType::Normal;  // clips say it
  engine::Ref<RootMotionDriver> RootMotion;               // where the weapon is
  engine::Ref<::AttackArea> AttackArea;

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void Strike(ICollisionEmitter&, const Collider2DParam&);
};

// ---- Through these the charts set the damage of attacks whose kind they don't know.

class IDirectAttack {
 public:
  virtual ~IDirectAttack() = default;
  virtual void CreateHit() = 0;
  virtual void SetDamage(int damage) = 0;
};

class Projectile;
class IProjectileAttack {
 public:
  virtual ~IProjectileAttack() = default;
  virtual void SetProjectileWeaponDamage(int damage) = 0;
  virtual void SetProjectileWeaponDamage(Projectile& projectile, int damage) = 0;
};

class ISpawnerAttack {
 public:
  virtual ~ISpawnerAttack() = default;
  virtual void CreateSpawnsHits() = 0;
  virtual void SetSpawnsDamage(int damage) = 0;
};

// An attack that tells the tools of authors when its area hurts.
class IPaintAttackCollider {
 public:
  virtual ~IPaintAttackCollider() = default;
  virtual bool IsCurrentlyDealingDamage() const = 0;
  virtual void AttachShowScriptIfNeeded() {}
};
