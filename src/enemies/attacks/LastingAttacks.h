#pragma once
#include <string>

#include "enemies/attacks/EnemyAttack.h"
#include "entities/combat/AttackArea.h"
#include "entities/combat/Weapon.h"

// A blow that lasts while its window is open, and strikes once: when something first is inside its area. It needs a
// Weapon and an AttackArea on or below its object.
class MeleeWindowAttack : public EnemyAttack, public IDirectAttack, public IPaintAttackCollider {
  COMPONENT(MeleeWindowAttack, EnemyAttack)
  // Authored.
  float damage = 0;  // the balance charts overwrite it
  bool unavoidable = false, unparriable = false, unblockable = false;
  bool forceGuardSlideDirection = false, checkOrientationsForGuardslide = false;

  engine::Event<> OnAttackGuarded;

  void OpenWindow() { _open = true; }
  void CloseWindow() { _open = false; }
  using EnemyAttack::CurrentWeaponAttack;
  void CurrentWeaponAttack() override;  // strikes now, whether the window is open or not

  void CreateHit() override;
  void SetDamage(int amount) override;  // ignores a negative one
  bool IsCurrentlyDealingDamage() const override { return _open; }

 protected:
  void OnAwake() override;
  void OnTraitDisable() override { CloseWindow(); }

  Hit WeaponHit;

 private:
  void OnOverlap(ICollisionEmitter&, const Collider2DParam&);

  bool _open = false;
};

// Hits everything in its attack areas at a steady beat while its object is active. The beat runs whether or not anybody
// is inside, and is not reset by switching it off.
class TickingBeamAttack : public Weapon, public HitFields, public IDirectAttack {
  COMPONENT(TickingBeamAttack, Weapon)
  static constexpr float TIME_BETWEEN_TICKS = 0.15f;

  // Authored.
  int damage = 30;                      // the balance charts overwrite it
  engine::Ref<Entity> BeamAttackOwner;  // the attacker of its hits; if empty, its own object

  engine::Event<TickingBeamAttack&> OnBeamHit;

  void Attack(Hit hit) override;
  void OnHit(Hit) override { OnBeamHit(*this); }
  void CreateHit() override;
  void SetDamage(int amount) override;  // ignores a negative one

 protected:
  void OnAwake() override { CreateHit(); }
  void OnUpdate() override;

  Hit _beamHit;

 private:
  float tickCounter = 0;
};
