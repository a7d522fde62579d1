#pragma once
#include "entities/Ability.h"

class AttackArea;
class Zerizazu;

// A blow that gathers strength while the button is held.
class ChargedAttack : public Ability {
  COMPONENT(ChargedAttack, Ability)
  // Authored.
  float chargedAttackScopeDetection = 2.5f;                           // of the attack area while it is a large one
  float BaseChargingTimeTier1 = 1.5f, BaseChargingTimeTier2 = 0.75f;  // seconds; the second for all higher skills

  bool IsChargingAttack = false;

  bool IsAvailableSkilledAbility() const { return CanExecuteSkilledAbility() && HasEnoughFervour(); }
  void ResizeAttackArea(bool resize);

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnCastStart() override;
  void OnCastEnd(float castingTime) override;

 private:
  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<AttackArea> _attackArea;
  float _defaultEnemyScopeDetection = 0;
  float _currentChargingTime = 0;  // seconds left
  bool _isAttackAreaResized = false;
};
