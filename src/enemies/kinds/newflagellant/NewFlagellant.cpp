/*
 * Gives a flail-bearing walker his body, weapon, animator driver and sounds. React forwards a hit
 * to the behaviour and ends a parry. Clips call the driver, which passes strikes to the weapons,
 * and steps and dashes to the behaviour. The motion lerper is shared: while it runs, Ignores turns
 * hits away and no new push from an overlapping enemy starts.
 */
#include "enemies/kinds/newflagellant/NewFlagellant.h"

#include "core/util/GameplayUtils.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/EntityDisplacement.h"
#include "enemies/kinds/newflagellant/NewFlagellantBehaviour.h"
#include "engine/math/Random.h"
#include "entities/DeathFall.h"
#include "entities/motion/MotionLerper.h"
#include "entities/motion/PlatformCharacterController.h"

// ---- his body

DESCRIBE(NewFlagellant, FIELDS(Attack, FastAttack, overlapFilter, MAX_SPEED, MIN_SPEED)
                            CALLS(SetMovementSpeed, KillByTrap, CheckOverlappingEnemies))

NewFlagellant::NewFlagellant() {
  using enum HitStep;
  hitSteps = {Ignore, Hurt, Death, Execution, React, Blink, Sleep};
  blinkSeconds = 0.07f;
}

void NewFlagellant::OnAwake() {
  WalkingEnemy::OnAwake();
  EnemyAttack = Attack.Get();
  NewFlagellantBehaviour = Get<::NewFlagellantBehaviour>();
  EntityDisplacement = Get<::EntityDisplacement>();
  // Ignores and CheckOverlappingEnemies use it without a null test, so the body must have one.
  MotionLerper = Host().GetBelow<::MotionLerper>();
}

void NewFlagellant::OnStart() {
  WalkingEnemy::OnStart();
  // Both limits get their own draw, so bodies differ in pace and in the span between their slowest
  // and fastest.
  MAX_SPEED += engine::Random::Range(kSlower, kFaster);
  MIN_SPEED += engine::Random::Range(kSlower, kFaster);
  OnDeath.Add(this, &NewFlagellant::OnBodyDeath);
}

NewFlagellantAnimatorInyector& NewFlagellant::Driver() const {
  return static_cast<NewFlagellantAnimatorInyector&>(*AnimatorInyector);
}

void NewFlagellant::SetMovementSpeed(float newSpeed) { Controller->SetMaxWalkingSpeed(newSpeed); }

bool NewFlagellant::Ignores(const Hit&) const { return MotionLerper->IsLerping(); }

void NewFlagellant::React(const Hit&) {
  // Only a hit that ends a parry resets the recovery; exchange clears the flag in the same step,
  // so the next hit does not.
  if (std::exchange(NewFlagellantBehaviour->GotParry, false)) NewFlagellantBehaviour->ResetParryRecover();
  NewFlagellantBehaviour->Damage();
  Driver().IsParried(false);
}

// For a death without a hit. A stunned body is hidden, and its execution object shows the death.
void NewFlagellant::OnBodyDeath() {
  if (!IsStunt) Die();
}

void NewFlagellant::KillByTrap() {
  // ContactEnter and calls by name can both lead here, and a second one must not run the death
  // again.
  if (Status.Dead) return;
  Kill();
  EnemyBehaviour->Death();
}

void NewFlagellant::ContactEnter(engine::Collider& other) {
  // Only a body in the air dies on spikes; one that walks into them on the ground does not.
  if (!Controller->IsGrounded() && other.Host().tag == DeathFall::SPIKE_TRAP_TAG) KillByTrap();
}

