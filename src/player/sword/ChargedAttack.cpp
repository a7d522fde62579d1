#include "player/sword/ChargedAttack.h"

#include "audio/FMODAudioManager.h"
#include "core/PoolManager.h"
#include "engine/scene/Time.h"
#include "entities/combat/AttackArea.h"
#include "entities/motion/RootMotionDriver.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "player/sword/ZerizazuSword.h"
#include "progression/SkillManager.h"

DESCRIBE(ChargedAttack, FIELDS(chargedAttackScopeDetection, BaseChargingTimeTier1, BaseChargingTimeTier2,
                               ChargedAttackProjectile, ChargedAttackProjectileFx))

void ChargedAttack::OnStart() {
  Ability::OnStart();
  _zerizazu = dynamic_cast<Zerizazu*>(EntityOwner.Get());
  _attackArea = _zerizazu->AttackArea;
  _defaultEnemyScopeDetection = _attackArea->entityScopeDetection;
  RootMotionDriver = _zerizazu->Host().GetBelow<::RootMotionDriver>(engine::Search::All);
  PreparePoolOnce(ChargedAttackProjectile, 1);
}

void ChargedAttack::OnCastStart() {
  Ability::OnCastStart();
  IsChargingAttack = true;
  SetChargingTimeByTier();
}

void ChargedAttack::SetChargingTimeByTier() {
  if (const UnlockableSkill* skill = GetLastUnlockedSkill())
    _currentChargingTime = skill->id == UnlockableSkillId::CHARGED_1 ? BaseChargingTimeTier1 : BaseChargingTimeTier2;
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

void ChargedAttack::InstantiateProjectile() {
  const UnlockableSkill* skill = GetLastUnlockedSkill();
  if (!skill || skill->id != UnlockableSkillId::CHARGED_3 || !ChargedAttackProjectile) return;
  const bool right = _zerizazu->Status.Orientation == EntityOrientation::Right;
  TakeFromPool(ChargedAttackProjectile, right ? RootMotionDriver->Position() : RootMotionDriver->ReversePosition());
  Core::Audio->PlaySfx(ChargedAttackProjectileFx);
}

void ChargedAttack::ResizeAttackArea(bool resize) {
  if (std::exchange(_isAttackAreaResized, resize) == resize) return;
  _attackArea->entityScopeDetection = resize ? chargedAttackScopeDetection : _defaultEnemyScopeDetection;
  _attackArea->SetSize(resize ? ZerizazuSword::MaxSizeAttackCollider : ZerizazuSword::MinSizeAttackCollider);
}
