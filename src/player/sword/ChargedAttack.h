#pragma once
#include "entities/Ability.h"

class AttackArea;
class RootMotionDriver;
class Zerizazu;

// Counts the time for which attack is held, and sets "CHARGE_ATTACK_TIER" when the charge is full. The states in
// Charging.h show it and strike.
class ChargedAttack : public Ability {
  COMPONENT(ChargedAttack, Ability)
  // Authored.
  float chargedAttackScopeDetection = 2.5f;  // the attack area's scope after ResizeAttackArea(true)
  float BaseChargingTimeTier1 = 1.5f, BaseChargingTimeTier2 = 0.75f;  // seconds; the second for all higher skills
  engine::Ref<engine::Object> ChargedAttackProjectile;                // a template, fired with CHARGED_3
  std::string ChargedAttackProjectileFx;

  bool IsChargingAttack = false;

  bool IsAvailableSkilledAbility() const { return CanExecuteSkilledAbility() && HasEnoughFervour(); }
  // Nothing calls it with true: ChargedAttackBehaviour sets the area's size itself.
  void ResizeAttackArea(bool resize);
  void InstantiateProjectile();

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnCastStart() override;
  void OnCastEnd(float castingTime) override;

 private:
  void SetChargingTimeByTier();

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<::RootMotionDriver> RootMotionDriver;  // the projectile starts there
  engine::Ref<AttackArea> _attackArea;
  float _defaultEnemyScopeDetection = 0;
  float _currentChargingTime = 0;  // seconds left
  bool _isAttackAreaResized = false;
};
