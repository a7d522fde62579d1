/*
 * Joins the boss's body to her brain, opens the window of her slashes, and spreads her balance
 * values over her attacks. Hits arrive at the body: those that count make her blink, and those
 * caught by the guard go on to ZuvovezeBehaviour, which decides on the counter.
 */
#include "bosses/kinds/zuvoveze/Zuvoveze.h"

#include "bosses/kinds/zuvoveze/ZuvovezeBehaviour.h"
#include "effects/GhostTrailGenerator.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/MovingAttacks.h"
#include "enemies/attacks/ProjectileAttacks.h"

DESCRIBE(Zuvoveze, FIELDS(IsZuvovezeRedux))

Zuvoveze::Zuvoveze() {
  hitFlash = HitFlash::None;  // TakeHit shows it earlier, for guarded hits too
  blinkSeconds = 0.07f;
  freezeSeconds = 3;
}

void Zuvoveze::OnAwake() {
  BossBody::OnAwake();
  Behaviour = Get<ZuvovezeBehaviour>();
  GhostTrail = Host().GetBelow<GhostTrailGenerator>();
}

void Zuvoveze::TakeHit(const Hit& hit) {
  // Ignored hits leave here, before the blink.
  if (Ignores(hit)) return;
  DamageFlash();
  BossBody::TakeHit(hit);
}

// The brain answers only while it is in its guard state.
void Zuvoveze::Guarded(const Hit&) { Behaviour->OnGuardHit(); }

// ---- her sword

DESCRIBE(ZuvovezeMeleeAttack)

// In this order, so that a parry of the first strike closes the window again.
void ZuvovezeMeleeAttack::StartSlash() {
  damageOnEnterArea = true;
  CurrentWeaponAttack();
}

// ---- her strength

DESCRIBE(ZuvovezeBalanceImporter, FIELDS(Zuvoveze, ShockWaveAttack, InstaLightningAttack, MeleeLightAttack,
                                         MeleeHeavyAttack, SlashDash, DiagonalSlashDash, ProjectileAttack))

void ZuvovezeBalanceImporter::SetLifeStat() {
  // A base of 1000 becomes 1500 in her Redux form and stays 1000 otherwise.
  constexpr float kReduxFactor = 1.5f;
  const float life = Number(LIFE_BASE_STAT) * (Zuvoveze->IsZuvovezeRedux ? kReduxFactor : 1);
  bossEnemy->Stats.Life.Build(life, bossEnemy->Stats.LifeUpgrade, life);
  // Set after Build, so that she starts with full life.
  bossEnemy->Stats.Life.SetCurrent(life);
}

void ZuvovezeBalanceImporter::ApplyLoadedStats() {
  if (ShockWaveAttack) ShockWaveAttack->SpawnedAreaAttackDamage = GetHeavyAttackDamage();
  if (InstaLightningAttack) InstaLightningAttack->SpawnedAreaAttackDamage = GetMediumAttackDamage();
  if (MeleeLightAttack) MeleeLightAttack->SetDamage(GetMediumAttackDamage());
  if (MeleeHeavyAttack) MeleeHeavyAttack->SetDamage(GetHeavyAttackDamage());
  if (SlashDash) SlashDash->SetDamage(GetHeavyAttackDamage());
  if (ProjectileAttack) ProjectileAttack->SetProjectileWeaponDamage(GetLightAttackDamage());
  if (DiagonalSlashDash) DiagonalSlashDash->SetDamage(GetCriticalAttackDamage());
  // Covers every attack below the host, including those without a field here.
  for (auto* attack : Host().GetAllBelow<EnemyAttack>()) {
    attack->ContactDamageAmount = float(GetContactDamage());  // in case it has not started yet
    attack->SetContactDamage(float(GetContactDamage()));
  }
}
