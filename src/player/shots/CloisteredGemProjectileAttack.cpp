/*
 * Adds the player's strength to the launcher's damage at the start, then polls it on each update
 * and recalculates when it differs.
 */
#include "player/shots/CloisteredGemProjectileAttack.h"

#include "core/LogicManager.h"
#include "player/Zerizazu.h"

DESCRIBE(CloisteredGemProjectileAttack, FIELDS(useStrengthDamageBonus))

void CloisteredGemProjectileAttack::OnStart() {
  BossStraightProjectileAttack::OnStart();
  if (!useStrengthDamageBonus) return;
  zerizazu = Core::Logic->Zerizazu;
  _ownDamage = ProjectileDamageAmount;
  if (zerizazu) SetProjectileDamage();
}

void CloisteredGemProjectileAttack::OnUpdate() {
  BossStraightProjectileAttack::OnUpdate();
  if (zerizazu && zerizazu->Stats.Strength.Final() != currentZerizazuStregth) SetProjectileDamage();
}

void CloisteredGemProjectileAttack::SetProjectileDamage() {
  currentZerizazuStregth = zerizazu->Stats.Strength.Final();
  // Starts from the authored amount, so bonuses don't pile up. With 10 authored and a strength of
  // 7.8, it gives 17.
  ProjectileDamageAmount = _ownDamage + int(currentZerizazuStregth);
}
