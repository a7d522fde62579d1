#pragma once
#include "bosses/framework/BossBody.h"

// Hands the columns of Vododo's row in the balance chart to his attacks. His contact damage is one of the base's rows.
class VododoBalanceImporter : public BossDamageTable {
  COMPONENT(VododoBalanceImporter, BossDamageTable)
  // Authored: the objects of his attacks. Each may be empty.
  engine::Ref<engine::Object> InstantProjectile, MovingInstantProjectile, FireDash, Plunge, SplineThrow, MeleeDash,
      AreaSummon, MultiTeleportPlunge, LandingAreaSummon;

  void SetInstantProjectileDamage();
  void SetMovingInstantProjectileDamage();
  void SetFireDashDamage();
  void SetPlungeDamage();
  void SetSplineThrowDamage();
  void SetMeleeDashDamage();
  void SetAreaSummonDamage();
  void SetMultiTeleportPlungeDamage();
  void SetLandingAreaSummonDamage();

 protected:
  void ApplyLoadedStats() override;
};
