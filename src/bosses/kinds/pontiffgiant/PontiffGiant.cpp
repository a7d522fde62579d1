/*
 * Fits out the giant around his behaviour: it spreads the loaded damages over his spells and his
 * sword, keeps his three animators in step and passes the events of the mask's clips on. The
 * importer sets values on the attack objects themselves, so the spells need not know the damage
 * table. Nothing here decides when he attacks or opens.
 */
#include "bosses/kinds/pontiffgiant/PontiffGiant.h"

#include "bosses/kinds/pontiffgiant/PontiffGiantBehaviour.h"
#include "bosses/kinds/pontiffgiant/PontiffSword.h"
#include "engine/tween/Tween.h"

// Each row ties an event name to its sound and kind. The spell names are also used as plain
// strings when BeginCast plays a sound, so they must be renamed in both places.
static constexpr EntitySound kGiantSounds[] = {
    {"PlayDeath_AUDIO", PontiffGiantAudio::PontiffGiant_DEATH, EntitySound::Damage},
    {"PlayPurpleSpell_AUDIO", PontiffGiantAudio::PontiffGiant_PURPLE_SPELL, EntitySound::Attack},
    {"PlayGreenSpell_AUDIO", PontiffGiantAudio::PontiffGiant_GREEN_SPELL, EntitySound::Attack},
    {"PlayBlueSpell_AUDIO", PontiffGiantAudio::PontiffGiant_BLUE_SPELL, EntitySound::Attack},
    {"PlayOpenMask", PontiffGiantAudio::PontiffGiant_OPEN_MASK, EntitySound::Motion},
    {"PlayCloseMask", PontiffGiantAudio::PontiffGiant_CLOSE_MASK, EntitySound::Motion}};

DESCRIBE(PontiffGiant)
DESCRIBE(PontiffGiantBalanceImporter,
         FIELDS(Beam, LightningAttackInstant, ToxicProjectile, MagicBullets, MagicShockwave, MachinegunShooter,
                SwordMeleeAttack, PontiffSword, SwordHealthPercentage, SwordDamagePercentage))
DESCRIBE(PontiffGiantBossfightPoints,
         FIELDS(leftLimitTransform, rightLimitTransform, fightCenterTransform, magicPoints, beamPoints))
DESCRIBE(PontiffGiantAnimatorInyector,
         FIELDS(headAnimator, faceAnimator, bodyAnimator, introGradient, introBlendDuration))
DESCRIBE(PontiffGiantAnimationEvents,
         FIELDS(behaviour) CALLS(AnimationEvent_OnMaskOpened, AnimationEvent_OnMaskClosed, LaunchMaskOpenAttack))
DESCRIBE(PontiffGiantAudio, DescribeSounds<kGiantSounds>(info);)

void PontiffGiant::Guarded(const Hit& hit) {
  engine::Note("GUARDED HIT");
  SleepTimeByHit(hit);
}

// ---- his damages

void PontiffGiantBalanceImporter::ApplyLoadedStats() {
  BossDamageTable::ApplyLoadedStats();
  SetBeamDamage();
  SetLightningAttackInstantDamage();
  SetToxicProjectileDamage();
  SetMagicBulletsDamage();
  SetMagicShockwaveDamage();
  SetMachinegunShooterDamage();
  // In floats 0.19 of 1000 is 190; in doubles it would be cut to 189.
  SetEnemyLife(PontiffSword, int(SwordHealthPercentage * float(GetLifeBase())));
  // The cast cuts off the fraction: half of a light attack of 25 is 12.
  SetDirectAttackDamage(SwordMeleeAttack, int(SwordDamagePercentage * float(GetLightAttackDamage())));
}

void PontiffGiantBalanceImporter::SetEnemyLife(Enemy* enemy, int life) {
  // The sword is an authored reference that may be empty.
  if (!enemy) return;
  enemy->Stats.Life.Build(float(life), enemy->Stats.LifeUpgrade, float(life));
  // The current life is set as well, so the sword starts at its full new life.
  enemy->Stats.Life.SetCurrent(float(life));
}

// ---- his three animators

void PontiffGiantAnimatorInyector::Open(bool open) {
  // Head, face and body get the same flag in one go, or the parts would show different poses.
  for (engine::Animator* part : Parts()) part->Set("OPEN", open);
}

void PontiffGiantAnimatorInyector::IntroBlend() {
  // The share runs evenly from 0 to 1: with a duration of 2 seconds, the gradient is read at 0.5
  // after one second.
  engine::Tween::Value(
      this, [] { return 0.f; }, [this](float share) { Blend(share); }, 1.f, introBlendDuration,
      {.ease = engine::Ease::Linear});
}

void PontiffGiantAnimatorInyector::Blend(float share) {
  for (engine::Animator* part : Parts()) part->Need<engine::SpriteRenderer>().colour = introGradient.At(share);
}

void PontiffGiantAnimationEvents::AnimationEvent_OnMaskOpened() { behaviour->OnMaskOpened(); }
void PontiffGiantAnimationEvents::AnimationEvent_OnMaskClosed() { behaviour->OnMaskClosed(); }
void PontiffGiantAnimationEvents::LaunchMaskOpenAttack() { behaviour->LaunchMaskOpenAttack(); }
