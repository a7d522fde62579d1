/*
 * Links the animator of this enemy to his body. The driver turns the behaviour's choices into
 * parameters and clips. Events in the clips come back to move him, strike and play sounds, while
 * the state classes set flags such as IsAttacking and IsFalling, which the behaviour reads. After
 * a fatal hit the states pass him on from hurt to overthrow to death, where his root object is
 * destroyed.
 */
#include "enemies/kinds/flagellant/FlagellantAnimations.h"

#include <cmath>

#include "core/util/GameplayUtils.h"
#include "enemies/kinds/flagellant/Flagellant.h"
#include "entities/motion/MotionLerper.h"

using engine::Animator;
using engine::StateInfo;

// ---- the driver

DESCRIBE(FlagellantAnimatorInyector, CALLS(Stunt, Fall))
DESCRIBE(FlagellantMoveAnimations, CALLS(PlayLanding))

void FlagellantAnimatorInyector::Chase(bool isGrounded) {
  SetChasing();
  Grounded(isGrounded);
}

void FlagellantAnimatorInyector::Hurt() {
  // Both flags are cleared, since he may have been walking or running when he was hit.
  Set(Chasing, false);
  Set(WalkParam, false);
}

// ---- clip events

DESCRIBE(FlagellantAttackAnimations, FIELDS(TimeTakenDuringLerp) CALLS(MoveFlagellant, PlayBasicAttack, PlaySelfLash,
                                                                       PlayVaporizationDeath, PlaySlashHit, PlayDeath))

void FlagellantAttackAnimations::Wake() { _flagellant = Host().GetAbove<Flagellant>(engine::Search::All); }

void FlagellantAttackAnimations::MoveFlagellant(float distance) {
  Flagellant& body = *_flagellant;
  if (!body.EnemyAttack || body.Status.IsOnCliffLede || body.EnemyBehaviour->TrapDetected) return;
  MotionLerper& step = *body.MotionLerper;
  // The clip gives a distance along his facing, and the sign turns it into a direction: 0.5
  // becomes -0.5 when the sign is -1.
  step.distanceToMove = distance * SignOf(body.Status.Orientation);
  step.TimeTakenDuringLerp = TimeTakenDuringLerp;
  // A step that is still running isn't started again, though its distance and time have just been
  // overwritten.
  if (!step.IsLerping()) step.StartLerping(body.FloorTangent());
}

void FlagellantAttackAnimations::CurrentWeaponAttack(DamageType damageType) {
  if (_flagellant->EnemyAttack) _flagellant->EnemyAttack->CurrentWeaponAttack(damageType);
}

void FlagellantAttackAnimations::WeaponBlowUp(float weaponBlowUp) {
  // The event carries a number that serves as a switch: above zero turns the flag on, zero turns
  // it off.
  if (_flagellant->EnemyAttack) _flagellant->EnemyAttack->IsWeaponBlowingUp = weaponBlowUp > 0;
}

// This sound and the death sound are played off camera too, unlike those that go through
// SoundOnCamera.
void FlagellantAttackAnimations::PlaySlashHit() { _flagellant->Sound("PlayAttackHit"); }
void FlagellantAttackAnimations::PlayDeath() { _flagellant->Sound("PlayDeath"); }

void FlagellantAttackAnimations::SoundOnCamera(std::string_view operation) {
  if (_flagellant->Status.IsVisibleOnCamera) _flagellant->Sound(operation);
}

// ---- states

DESCRIBE(FlagellantAttackBehaviour)
DESCRIBE(FlagellantAttackSubStateBehaviour)
DESCRIBE(FlagellantFallingSubStateBehaviour)
DESCRIBE(FlagellantHurtBehaviour)
DESCRIBE(FlagellantOverthrowBehaviour)
DESCRIBE(FlagellantDeathBehaviour)

// In normalised time.
static constexpr float kAimsUntil = 0.1f, kShadowGoesAt = 0.5f, kClipEndsAt = 0.95f;

void FlagellantAttackBehaviour::OnStateUpdate(Animator& animator, const StateInfo& state) {
  Enemy& body = Body(animator);
  // The time goes on counting over repeated clips, so its fraction is taken: at 2.05 he still
  // aims, at 2.3 he no longer turns. A target at exactly his own x makes him face left.
  if (std::fmod(state.time, 1.f) < kAimsUntil && body.Target) {
    const bool right = body.Target->Position().x > body.Position().x;
    body.SetOrientation(right ? EntityOrientation::Right : EntityOrientation::Left);
  }
  body.IsAttacking = true;
}

void FlagellantAttackSubStateBehaviour::OnStateExit(Animator& animator, const StateInfo&) {
  // An attack that is broken off may never reach the event that clears the flag.
  Body(animator).EntityAttack->IsWeaponBlowingUp = false;
}

void FlagellantHurtBehaviour::OnStateEnter(Animator& animator, const StateInfo& state) {
  EnemyHurtBehaviour::OnStateEnter(animator, state);
  // There is no return here, so a dead body still recoils from the last hit before it goes over.
  if (Body(animator).Status.Dead) animator.Play("Overthrow");
  BodyAs<Flagellant>(animator).RecoilFromLastHit();
}

void FlagellantOverthrowBehaviour::OnStateEnter(Animator& animator, const StateInfo& state) {
  EnemyHurtBehaviour::OnStateEnter(animator, state);
  // The return keeps a dead body from playing the overthrow sound on its way to "Death".
  if (Body(animator).Status.Dead) return animator.Play("Death");
  Body(animator).Sound("PlayOverThrow");
}

void FlagellantOverthrowBehaviour::OnStateUpdate(Animator& animator, const StateInfo& state) {
  // Stops the animator just before the clip ends, so that a dead body keeps lying in that pose.
  if (state.time >= kClipEndsAt && Body(animator).Dead()) animator.speed = 0;
}

void FlagellantOverthrowBehaviour::OnStateExit(Animator& animator, const StateInfo& state) {
  BodyAs<Flagellant>(animator).MakeKinematic();
  EnemyHurtBehaviour::OnStateExit(animator, state);
}

void FlagellantDeathBehaviour::OnStateUpdate(Animator& animator, const StateInfo& state) {
  // Runs in every frame from the middle of the clip on, so RemoveShadow has to bear repeated
  // calls.
  if (state.time >= kShadowGoesAt) BodyAs<Flagellant>(animator).RemoveShadow();
  // Comes last, because the body is still needed for the shadow. One long frame may pass both
  // marks, and then both steps happen in the same update.
  if (state.time >= kClipEndsAt) Body(animator).Root->Destroy();
}
