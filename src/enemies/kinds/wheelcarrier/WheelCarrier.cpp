#include "enemies/kinds/wheelcarrier/WheelCarrier.h"

#include "enemies/framework/EntityDisplacement.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/scene/Time.h"

DESCRIBE(WheelCarrier)
DESCRIBE(WheelCarrierBehaviour)
DESCRIBE(WheelCarrierAttack)
DESCRIBE(WheelCarrierWeapon)
DESCRIBE(WheelCarrierAnimatorInyector)
DESCRIBE(WheelCarrierAttackBehaviour)

WheelCarrier::WheelCarrier() {
  using enum HitStep;
  hitSteps = {Execution, Hurt, Death, React, Blink, Sleep};
  gravityScaleOnceLanded = 1;
}

void WheelCarrier::React(const Hit&) { EnemyBehaviour->GotParry = false; }

// ---- his mind

void WheelCarrierBehaviour::Tick() {
  if (Entity->Animator) Entity->Animator->Set("IS_PARRIED", GotParry);
  if (!IsDead() && !GotParry && Entity->Target) Decide();
}

void WheelCarrierBehaviour::Decide() {
  const float distance = DistanceToTarget();
  if (distance >= ActivationDistance || !TargetCanBeVisible()) return Idle();
  if (distance > MinAttackDistance) return Chase(Entity->Target->Position());
  Attack();
}

void WheelCarrierBehaviour::Chase(glm::vec3 position) {
  if (IsAttacking() || IsHurt()) return StopMovement();
  LookAtTarget(position);  // also at an edge, or he would stare into the depth while the player is behind him
  if (!canWalk || !Body().MotionChecker->HitsFloor) return StopMovement();
  Walk();
}

// He gathers his strength only while the player is within reach.
void WheelCarrierBehaviour::Attack() {
  if (!IsAttacking()) _currentAttackLapse += engine::Time::delta;
  WalkingBehaviour::Attack();
}

void WheelCarrierBehaviour::Parry() {
  GotParry = true;
  Body().AnimatorInyector->ParryReaction();
}

void WheelCarrierBehaviour::ReadSpawnerConfig(const SpawnBehaviourConfig& config) { canWalk = !config.dontWalk; }

void WheelCarrierAttackBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo& state) {
  GenericEnemyAttackBehaviour::OnStateExit(animator, state);
  Enemy& body = Body(animator);
  if (body.Target) body.EnemyBehaviour->LookAtTarget(body.Target->Position());
}

// ---- his sounds

static constexpr EntitySound kSounds[] = {{"PlayStepLeft", "VuzurarFootStepLeft", EntitySound::Motion},
                                          {"PlayStepRight", "VuzurarFootStepRight", EntitySound::Motion},
                                          {"PlayAttack", "VuzurarAttack", EntitySound::Held},
                                          {"StopAttack", "VuzurarAttack", EntitySound::Stopped},
                                          {"SetAttackMoveParam", "VuzurarAttack", EntitySound::Moves},
                                          {"PlayDeath", "VuzurarDeath", EntitySound::Death}};
DESCRIBE(WheelCarrierAudio, DescribeSounds<kSounds>(info);)
