/*
 * Gives the worm its parts around the brain: the head's immunity, a body link, the damages and the
 * sounds. A hit on the link travels through ownerWurm to the head, and the head's death event
 * comes back to switch off the link's weapon collider. The importer passes loaded damages to the
 * launchers and the touch areas, while the sound table ties operation names to keys.
 */
#include "bosses/kinds/durereveva/DurereVeva.h"

#include "bosses/kinds/durereveva/DurereVevaBehaviour.h"
#include "enemies/attacks/EnemyAttack.h"
#include "world/traps/SimpleDamageArea.h"

// ---- head and heart

DESCRIBE(DurereVeva, CALLS(DamageFlash))
DESCRIBE(DurereVevaHeart, FIELDS(ownerWurm))

bool DurereVeva::Ignores(const Hit& hit) const {
  // The cast is unchecked, so the head's brain must be a DurereVevaBehaviour.
  return BossBody::Ignores(hit) || static_cast<const DurereVevaBehaviour&>(*EnemyBehaviour).HasGrabbedZerizazu();
}

void DurereVeva::Die() {
  DamageFlash();
  BossBody::Die();
}

void DurereVevaHeart::OnAwake() {
  Enemy::OnAwake();
  attackArea = Host().GetBelow<AttackArea>();
  // Without an owner the link still blinks when hit, but passes nothing on and keeps its collider
  // enabled.
  if (ownerWurm) ownerWurm->OnDeath.Add(this, &DurereVevaHeart::OnWurmDeath);
}

void DurereVevaHeart::TakeHit(const Hit& hit) {
  // The base TakeHit is not called: the link only blinks, and the damage is left to the head. It
  // blinks even for a hit that the head then ignores.
  ShowBlink();
  if (ownerWurm) ownerWurm->Damage(hit);
}

void DurereVevaHeart::OnWurmDeath() { attackArea->WeaponCollider->SetEnabled(false); }

// ---- its damages

DESCRIBE(ZazazUravBalanceImporter, FIELDS(FallingProjectile, BoomerangProjectile, BouncingProjectile))

void ZazazUravBalanceImporter::ApplyLoadedStats() {
  const auto setDamage = [](const engine::Object* launcher, int damage) {
    // An unset launcher, or one without an IProjectileAttack, is passed over and keeps the damage
    // it had.
    if (auto* attack = launcher ? launcher->Get<IProjectileAttack>() : nullptr)
      attack->SetProjectileWeaponDamage(damage);
  };
  setDamage(FallingProjectile, GetHeavyAttackDamage());
  setDamage(BoomerangProjectile, GetLightAttackDamage());
  setDamage(BouncingProjectile, GetMediumAttackDamage());
  SetContactDamage();
}

void ZazazUravBalanceImporter::SetContactDamage() const {
  // The search starts at the parent because the other parts hang beside this object and not below
  // it.
  for (auto* area : Host().Parent()->GetAllBelow<SimpleDamageArea>()) area->SetDamage(float(GetContactDamage()));
}

// ---- its clips and sounds

DESCRIBE(DurereVevaAnimatorInyector, CALLS(PlayAttack, PlayGrowl, SetOpen))

static constexpr EntitySound kWormSounds[] = {
    {"PlayAlive_AUDIO", DurereVevaAudio::WurmAliveKey, EntitySound::Restarted},
    {"StopAlive_AUDIO", DurereVevaAudio::WurmAliveKey, EntitySound::Stopped},
    {"PlayFire_AUDIO", DurereVevaAudio::FireKey, EntitySound::Held},
    {.operation = "PlayDeath_AUDIO",
     .key = DurereVevaAudio::DeathEventKey,
     .use = EntitySound::Damage,
     .stops = DurereVevaAudio::WurmAliveKey},
    {"PlayBabyAppear_AUDIO", DurereVevaAudio::AppearKey, EntitySound::Motion},
    {"PlayCry_AUDIO", DurereVevaAudio::CryEventKey, EntitySound::Motion},
    {"PlayBabyGrab_AUDIO", DurereVevaAudio::GrabKey, EntitySound::Damage},
    {"PlayHit_AUDIO", DurereVevaAudio::WurmHitKey, EntitySound::Damage},
    {"PlayBite_AUDIO", DurereVevaAudio::WurmBiteKey, EntitySound::Damage},
    {"PlayScorpion1_AUDIO", DurereVevaAudio::Scorpion1Key, EntitySound::Damage},
    {"PlayScorpion2_AUDIO", DurereVevaAudio::Scorpion2Key, EntitySound::Damage},
    {"PlayScorpionHit_AUDIO", DurereVevaAudio::ScorpionHitKey, EntitySound::Damage},
    {"PlaySnakeLongMove_AUDIO", DurereVevaAudio::WurmLongMoveKey, EntitySound::Motion},
    {"PlaySnakeMove_AUDIO", DurereVevaAudio::WurmFastMoveKey, EntitySound::Motion},
    {"PlayPreAttack_AUDIO", DurereVevaAudio::WurmPreAttackKey, EntitySound::Attack},
    {"PlayAttack_AUDIO", DurereVevaAudio::WurmAttackKey, EntitySound::Attack}};
// The brain passes these operation names as strings to Entity->Sound, so an entry renamed in the
// table must be renamed there too.
DESCRIBE(DurereVevaAudio, DescribeSounds<kWormSounds>(info); CALLS(StopAll))

void DurereVevaAudio::StopAll() {
  // These two are the keys that the table enters as Restarted and Held.
  StopHeld(WurmAliveKey);
  StopHeld(FireKey);
}
