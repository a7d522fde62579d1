#pragma once
#include "entities/combat/Attack.h"
#include "entities/combat/HitFields.h"
#include "entities/combat/Weapon.h"

class RootMotionDriver;

// The attack of an enemy or a boss. This base deals the contact hit; subclasses add weapon hits.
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
  // These change ContactHit, which OnStart builds: earlier calls are overwritten.
  void SetContactDamageType(::DamageType damageType) { ContactHit.DamageType = damageType; }
  void SetContactDamage(float amount);
  HitFields WeaponHitFields() const { return {HitSound, DamageType, DamageElement, Force}; }

 protected:
  void OnStart() override;

  // The usual weapon hit: the owner's Strength, and this attack's type, element, Force and HitSound. A kind changes
  // what differs in the result.
  Hit MakeHit() const;

  Hit ContactHit;
};

// For enemies that only hurt by contact.
SUBCLASS(ContactDamageDummyAttack, EnemyAttack)

// Hits everything damageable inside its attack areas.
class EnemyWeapon : public Weapon {
  COMPONENT(EnemyWeapon, Weapon)
  void Attack(Hit weapondHit) override;
  void OnHit(Hit) override {}
};

// What an enemy holds in its hand: its blow does not reach through ground or a shut gate.
class MeleeWeapon : public EnemyWeapon {
  COMPONENT(MeleeWeapon, EnemyWeapon)
  void Attack(Hit weapondHit) override;
};

// Strikes with the Weapon below it when CurrentWeaponAttack is called, usually by the clip event AttackAnimationEvent.
// It does not strike while it is disabled, as during a stun, or while its owner is dead.
class WeaponAttack : public EnemyAttack {
  COMPONENT(WeaponAttack, EnemyAttack)
  using EnemyAttack::CurrentWeaponAttack;
  void CurrentWeaponAttack() override { Strike(CurrentHit()); }
  void CurrentWeaponAttack(::DamageType damageType) override;  // with this type instead of the hit's

 protected:
  virtual Hit WeaponHit() const { return MakeHit(); }  // a kind overrides it to set flags, force or amount
  bool buildsHitOnce = false;  // true: WeaponHit is asked in OnStart, so later changes of Strength don't count

  Hit CurrentHit() const { return buildsHitOnce ? _weaponHit : WeaponHit(); }
  void Strike(const Hit& hit);

  void OnAwake() override;
  void OnStart() override;

  Hit _weaponHit;
};

// Strikes whenever something enters its attack area. The area follows the RootMotionDriver that the clip moves.
class AreaAttack : public WeaponAttack {
  COMPONENT(AreaAttack, WeaponAttack)
  ::DamageType CurrentDamageType = ::DamageType::Normal;  // set by the clip event SetCurrentDamageType
  engine::Ref<RootMotionDriver> RootMotion;               // where the weapon is
  engine::Ref<::AttackArea> AttackArea;

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void OnEnter(ICollisionEmitter&, const Collider2DParam&) { CurrentWeaponAttack(CurrentDamageType); }
};

// ---- interfaces through which balance importers set the damage of attacks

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

// Lets a debug view colour an attack's area while it deals damage.
class IPaintAttackCollider {
 public:
  virtual ~IPaintAttackCollider() = default;
  virtual bool IsCurrentlyDealingDamage() const = 0;
  virtual void AttachShowScriptIfNeeded() {}
};
