/*
 * Spreads four strengths from the loaded stats, light, medium, heavy and critical, over the
 * objects of Vododo's attacks. The base applies its own rows first, then one setter per attack
 * writes an amount for each way in which that attack hurts: by the direct blow, by what it spawns,
 * or by its projectile. The setters share no state, so their order among themselves is free.
 */
#include "bosses/kinds/vododo/VododoBalanceImporter.h"

DESCRIBE(VododoBalanceImporter, FIELDS(InstantProjectile, MovingInstantProjectile, FireDash, Plunge, SplineThrow,
                                       MeleeDash, AreaSummon, MultiTeleportPlunge, LandingAreaSummon))

void VododoBalanceImporter::ApplyLoadedStats() {
  BossDamageTable::ApplyLoadedStats();
  SetInstantProjectileDamage();
  SetMovingInstantProjectileDamage();
  SetFireDashDamage();
  SetPlungeDamage();
  SetSplineThrowDamage();
  SetMeleeDashDamage();
  SetAreaSummonDamage();
  SetMultiTeleportPlungeDamage();
  SetLandingAreaSummonDamage();
}

void VododoBalanceImporter::SetInstantProjectileDamage() {
  SetDirectAttackDamage(InstantProjectile, GetHeavyAttackDamage());
  SetSpawnerAttackDamage(InstantProjectile, GetLightAttackDamage());
}

void VododoBalanceImporter::SetMovingInstantProjectileDamage() {
  SetDirectAttackDamage(MovingInstantProjectile, GetLightAttackDamage());
}

void VododoBalanceImporter::SetFireDashDamage() {
  // The critical strength is used nowhere else in this table, and what the dash spawns is one step
  // weaker.
  SetDirectAttackDamage(FireDash, GetCriticalAttackDamage());
  SetSpawnerAttackDamage(FireDash, GetHeavyAttackDamage());
}

void VododoBalanceImporter::SetPlungeDamage() {
  SetDirectAttackDamage(Plunge, GetMediumAttackDamage());
  SetSpawnerAttackDamage(Plunge, GetMediumAttackDamage());
}

void VododoBalanceImporter::SetSplineThrowDamage() { SetProjectileAttackDamage(SplineThrow, GetMediumAttackDamage()); }

void VododoBalanceImporter::SetMeleeDashDamage() { SetDirectAttackDamage(MeleeDash, GetHeavyAttackDamage()); }

void VododoBalanceImporter::SetAreaSummonDamage() { SetSpawnerAttackDamage(AreaSummon, GetMediumAttackDamage()); }

void VododoBalanceImporter::SetMultiTeleportPlungeDamage() {
  // Equal to the amounts of Plunge, but set on another object: retuning one plunge leaves the
  // other as it was.
  SetDirectAttackDamage(MultiTeleportPlunge, GetMediumAttackDamage());
  SetSpawnerAttackDamage(MultiTeleportPlunge, GetMediumAttackDamage());
}

void VododoBalanceImporter::SetLandingAreaSummonDamage() {
  SetSpawnerAttackDamage(LandingAreaSummon, GetMediumAttackDamage());
}
