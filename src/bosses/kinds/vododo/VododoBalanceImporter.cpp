#include "bosses/kinds/vododo/VododoBalanceImporter.h"

#include "enemies/attacks/EnemyAttack.h"

DESCRIBE(VododoBalanceImporter, FIELDS(InstantProjectile, MovingInstantProjectile, FireDash, Plunge, SplineThrow,
                                       MeleeDash, AreaSummon, MultiTeleportPlunge, LandingAreaSummon))

template <class T>
static T* AttackOn(engine::Object* attackGO, const std::string& complaint) {
  T* attack = attackGO ? attackGO->Get<T>() : nullptr;
  if (attackGO && !attack)
    engine::Error("VododoBalanceImporter::" + complaint + " not found in attackGO: " + attackGO->name + "!");
  return attack;
}

static void SetDirectAttackDamage(engine::Object* attackGO, int damage) {
  if (auto* attack = AttackOn<IDirectAttack>(attackGO, "SetDirectAttackDamage: IDirectAttack"))
    attack->SetDamage(damage);
}

static void SetSpawnerAttackDamage(engine::Object* attackGO, int damage) {
  if (auto* attack = AttackOn<ISpawnerAttack>(attackGO, "SetSpawnerAttackDamage: ISpawnerAttack"))
    attack->SetSpawnsDamage(damage);
}

static void SetProjectileAttackDamage(engine::Object* attackGO, int damage) {
  if (auto* attack = AttackOn<IProjectileAttack>(attackGO, "SetProjectileAttackDamage: IProjectileAttack"))
    attack->SetProjectileWeaponDamage(damage);
}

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
  SetDirectAttackDamage(MultiTeleportPlunge, GetMediumAttackDamage());
  SetSpawnerAttackDamage(MultiTeleportPlunge, GetMediumAttackDamage());
}

void VododoBalanceImporter::SetLandingAreaSummonDamage() {
  SetSpawnerAttackDamage(LandingAreaSummon, GetMediumAttackDamage());
}
