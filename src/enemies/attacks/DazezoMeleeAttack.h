#pragma once
#include "enemies/attacks/LastingAttacks.h"
#include "enemies/framework/EnemyAnimatorInyector.h"

// What Dazezo and the legionaries share.

// A blow of the mace. While it deals damage it strikes whoever is inside its area, and again whenever somebody enters.
class DazezoMeleeAttack : public MeleeAttack {
  COMPONENT(DazezoMeleeAttack, MeleeAttack)
  bool DealsDamage() const { return dealsDamage; }
  void SetDealsDamage(bool on);
  bool IsCurrentlyDealingDamage() const override { return dealsDamage; }

 protected:
  void OnEnterAttackArea() override;
  void OnStayAttackArea() override;

 private:
  bool dealsDamage = false;
  bool _strikesAtStay = false;  // it has not struck since it was switched on
};

class DazezoWeapon : public EnemyWeapon {
  COMPONENT(DazezoWeapon, EnemyWeapon)
};

// The base of their animator drivers.
class MaceAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(MaceAnimatorInyector, EnemyAnimatorInyector)
  engine::Event<MaceAnimatorInyector&> OnHeavyAttackLightningSummon;
  engine::Event<MaceAnimatorInyector&, glm::vec2> OnSpinProjectilePoint;  // with the side that the mace points to

  void LightAttack() { Set("LIGHT_ATTACK", true); }
  void Parry() { Set("PARRY", true); }

  // ---- for the clips
  void AnimationEvent_SetShieldedOn();
  void AnimationEvent_SetShieldedOff();
  void AnimationEvent_SpinProjectilePointRight() { OnSpinProjectilePoint(*this, glm::vec2(1, 0)); }
  void AnimationEvent_SpinProjectilePointLeft() { OnSpinProjectilePoint(*this, glm::vec2(-1, 0)); }
  void AnimationEvent_LightScreenShake();
  void AnimationEvent_HeavyFirstScreenShake();
  void AnimationEvent_HeavySecondScreenShake();
};
