#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "entities/audio/EntityAudio.h"
#include "entities/combat/AttackArea.h"

// The giant's flying sword. It can't be hit until he has revived it for the first time.
class PontiffSword : public Enemy {
  COMPONENT(PontiffSword, Enemy)
  PontiffSword();
  void Revive() override;

 protected:
  void OnAwake() override;
  bool Ignores(const Hit& hit) const override;
  void TakeHit(const Hit& hit) override;
};

// While damageOnEnterArea is on it hits whoever enters the blade, but not who is inside it already.
class PontiffSwordMeleeAttack : public EnemyAttack, public IDirectAttack {
  COMPONENT(PontiffSwordMeleeAttack, EnemyAttack)
  // Authored.
  bool unavoidable = false;
  float damage = 0;  // the giant's importer overwrites it

  bool damageOnEnterArea = false;
  engine::Event<> OnMeleeAttackGuarded;

  using EnemyAttack::CurrentWeaponAttack;
  void CurrentWeaponAttack() override { CurrentEnemyWeapon->Attack(WeaponHit); }
  void CreateHit() override;
  void SetDamage(int amount) override;  // ignores a negative one

 protected:
  void OnAwake() override;

 private:
  void OnEnterAttackArea(ICollisionEmitter&, const Collider2DParam&);
  void OnGuardedAttack(const Hit&) { OnMeleeAttackGuarded(); }

  Hit WeaponHit;
};

class PontiffGiantWeapon : public EnemyWeapon {
  COMPONENT(PontiffGiantWeapon, EnemyWeapon)
};

class PontiffSwordAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(PontiffSwordAnimatorInyector, EnemyAnimatorInyector)
  void Alive(bool alive) { Set("ALIVE", alive); }
};

class PontiffSwordAudio : public EntityAudio {
  COMPONENT(PontiffSwordAudio, EntityAudio)
  static constexpr const char *PontiffSword_APPEAR = "PontiffSwordAppear", *PontiffSword_VANISH = "PontiffSwordVanish",
                              *PontiffSword_PLUNGE = "PontiffSwordPlunge", *PontiffSword_SLASH = "PontiffSwordSlash";
};
