#pragma once
#include "core/Core.h"
#include "core/Trait.h"
#include "engine/animation/Animator.h"
#include "engine/math/Curve.h"
#include "entities/combat/Hit.h"

class MotionLerper;

// Base of an entity's attacks. Subclasses build a Hit and hand it to a Weapon.
class Attack : public Trait {
  COMPONENT(Attack, Trait)
  // Authored; copied into this attack's hits.
  ::DamageType DamageType = ::DamageType::Normal;
  ::DamageElement DamageElement = ::DamageElement::Normal;

  Core::GenericEvent OnEntityAttack;
  bool IsAttacking = false;
  bool IsWeaponBlowingUp = false;  // unused so far
  bool IsHeavyAttacking = false;
  bool IsEnemyHit = false;  // the target rays of one of its attack areas hit something

  virtual void ContactAttack(IDamageable&) {}
  virtual void CurrentWeaponAttack() {}
  virtual void CurrentWeaponAttack(::DamageType) {}
  virtual void CurrentWeaponAttack(::DamageType, bool /*applyDamageTypeMultipliers*/) {}
  virtual void OnAttack(Hit) {}

 protected:
  // For kinds that move their entity as they strike.
  engine::Ref<engine::Animator> animator;
  engine::Ref<MotionLerper> motionLerper;
  engine::Curve speedCurve;
};
