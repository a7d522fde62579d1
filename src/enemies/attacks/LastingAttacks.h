#pragma once
#include <string>

#include "enemies/attacks/EnemyAttack.h"
#include "entities/combat/AttackArea.h"
#include "entities/combat/Weapon.h"

// Base of the blows that an animation or a behaviour arms for a while. The hit is built once, from the authored values.
// It needs a Weapon and an AttackArea on or below its object.
class MeleeAttack : public EnemyAttack, public IDirectAttack, public IPaintAttackCollider {
  COMPONENT(MeleeAttack, EnemyAttack)
  // Authored.
  float damage = 0;  // the balance charts overwrite it
  bool unavoidable = false, unparriable = false, unblockable = false;
  bool forceGuardSlideDirection = false, checkOrientationsForGuardslide = false;

  engine::Event<> OnAttackGuarded;

  Hit WeaponHit;

  using EnemyAttack::CurrentWeaponAttack;
  void CurrentWeaponAttack() override;  // strikes whoever is inside now, armed or not
  void CreateHit() override;
  void SetDamage(int amount) override;  // ignores a negative one
  bool IsCurrentlyDealingDamage() const override { return false; }

 protected:
  void OnAwake() override;
  virtual void OnEnterAttackArea() { OnEnterOrStayAttackArea(); }
  virtual void OnStayAttackArea() {}  // each physics step
  void OnEnterOrStayAttackArea();     // strikes while it is armed

 private:
  void OnGuardedAttack(const Hit&) { OnAttackGuarded(); }
};

// Strikes once each time that its window is opened: when something first is inside its area.
class MeleeWindowAttack : public MeleeAttack {
  COMPONENT(MeleeWindowAttack, MeleeAttack)
  void OpenWindow() { _open = true; }
  void CloseWindow() { _open = false; }
  bool IsCurrentlyDealingDamage() const override { return _open; }

 protected:
  void OnTraitDisable() override { CloseWindow(); }
  void OnEnterAttackArea() override;
  void OnStayAttackArea() override { OnEnterAttackArea(); }

 private:
  bool _open = false;
};

// While it is armed it strikes whoever enters its area or stays there, in every physics step.
class ArmedAttack : public MeleeAttack {
  COMPONENT(ArmedAttack, MeleeAttack)
  bool dealsDamage = false;

  void Arm();  // and strikes at once
  void Disarm() { dealsDamage = false; }
  bool IsCurrentlyDealingDamage() const override { return dealsDamage; }

 protected:
  void OnStayAttackArea() override { OnEnterOrStayAttackArea(); }
};

// While damageOnEnterArea is set it strikes whoever enters its area, but not who is inside already.
class EnterAreaAttack : public MeleeAttack {
  COMPONENT(EnterAreaAttack, MeleeAttack)
  bool damageOnEnterArea = false;
  bool IsCurrentlyDealingDamage() const override { return damageOnEnterArea; }

 protected:
  void OnEnterAttackArea() override;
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

// The damage of a boss's beam. A dash doesn't avoid it. Subclasses set the element.
class BossBeamAttack : public TickingBeamAttack {
  COMPONENT(BossBeamAttack, TickingBeamAttack)
  std::string BeamAttackSoundFx;  // authored: the sound of its hits

  engine::Ref<::AttackArea> AttackArea;

  void FireAttack() { Attack(_beamHit); }  // strikes now, whatever the beat
  void CreateHit() override;

 protected:
  void OnAwake() override;
  void OnStart() override;
};
