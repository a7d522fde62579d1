/*
 * Casts the charged attack as charging starts, swaps the loading sound for the loaded one, then
 * drives the blow itself. The blow sets its damage and raises the attack event on Enter, keeps its
 * flags and attack area in force while it updates, and on Exit clears the flags and puts back the
 * area's offset.
 */
#include "player/states/Charging.h"

#include "audio/FMODAudioManager.h"
#include "entities/combat/AttackArea.h"
#include "player/AnimatorInyector.h"
#include "player/sword/ChargedAttack.h"
#include "player/sword/ZerizazuAttack.h"

DESCRIBE(StartChargingAttackBehaviour)
DESCRIBE(ChargedAttackEffectBehaviour)
DESCRIBE(ChargedAttackBehaviour, FIELDS(DamageAmount, attackAreaSize, attackAreaOffset))

void StartChargingAttackBehaviour::Enter() {
  Sound("PlayLoadingChargedAttack");
  if (_zerizazu->ChargedAttack) _zerizazu->ChargedAttack->Cast();
}

void ChargedAttackEffectBehaviour::Enter() {
  Sound("StopLoadingChargedAttack");
  Sound("PlayLoadedChargedAttack");
}

void ChargedAttackBehaviour::Enter() {
  _zerizazu->CurrentOutputDamage = DamageAmount;
  Core::Audio->StopSfx("ZerizazuLoadingChargedAttack", false);
  _zerizazu->AnimatorInyector->RaiseAttackEvent();
  // Saved before the first Update overwrites the offset; Exit puts this value back.
  defaultAttackAreaOffset = _zerizazu->AttackArea->WeaponCollider->Offset();
}

void ChargedAttackBehaviour::Update(float time) {
  kHits.Update(*_zerizazu, time);
  _zerizazu->ReleaseChargedAttack = true;
  _zerizazu->ZerizazuAttack->IsHeavyAttacking = true;
  _zerizazu->AttackArea->SetSize(attackAreaSize);
  _zerizazu->AttackArea->SetOffset(attackAreaOffset);
}

void ChargedAttackBehaviour::Exit() {
  // ChargedAttackEffectBehaviour set the first flag and Update the second; both end with the blow.
  _zerizazu->IsAttackCharged = _zerizazu->ReleaseChargedAttack = false;
  _zerizazu->ZerizazuAttack->IsHeavyAttacking = false;
  if (_zerizazu->ChargedAttack) _zerizazu->ChargedAttack->ResizeAttackArea(false);
  _zerizazu->AttackArea->SetOffset(defaultAttackAreaOffset);
}
