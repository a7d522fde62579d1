/*
 * Gives Dazezo his body, animation events, sounds and damage numbers. The body sorts out each hit,
 * while the animator passes what his clips report on to DazezoBehaviour, which owns the attacks.
 * The audio part holds one long sound that is queued by name and started later. The importer
 * copies loaded strength values into the attack components.
 */
#include "bosses/kinds/dazezo/Dazezo.h"

#include "bosses/framework/BossFightManager.h"
#include "bosses/kinds/dazezo/DazezoBehaviour.h"
#include "effects/GhostTrailGenerator.h"
#include "effects/MasterShaderEffects.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/MovingAttacks.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "engine/scene/Scene.h"
#include "screen/ScreenFreezeManager.h"

DESCRIBE(Dazezo, FIELDS(lookLeftOnStart) CALLS(DarozaduSummonSlowmo))
DESCRIBE(DazezoHurtBehaviour)

Dazezo::Dazezo() {
  blinkSeconds = 0.07f;
  freezeTimeScale = 0.05f;
  freezeSeconds = 4;
}

void Dazezo::OnAwake() {
  BossBody::OnAwake();
  // DazezoBehaviour::SetGhostTrail uses this without a check, so he needs a GhostTrailGenerator
  // below him.
  GhostTrail = Host().GetBelow<GhostTrailGenerator>();
}

void Dazezo::OnStart() {
  BossBody::OnStart();
  SetOrientation(lookLeftOnStart ? EntityOrientation::Left : EntityOrientation::Right);
}

// He blinks at every hit, and one that he guards stops the game as briefly as one that hurts.
void Dazezo::TakeHit(const Hit& hit) {
  if (Ignores(hit)) return;
  DamageFlash();
  // GuardHit is tried just for a hit that counts as guarded. If it returns false, the hit goes on
  // to the normal handling and can still hurt.
  IsHitGuarded(hit) && GuardHit(hit) ? SleepTimeByHit(hit) : BossBody::TakeHit(hit);
}

void Dazezo::DamageFlash() { ShowBlink(); }
void Dazezo::CounterFlash() { DamageEffect->DamageEffectBlink(0, 0.15f); }

void Dazezo::DarozaduSummonSlowmo() { ScreenFreezeManager::SlowTime(0.1f, 1, slowTimeCurve); }

// ---- his animation

DESCRIBE(DazezoAnimatorInyector,
         CALLS(AnimationEvent_LightAttack, AnimationEvent_HeavyAttack, AnimationEvent_SpinAttackStarts,
               AnimationEvent_SpinAttackEnds, AnimationEvent_OpenToAttacks, AnimationEvent_CloseAttackWindow,
               AnimationEvent_AttackDisplacement, AnimationEvent_SpinAttackDisplacement, AnimationEvent_TauntImpact,
               SummonLightning))

DazezoBehaviour& DazezoAnimatorInyector::Brain() const { return BehaviourAs<DazezoBehaviour>(); }

void DazezoAnimatorInyector::SpinAttack() {
  engine::Note("AnimIn: SPIN ATK");
  Set("SPIN_ATTACK", true);
}

void DazezoAnimatorInyector::AnimationEvent_LightAttack() { Brain().lightAttack->CurrentWeaponAttack(); }
void DazezoAnimatorInyector::AnimationEvent_HeavyAttack() { Brain().heavyAttack->CurrentWeaponAttack(); }

// In this order, so that a parry of the first strike switches the spin off again.
void DazezoAnimatorInyector::AnimationEvent_SpinAttackStarts() {
  Brain().singleSpinAttack->SetDealsDamage(true);
  Brain().singleSpinAttack->CurrentWeaponAttack();
}

// OnInterrupted switches the damage off as well, for a spin whose clip does not get this far.
void DazezoAnimatorInyector::AnimationEvent_SpinAttackEnds() { Brain().singleSpinAttack->SetDealsDamage(false); }
// From here until AnimationEvent_CloseAttackWindow a hit can make him flinch; outside such a
// window DazezoBehaviour::Damage returns at once.
void DazezoAnimatorInyector::AnimationEvent_OpenToAttacks() { Brain().SetRecovering(true); }

