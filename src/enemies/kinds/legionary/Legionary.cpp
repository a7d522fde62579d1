/*
 * Runs a foot soldier's body, clips, sounds and damage figures. A hit counts only while
 * CanTakeDamage is set, and the body, the animation events and the behaviour all write that flag.
 * OnAwake finds the components the other methods use and leaves the behaviour switched off until
 * the player spawns.
 */
#include "enemies/kinds/legionary/Legionary.h"

#include "core/util/GameplayUtils.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/kinds/legionary/LegionaryBehaviour.h"
#include "entities/motion/MotionLerper.h"

DESCRIBE(Legionary, FIELDS(LightAttack, SpinAttack, LightningSummonAttack))

void Legionary::OnAwake() {
  WalkingEnemy::OnAwake();
  Behaviour = Get<LegionaryBehaviour>();
  AnimatorInjector = Host().GetBelow<LegionaryAnimator>();
  MotionLerper = Host().GetBelow<::MotionLerper>();
  Behaviour->SetEnabled(false);
  SpinAttack->OnAttackGuarded.Add(this, &Legionary::OnAttackGuarded);
}

void Legionary::OnPlayerSpawn(Zerizazu&) { Behaviour->SetEnabled(true); }

void Legionary::Slide(float distance, float seconds) {
  // A slide still running is stopped first, so that the new distance and time do not mix with it.
  MotionLerper->StopLerping();
  MotionLerper->distanceToMove = distance;
  MotionLerper->TimeTakenDuringLerp = seconds;
  MotionLerper->StartLerping(Host().Right() * SignOf(Status.Orientation));
}

void Legionary::Parry() {
  WalkingEnemy::Parry();
  IsGuarding = false;
  // Opens him whatever his clip last set; TakeHit closes him again when it uses up GotParry.
  CanTakeDamage = true;
}

void Legionary::TakeHit(const Hit& hit) {
  // Blocks runs first, so his guard is consulted even while he cannot be wounded.
  if (Blocks(hit) || !CanTakeDamage) return;
  SleepTimeByHit(hit);
  React(hit);
  TakeWound(hit);
  ShowFlash();
  // Clearing GotParry also frees the attack state, which stands still as long as it is set.
  if (std::exchange(Behaviour->GotParry, false)) CanTakeDamage = false;  // a parry earns one hit
  FallsDead();
}

// ---- his animation

DESCRIBE(LegionaryAnimator,
         CALLS(AnimationEvent_LightAttackStarts, AnimationEvent_LightAttackEnds, AnimationEvent_SpinAttackStarts,
               AnimationEvent_SpinAttackEnds, AnimationEvent_HeavyAttack, AnimationEvent_TauntImpact,
               AnimationEvent_AttackDisplacement, AnimationEvent_SpinAttackDisplacement, AnimationEvent_StopLerping,
               AnimationEvent_OpenToAttacks, AnimationEvent_CloseAttackWindow, AnimationEvent_DisableEntity))

void LegionaryAnimator::Walk(bool on) {
  Set("WALK", on);
  // Turning one gait on clears the other; turning it off leaves the other alone.
  if (on) Set("RUN", false);
}

void LegionaryAnimator::Run(bool on) {
  Set("RUN", on);
  if (on) Set("WALK", false);
}

// While Hurt plays, a further hit plays the clip directly instead of setting the flag.
void LegionaryAnimator::Hurt() { OwnerEntity->Animator->IsName("Hurt") ? PlayDamageAnim() : Set("HURT", true); }

void LegionaryAnimator::Death() {
  Walk(false);
  Run(false);
  MaceAnimatorInyector::Death();
}

void LegionaryAnimator::AnimationEvent_TauntImpact() { Body().Behaviour->LightningSummonAttack(); }
void LegionaryAnimator::AnimationEvent_StopLerping() { Body().MotionLerper->StopLerping(); }

// ---- his sounds

static constexpr EntitySound kSounds[] = {
    {"PlayWalk_AUDIO", "LegionarioRun", EntitySound::Damage},
    {"PlayLightAttack_AUDIO", "LegionarioNormalAttack", EntitySound::Attack},
    {"PlaySlideAttack_AUDIO", "LegionarioSlideAttack", EntitySound::Restarted},
    {"StopSlideAttack_AUDIO", "LegionarioSlideAttack", EntitySound::Stopped},
    {.operation = "SetAttackParam", .key = "LegionarioSlideAttack", .use = EntitySound::Moves, .parameter = "End"},
    {"PlayDeath_AUDIO", "LegionarioDeath", EntitySound::Damage},
    {"PlayGroundHit_AUDIO", "LegionarioGroundHit", EntitySound::Motion}};
DESCRIBE(LegionaryAudio, DescribeSounds<kSounds>(info);)

// ---- his strength

DESCRIBE(LegionaryBalanceImporter, FIELDS(LightningSummonAttack, MeleeSingleSpinAttack, MeleeHeavyAttack))

void LegionaryBalanceImporter::ApplyLoadedStats() {
  // The names do not match one to one: lightning takes the heavy figure, the spin the light one
  // and the heavy blow the medium one. An unset reference is skipped.
  if (LightningSummonAttack) LightningSummonAttack->SpawnedAreaAttackDamage = GetHeavyAttackDamage();
  if (MeleeSingleSpinAttack) MeleeSingleSpinAttack->SetDamage(GetLightAttackDamage());
  if (MeleeHeavyAttack) MeleeHeavyAttack->SetDamage(GetMediumAttackDamage());
}
