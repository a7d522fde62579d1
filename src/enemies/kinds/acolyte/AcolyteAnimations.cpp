/*
 * Connects his animation graph with his body, in both directions. The driver sets the graph's
 * parameters; clip events open the strike window, start and stop the attack step and play sounds;
 * state behaviours reset flags on entering and leaving. A swing relies on this order: entering
 * "Attack" allows a rebound again, the first tenth of the state allows a strike again, the clip
 * then opens the window, and leaving the state closes it.
 */
#include "enemies/kinds/acolyte/AcolyteAnimations.h"

#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/framework/EnemySensors.h"
#include "enemies/kinds/acolyte/Acolyte.h"
#include "entities/combat/DamageArea.h"
#include "entities/motion/MotionLerper.h"
#include "player/Zerizazu.h"

using engine::Animator;
using engine::StateInfo;

// ---- the driver

DESCRIBE(AcolyteAnimatorInyector, CALLS(Chase, StopChasing))
DESCRIBE(AcolyteMoveAnimations, CALLS(PlayStopRunning, PlayLanding))

void AcolyteAnimatorInyector::Chase(engine::Object*) {
  _chasing = true;
  SetChasing();
}

void AcolyteAnimatorInyector::StopChasing() {
  Set(Chasing, false);
  if (std::exchange(_chasing, false)) Play("Stop Running");
}

void AcolyteAnimatorInyector::Dead() {
  // Set ahead of Death(), so that the graph already has it when it reacts to the death.
  Set("ON_LEDGE", OwnerEntity->Status.IsOnCliffLede);
  Death();
}

// ---- clip events

DESCRIBE(AcolyteAttackAnimations,
         FIELDS(attackDisplacement, ReboundAttack)
             CALLS(EnableAttackFlag, DisableAttackFlag, AttackDisplacement, StopAttackDisplacement,
                   GetCurrentPlayerPosition, PlayChargeAttack, PlayReleaseChargeAttack, PlayOverhrow,
                   PlayDeathOnCliffLede, PlayDeath, PlayVaporizationDeath))

void AcolyteAttackAnimations::Wake() { _acolyte = Host().GetAbove<Acolyte>(engine::Search::All); }

void AcolyteAttackAnimations::SetAttackWindow(bool open) {
  // Both flags get the same value. AcolyteAttack reads IsAttackWindowOpen, and Rebound reads
  // IsAttacking.
  _acolyte->IsAttacking = static_cast<AcolyteBehaviour&>(*_acolyte->EnemyBehaviour).IsAttackWindowOpen = open;
}

void AcolyteAttackAnimations::CurrentWeaponAttack(DamageType damageType) {
  if (_acolyte->EnemyAttack) _acolyte->EnemyAttack->CurrentWeaponAttack(damageType);
}

void AcolyteAttackAnimations::AttackDisplacement() {
  MotionLerper& step = *_acolyte->MotionLerper;
  // A step under way is not started afresh, and after a rebound he must not lunge forward again in
  // the same swing.
  if (ReboundAttack || step.IsLerping()) return;
  step.StartLerping(_acolyte->Host().Right() * attackDisplacement * SignOf(_acolyte->Status.Orientation));
}

void AcolyteAttackAnimations::StopAttackDisplacement() { _acolyte->MakeKinematic(); }

// True only if the player is blocked at the side, faces the opposite way to him, and has the
// centre of his damage area inside the weapon's bounds.
bool AcolyteAttackAnimations::PinsPlayer() const {
  const Zerizazu* player = Core::Logic->Zerizazu;
  return player && player->HasFlag("SIDE_BLOCKED") && player->Status.Orientation != _acolyte->Status.Orientation &&
         _acolyte->AttackArea->WeaponCollider->WorldBounds().Contains(glm::vec2(player->EntityDamageArea->Center()));
}

void AcolyteAttackAnimations::Rebound() {
  if (ReboundAttack || !_acolyte->IsAttacking || !PinsPlayer()) return;
  MotionLerper& step = *_acolyte->MotionLerper;
  // The forward step may still be running, so it ends before the one backwards begins.
  step.StopLerping();
  // The minus sign sends him against his facing, along the floor's slope rather than level.
  step.StartLerping(-_acolyte->FloorTangent() * SignOf(_acolyte->Status.Orientation));
  ReboundAttack = true;
}

void AcolyteAttackAnimations::SoundIfVisible(std::string_view operation) {
  if (_acolyte->IsVisible()) _acolyte->Sound(operation);
}

// ---- states

