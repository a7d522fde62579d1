#include "player/effects/Impacts.h"

#include "core/LogicManager.h"
#include "player/Zerizazu.h"

DESCRIBE(GuardSlideImpact, CALLS(Dispose))
DESCRIBE(GuardSlideImpactAnimationBehaviour)
DESCRIBE(HardLandingEffect, FIELDS(HardLandingEffectAnimator) CALLS(PlayLandingEffect, DestroyPrefab))
DESCRIBE(VerticalAttackBeam, CALLS(DestroyPrefab))

void GuardSlideImpact::OnObjectReuse() {
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (player && SpriteRenderer) SpriteRenderer->flipX = player->Status.Orientation == EntityOrientation::Left;
}

void GuardSlideImpactAnimationBehaviour::OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) {
  if (const Zerizazu* player = Core::Logic->Zerizazu) animator.SetPosition(player->Position());
}

void GuardSlideImpactAnimationBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  if (auto* impact = animator.Get<GuardSlideImpact>()) impact->Dispose();
}

void HardLandingEffect::PlayLandingEffect() {
  if (HardLandingEffectAnimator) HardLandingEffectAnimator->Play("VerticalAttackLandingEffect");
}
