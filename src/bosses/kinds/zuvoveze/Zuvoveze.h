#pragma once
#include "bosses/framework/BossBody.h"
#include "enemies/attacks/LastingAttacks.h"

class BossAreaSummonAttack;
class BossDashAttack;
class BossStraightProjectileAttack;
class GhostTrailGenerator;
class ZuvovezeBehaviour;

// The first who went up to the bell. She fights as the pilgrim does, with sword, guard and counter.
class Zuvoveze : public BossBody {
  COMPONENT(Zuvoveze, BossBody)
  Zuvoveze();

  bool IsZuvovezeRedux = false;  // authored: her stronger form, which is unsealed from the start

  engine::Ref<ZuvovezeBehaviour> Behaviour;
  engine::Ref<GhostTrailGenerator> GhostTrail;

  void DamageFlash() { ShowBlink(); }

 protected:
  void OnAwake() override;
  void TakeHit(const Hit& hit) override;
  void Guarded(const Hit&) override;
};

// A slash. Its clip strikes once as it opens the window; after that, whoever enters the area is hit.
class ZuvovezeMeleeAttack : public EnterAreaAttack {
  COMPONENT(ZuvovezeMeleeAttack, EnterAreaAttack)
  engine::Event<>& OnMeleeAttackGuarded = OnAttackGuarded;

  void StartSlash();
};

SUBCLASS(ZuvovezeWeapon, EnemyWeapon)

class ZuvovezeBalanceImporter : public BossBalanceImporter {
  COMPONENT(ZuvovezeBalanceImporter, BossBalanceImporter)
  // Authored; an empty attack is skipped.
  engine::Ref<::Zuvoveze> Zuvoveze;
  engine::Ref<BossAreaSummonAttack> ShockWaveAttack, InstaLightningAttack;
  engine::Ref<ZuvovezeMeleeAttack> MeleeLightAttack, MeleeHeavyAttack;
  engine::Ref<BossDashAttack> SlashDash, DiagonalSlashDash;
  engine::Ref<BossStraightProjectileAttack> ProjectileAttack;

 protected:
  void SetLifeStat() override;
  void ApplyLoadedStats() override;
};
