/*
 * Takes an effect away as its animator state exits, in one of three ways: switching off the
 * animator's own object, switching off its parent, or destroying the object, which can't be used
 * again.
 */
#include "effects/SelfEndingEffects.h"

#include "engine/animation/Animator.h"

DESCRIBE(FireExplosionBehaviour)
DESCRIBE(SnakeLightningExplosionBehaviour)
DESCRIBE(EffectStates::ExecutionAwareness)

void FireExplosionBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  animator.Host().SetActive(false);
}

void SnakeLightningExplosionBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  if (engine::Object* parent = animator.Host().Parent()) parent->SetActive(false);
}

void EffectStates::ExecutionAwareness::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  animator.Host().Destroy();
}
