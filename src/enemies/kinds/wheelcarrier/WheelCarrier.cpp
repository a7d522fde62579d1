/*
 * Each tick chooses between standing idle, chasing and attacking by the distance to the target,
 * and the attack itself is only a call to the animator. The animator's attack state reports back
 * through WheelCarrierAttackBehaviour, which keeps AttackLapse at 0 while he swings. GotParry
 * suspends all these decisions from a parry or an execution until Alive clears it.
 */
#include "enemies/kinds/wheelcarrier/WheelCarrier.h"

#include <cmath>

#include "enemies/framework/EntityMotionChecker.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/scene/Time.h"

DESCRIBE(WheelCarrier)
DESCRIBE(WheelCarrierBehaviour, FIELDS(ActivationDistance, AttackCoolDown, MinAttackDistance) CALLS(ResetCoolDown))
DESCRIBE(WheelCarrierAttack)
DESCRIBE(WheelCarrierAnimatorInyector, CALLS(PlayDeathAnimation))
DESCRIBE(WheelCarrierAttackBehaviour)

WheelCarrier::WheelCarrier() {
  using enum HitStep;
  hitSteps = {Execution, Hurt, Death, EndParry, Blink, Sleep};
  gravityScaleOnceLanded = 1;
}

void WheelCarrier::Die() {
  WalkingEnemy::Die();
  Sound("PlayDeath");
}

// ---- his decisions

void WheelCarrierBehaviour::Tick() {
  if (IsDead() || GotParry || !HasTarget()) return;
  const float distance = DistanceToTarget();
  // A player out of sight idles him even within reach. With ActivationDistance left at its default
  // of 0 he would idle at any distance.
  if (distance >= ActivationDistance || !TargetCanBeVisible()) return Idle();
  if (distance > MinAttackDistance) return Chase(Entity->Target->Position());
  Attack();
}

void WheelCarrierBehaviour::Chase(glm::vec3 position) {
  constexpr float kBelowHim = 0.3f;  // units; nearer he would pass him and turn round, again and again
  // This comes before LookAtTarget, so he does not turn round in the middle of a swing.
  if (IsAttacking() || IsHurt() || std::abs(position.x - Position().x) < kBelowHim) return StopMovement();
  LookAtTarget(position);  // also at an edge, or he would stare into the depth while the player is behind him
  // Without canWalk he still turns to the player, and still swings once the player is within
  // MinAttackDistance.
  if (!canWalk || !Entity->MotionChecker->HitsFloor) return StopMovement();
  Walk();
}

void WheelCarrierBehaviour::Attack() {
  StopMovement();
  AttackLapse += engine::Time::delta;
  // Time out of reach neither adds to the lapse nor clears it. With a cool-down of 2, 1.5 s in
  // reach, a spell outside and another 0.5 s in reach start a swing.
  if (AttackLapse < AttackCoolDown) return;
  // Tick does not ask whether he is attacking, so without this the next tick would trigger the
  // swing again.
  ResetCoolDown();
  Entity->AnimatorInyector->Attack();
}

void WheelCarrierBehaviour::Parry() {
  GotParry = true;
  Entity->AnimatorInyector->ParryReaction();
}

void WheelCarrierBehaviour::Execution() {
  EnemyBehaviour::Execution();
  GotParry = true;
  StopMovement();
  Entity->OfferExecution();
}

void WheelCarrierBehaviour::Alive() {
  EnemyBehaviour::Alive();
  GotParry = false;
  Entity->ComeRoundAtHalfLife();
}

void WheelCarrierBehaviour::ReadSpawnerConfig(const SpawnBehaviourConfig& config) { canWalk = !config.dontWalk; }

void WheelCarrierAttackBehaviour::OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) {
  BehaviourAs<WheelCarrierBehaviour>(animator).ResetCoolDown();
}

void WheelCarrierAttackBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo& state) {
  GenericEnemyAttackBehaviour::OnStateExit(animator, state);
  Behaviour(animator).FaceTarget();
}

// ---- his sounds

static constexpr EntitySound kSounds[] = {{"PlayStepLeft", "VuzurarFootStepLeft", EntitySound::Motion},
                                          {"PlayStepRight", "VuzurarFootStepRight", EntitySound::Motion},
                                          {"PlayAttack", "VuzurarAttack", EntitySound::Held},
                                          {"StopAttack", "VuzurarAttack", EntitySound::Stopped},
                                          {"SetAttackMoveParam", "VuzurarAttack", EntitySound::Moves},
                                          {"PlayDeath", "VuzurarDeath", EntitySound::Death}};
DESCRIBE(WheelCarrierAudio, DescribeSounds<kSounds>(info);)
