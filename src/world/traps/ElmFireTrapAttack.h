#pragma once
#include "entities/combat/AttackArea.h"
#include "entities/combat/HitFields.h"

class TileableBeamLauncher;

// The flame of an ElmFireTrap: one hit for whatever enters the CircleAttackArea below it.
class ElmFireTrapAttack : public engine::Component, public HitFields {
  COMPONENT(ElmFireTrapAttack, engine::Component)
  float damage = 0;  // authored, for a flame that stands alone; a chain's manager sets its own

  Hit ProximityHitAttack;
  engine::Ref<CircleAttackArea> AttackArea;

  void ProximityAttack(IDamageable& damageable) const { damageable.Damage(ProximityHitAttack); }

 protected:
  void Wake() override;

 private:
  void OnEnterAttackArea(ICollisionEmitter& sender, const Collider2DParam& e);
};

// The hit of a chain's lightning, through the AttackArea on its object, while its clip holds the attack window open.
class BeamAttack : public engine::Component, public HitFields {
  COMPONENT(BeamAttack, engine::Component)
  // Authored.
  engine::Ref<TileableBeamLauncher> BeamLauncher;
  float damage = 0;                // unless the chain sets its own
  bool UseAttackCooldown = false;  // without it, it hits in every physics step
  float TimeBetweenTicks = 0.3f;   // seconds

  Hit lightningHit;

  void OpenAttackWindow() { isAttackWindowOpen = true; }
  void CloseAttackWindow() { isAttackWindowOpen = false; }
  void SetColliderWidth(float width);
  void Attack(IDamageable& damageable);

 protected:
  void Wake() override;
  void OnEnable() override;
  void Tick() override;

 private:
  void AttackAreaOnStay(ICollisionEmitter& sender, const Collider2DParam& e);

  bool isAttackWindowOpen = false;
  float currentAttackCd = 0;
};