void NewFlagellant::CheckOverlappingEnemies() {
  const int count = engine::Physics::Overlap(*DamageArea->DamageAreaCollider(), overlapFilter, contacts);
  // A started push ends the loop through IsLerping, so one neighbour decides it, the first enemy
  // in contacts.
  for (int i = 0; i < count && !MotionLerper->IsLerping(); ++i) {
    const Enemy* other = contacts[i]->Host().GetBelow<Enemy>();
    if (!other) continue;
    // Away from the other: with him at 5 and the other at 4 this is 1, a push to the right. Equal
    // positions give -1.
    const float away = other->Position().x < Position().x ? 1 : -1;
    MotionLerper->StartLerping({away, 0, 0});
    // The behaviour is told only when the push runs against the way he faces.
    if (away != SignOf(Status.Orientation)) NewFlagellantBehaviour->OnBouncedBackByOverlapping();
  }
}

// ---- his flail

DESCRIBE(NewFlagellantAttack)

Hit NewFlagellantAttack::WeaponHit() const {
  // Strength is read whenever a hit is built, so a change to it counts from the next blow on.
  return {.HitSoundId = HitSound,
          .AttackingEntity = &EntityOwner->Host(),
          .DamageAmount = EntityOwner->Stats.Strength.Final()};
}

// ---- his animator

DESCRIBE(NewFlagellantAnimatorInyector, CALLS(StopAttack, AnimationEvent_HeavyAttack, AnimationEvent_FastAttack,
                                              AnimationEvent_AttackDisplacement, TriggerDash))
DESCRIBE(NewFlagellantAttackBehaviour)

void NewFlagellantAnimatorInyector::Hurt() {
  if (OwnerEntity->Animator) OwnerEntity->Animator->Play("HURT", 0);
}

void NewFlagellantAnimatorInyector::Death() {
  IsParried(false);
  EnemyAnimatorInyector::Death();
}

void NewFlagellantAnimatorInyector::AnimationEvent_HeavyAttack() {
  BodyAs<NewFlagellant>().Attack->CurrentWeaponAttack();
}

void NewFlagellantAnimatorInyector::AnimationEvent_FastAttack() {
  BodyAs<NewFlagellant>().FastAttack->CurrentWeaponAttack();
}

void NewFlagellantAnimatorInyector::AnimationEvent_AttackDisplacement() {
  BehaviourAs<NewFlagellantBehaviour>().AttackDisplacement();
}

void NewFlagellantAnimatorInyector::TriggerDash() { BehaviourAs<NewFlagellantBehaviour>().Dash(); }

void NewFlagellantAttackBehaviour::OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) {
  // Set anew in each update, so the flag holds through the clip even if something else lowers it.
  Body(animator).IsAttacking = true;
}

void NewFlagellantAttackBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  // Cleared on leaving the state, also when another clip cuts the attack short.
  Body(animator).IsAttacking = false;
  BodyAs<NewFlagellant>(animator).Driver().AttackAnimationFinished();
}

// ---- his sounds

static constexpr EntitySound kSounds[] = {{"PlayFootStep", "FlagellantFootStep", EntitySound::Motion, true},
                                          {"PlayRunning", "FlagellantRunning", EntitySound::Motion, true},
                                          {"PlayLandingSound", "FlagellantLanding", EntitySound::Motion},
                                          {"PlayBasicAttack", "FlagellantBasicAttack", EntitySound::Attack},
                                          {"PlayAttack", "FlagellantAttack", EntitySound::Attack},
                                          {"PlayAttackHit", "FlagellantAttackHit", EntitySound::Attack},
                                          {"PlaySlashHit", "FlagellantAttackHit", EntitySound::Attack},
                                          {"PlaySelfLash", "FlagellantSelfLash", EntitySound::Catalog},
                                          {"PlayBloodDecal", "FlagellantBloodDecal", EntitySound::Catalog},
                                          {"PlayDeath", "FlagellantDeath", EntitySound::Catalog}};
// PlayAttackHit and PlaySlashHit differ in name alone: both use the key FlagellantAttackHit.
DESCRIBE(NewFlagellantAudio, DescribeSounds<kSounds>(info);)