DESCRIBE(AcolyteIdleBehaviour)
DESCRIBE(AcolyteRunningBehaviour)
DESCRIBE(AcolyteStopRunningBehaviour)
DESCRIBE(AcolyteAttackBehaviour)
DESCRIBE(AcolyteHurtBehaviour)
DESCRIBE(AcolyteOverthrowBehaviour)
DESCRIBE(GetUpStateBehaviour)
DESCRIBE(AcolyteDeathBehaviour)
DESCRIBE(AcolyteDeathEdgeBehaviour)

// In normalised time.
static constexpr float kSwingBeginsUntil = 0.1f, kDeathEndsAt = 0.95f;

void AcolyteAttackBehaviour::OnStateEnter(Animator& animator, const StateInfo&) {
  animator.speed = std::min(animator.speed, 1.f);
  // The events may sit on another object than the animator, hence the null test.
  if (auto* events = animator.Get<AcolyteAttackAnimations>()) events->ReboundAttack = false;
}

void AcolyteAttackBehaviour::OnStateUpdate(Animator& animator, const StateInfo& state) {
  Enemy& body = Body(animator);
  // Cleared at 0.05, for example, but left alone from 0.1 on. The clip's window must open after
  // that point: in an earlier one, a strike would be forgotten by the next frame and could land
  // twice.
  if (state.time < kSwingBeginsUntil) static_cast<AcolyteAttack&>(*body.EnemyAttack).TriggerAttack = false;
  // Set again on each update, so it holds for the whole state, even after DisableAttackFlag; only
  // IsAttackWindowOpen follows the clip's window.
  body.IsAttacking = true;
}

// A swing cut short may never reach the clip event that closes the window, so leaving the state
// closes it and ends the step.
void AcolyteAttackBehaviour::OnStateExit(Animator& animator, const StateInfo&) {
  BodyAs<Acolyte>(animator).MakeKinematic();
  BehaviourAs<AcolyteBehaviour>(animator).IsAttackWindowOpen = false;
  Body(animator).IsAttacking = false;
}

void AcolyteHurtBehaviour::OnStateEnter(Animator& animator, const StateInfo& state) {
  EnemyHurtBehaviour::OnStateEnter(animator, state);
  auto& body = BodyAs<Acolyte>(animator);
  if (!body.EnemyFloorChecker->IsSideBlocked) body.RecoilFromLastHit();
}

void AcolyteHurtBehaviour::OnStateUpdate(Animator& animator, const StateInfo&) {
  Body(animator).EntityAttack->IsWeaponBlowingUp = false;
}

void AcolyteOverthrowBehaviour::OnStateEnter(Animator& animator, const StateInfo& state) {
  EnemyHurtBehaviour::OnStateEnter(animator, state);
  auto& body = BodyAs<Acolyte>(animator);
  body.EnableEnemyLayer(false);
  // Dead with no floor under him, he skips the overthrow and its sound.
  if (body.Status.Dead && !body.EnemyFloorChecker->IsGrounded) return animator.Play("Death");
  body.Sound("PlayOverthrow");
}

void AcolyteOverthrowBehaviour::OnStateUpdate(Animator& animator, const StateInfo&) {
  // Catches a death on the ground, which OnStateEnter lets through, and one that comes while he is
  // lying there.
  if (Body(animator).Status.Dead) animator.Play("Death");
}

void GetUpStateBehaviour::OnStateExit(Animator& animator, const StateInfo& state) {
  EnemyHurtBehaviour::OnStateExit(animator, state);
  BodyAs<Acolyte>(animator).EnableEnemyLayer(true);
}

void AcolyteDeathBehaviour::OnStateUpdate(Animator& animator, const StateInfo& state) {
  // At 0.95 of the clip rather than its very end, his shadow goes first and then his whole object
  // tree from Root.
  if (state.time < kDeathEndsAt) return;
  BodyAs<Acolyte>(animator).RemoveShadow();
  Body(animator).Root->Destroy();
}

// Only for a template that has its clip events on the body's own object. Ours has them on "picture", and its clip plays
// the sound.
void AcolyteDeathEdgeBehaviour::OnStateEnter(Animator& animator, const StateInfo&) {
  if (Body(animator).Get<AcolyteAttackAnimations>()) Body(animator).Sound("PlayDeathOnCliffLede");
}

void AcolyteDeathEdgeBehaviour::OnStateUpdate(Animator& animator, const StateInfo& state) {
  // Speed 0 holds the pose; the state itself goes on.
  if (state.time >= kDeathEndsAt && Body(animator).Dead()) animator.speed = 0;
}