void DazezoAnimatorInyector::AnimationEvent_CloseAttackWindow() {
  engine::Note("CLOSING ATTACK WINDOW");
  Brain().SetRecovering(false);
}

// The arguments are seconds, units and the ghost trail: 2 units forward in 0.4 s here, 10 units in
// 1.5 s for the spin. Passing false also switches off a trail that is already on. Either way is
// shortened if a wall is near.
void DazezoAnimatorInyector::AnimationEvent_AttackDisplacement() { Brain().AttackDisplacement(0.4f, 2, true); }
void DazezoAnimatorInyector::AnimationEvent_SpinAttackDisplacement() { Brain().AttackDisplacement(1.5f, 10, false); }
void DazezoAnimatorInyector::AnimationEvent_TauntImpact() { Brain().CounterImpactShockwave(); }

// ---- his sounds

static constexpr EntitySound kDazezoSounds[] = {
    {"PlayGroundHit_AUDIO", "DazezoGroundHit", EntitySound::Damage},
    {"PlayLightAttack_AUDIO", "DazezoNormalAttack", EntitySound::Damage},
    {"PlayHeavyAttackSmash_AUDIO", "DazezoThunderAttack", EntitySound::Attack},
    {"PlayFootStep_AUDIO", "DazezoRun", EntitySound::Motion},
    {"PlayCallSister_AUDIO", "DazezoDarozaduCall", EntitySound::Attack}};
DESCRIBE(DazezoAudio, CALLS(PlayQueuedEvent, SetEndParam, StopSlideAttack_AUDIO, StopSpinLoop_AUDIO,
                            StopSpinProjectile_AUDIO, StopAll, PlayDeath_AUDIO) DescribeSounds<kDazezoSounds>(info);)

void DazezoAudio::PlayQueuedEvent() {
  // An empty key means that no attack has queued a sound yet. The key is not cleared after
  // playing, so a second call stops the sound and starts the same one again.
  if (queuedEventKey.empty()) return;
  StopAll();
  PlayEvent(queuedEvent, queuedEventKey);
}

void DazezoAudio::PlayDeath_AUDIO() {
  // The long sound has to be stopped by hand, as the death sound is a separate one-shot that does
  // not replace it.
  StopAll();
  PlayOneShotEvent("DazezoDeath", FxSoundCategory::Damage);
}

void DazezoAudio::ChangeDazezoMusic() {
  // Without a BossFightAudio in the scene the music is left as it is.
  if (auto* music = engine::Scene::FindAny<BossFightAudio>()) music->SetBossTrackParam("Mixdown", 1);
}

// ---- his strength

DESCRIBE(DazezoBalanceImporter, FIELDS(MeleeLightAttack, MeleeHeavyAttack, MeleeSingleSpinAttack, SpinDashAttack,
                                       LightningAttack, LightningInstaAttack))

void DazezoBalanceImporter::ApplyLoadedStats() {
  // Attack names and strength names do not match one to one: the heavy blow gets the critical
  // value, while the single spin and both kinds of lightning get the heavy one. References that
  // are not set are skipped.
  if (MeleeLightAttack) MeleeLightAttack->SetDamage(GetLightAttackDamage());
  if (LightningAttack) LightningAttack->SpawnedAreaAttackDamage = GetHeavyAttackDamage();
  if (MeleeHeavyAttack) MeleeHeavyAttack->SetDamage(GetCriticalAttackDamage());
  if (SpinDashAttack) SpinDashAttack->SetDamage(GetMediumAttackDamage());
  if (MeleeSingleSpinAttack) MeleeSingleSpinAttack->SetDamage(GetHeavyAttackDamage());
  if (LightningInstaAttack) LightningInstaAttack->SpawnedAreaAttackDamage = GetHeavyAttackDamage();
  // The arcs have no authored field, so their component is looked up below this object. They hit
  // as hard as the light blow.
  if (auto* arcs = Host().GetBelow<BossStraightProjectileAttack>())
    arcs->SetProjectileWeaponDamage(GetLightAttackDamage());
}
