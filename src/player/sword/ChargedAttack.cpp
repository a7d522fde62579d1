#include "player/sword/ChargedAttack.h"

#include "engine/scene/Time.h"
#include "entities/combat/AttackArea.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "player/sword/ZerizazuSword.h"
#include "progression/SkillManager.h"

DESCRIBE(ChargedAttack, FIELDS(chargedAttackScopeDetection, BaseChargingTimeTier1, BaseChargingTimeTier2))

void ChargedAttack::OnStart() {
  Ability::OnStart();
  _zerizazu = dynamic_cast<Zerizazu*>(EntityOwner.Get());
  _attackArea = _zerizazu->AttackArea;
  _defaultEnemyScopeDetection = _attackArea->entityScopeDetection;
}

void ChargedAttack::OnCastStart() {
  Ability::OnCastStart();
  IsChargingAttack = true;
  if (const UnlockableSkill* skill = GetLastUnlockedSkill())
    _currentChargingTime = skill->id == "CHARGED_1" ? BaseChargingTimeTier1 : BaseChargingTimeTier2;
}

void ChargedAttack::OnUpdate() {
  if (!Casting()) return;
  _currentChargingTime -= engine::Time::delta;
  if (_currentChargingTime <= 0) Animator->Set("CHARGE_ATTACK_TIER", true);
  if (!_zerizazu->PlatformCharacterInput->IsAttackButtonHold) StopCast();
}

void ChargedAttack::OnCastEnd(float castingTime) {
  Ability::OnCastEnd(castingTime);
  IsChargingAttack = false;
  Animator->Set("CHARGE_ATTACK_TIER", false);
}

void ChargedAttack::ResizeAttackArea(bool resize) {
  if (std::exchange(_isAttackAreaResized, resize) == resize) return;
  _attackArea->entityScopeDetection = resize ? chargedAttackScopeDetection : _defaultEnemyScopeDetection;
  _attackArea->SetSize(resize ? ZerizazuSword::MaxSizeAttackCollider : ZerizazuSword::MinSizeAttackCollider);
}
