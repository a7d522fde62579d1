/*
 * Starts or restarts the hurt clip, and near the end of that state closes the recovery and clears
 * its hit count.
 */
#include "bosses/framework/Flinching.h"

#include "enemies/framework/EnemyBehaviour.h"
#include "engine/animation/Animator.h"

DESCRIBE(BossHurtBehaviour)

void Flinching::OnHitReactionAnimationCompleted() {
  _recovering = false;
  _currentRecoveryHits = 0;
}

void Flinching::PlayHurt(engine::Animator* animator) {
  if (!animator) return;
  if (!animator->IsName("HURT")) return animator->Set("HURT", true);
  engine::Note("PLAY TRICK HURT");
  animator->Play("HURT", 0);
}

void BossHurtBehaviour::OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) {
  constexpr float kNearItsEnd = 0.95f;
  // A cast to a reference throws std::bad_cast if the behaviour is not a Flinching.
  auto& boss = dynamic_cast<Flinching&>(Behaviour(animator));
  if (state.time > kNearItsEnd && boss.IsRecovering()) boss.OnHitReactionAnimationCompleted();
}
