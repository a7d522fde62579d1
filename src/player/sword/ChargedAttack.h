#pragma once
#include "entities/Ability.h"

class RootMotionDriver;
class Zerizazu;

// Decides all about the charged attack. It counts the time for which attack is held, and sets "CHARGE_ATTACK_TIER" when
// the charge is full. The states at the end of ChargedAttack.cpp show it and strike.
class ChargedAttack : public Ability {
  COMPONENT(ChargedAttack, Ability)
  // Authored.
  float BaseChargingTimeTier1 = 1.5f, BaseChargingTimeTier2 = 0.75f;  // seconds; the second for all higher skills
  engine::Ref<engine::Object> ChargedAttackProjectile;                // a template, fired with CHARGED_3
  std::string ChargedAttackProjectileFx;

  bool IsChargingAttack() const { return _isCharging; }  // until the blow is over, so for longer than the cast
  bool IsAttackCharged() const;
  bool ReleaseChargedAttack() const;  // he strikes

  void OnGround(engine::Animator& graph);  // called by AnimatorInyector
  bool IsAvailableSkilledAbility() const { return CanExecuteSkilledAbility() && HasEnoughFervour(); }
  void InstantiateProjectile();

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnCastStart() override;
  void OnCastEnd(float castingTime) override;

 private:
  friend class ChargeAttackSubStateBehaviour;
  void SetChargingTimeByTier();

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<::RootMotionDriver> RootMotionDriver;  // the projectile starts there
  float _currentChargingTime = 0;                    // seconds left
  bool _isCharging = false, _isChargeAttackTriggered = false;
};
