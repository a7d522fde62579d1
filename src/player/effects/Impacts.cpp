/*
 * Drives the visual effects of a guard slide, a hard landing and a distortion wave. A reused slide
 * impact takes the player's facing, its animation behaviour moves it onto him at each state
 * update, and the end of that state disposes of it. The wave has its own order of calls: PreWarm
 * first, then Play.
 */
#include "player/effects/Impacts.h"

#include "core/LogicManager.h"
#include "engine/picture/Particles.h"
#include "player/Zerizazu.h"

DESCRIBE(DistortionWave, FIELDS(DistortionParticleSystem) CALLS(PreWarm, Play))
DESCRIBE(GuardSlideImpact, CALLS(Dispose))
DESCRIBE(GuardSlideImpactAnimationBehaviour)
DESCRIBE(HardLandingEffect, FIELDS(HardLandingEffectAnimator) CALLS(PlayLandingEffect, DestroyPrefab))
DESCRIBE(VerticalAttackBeam, CALLS(Pause, DestroyPrefab))

void GuardSlideImpact::OnObjectReuse() {
  // The facing is read once per reuse, so a turn during the slide does not flip the sprite.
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

void DistortionWave::Begin() {
  if (!DistortionParticleSystem) engine::Error("A particle system is needed!");
}

void DistortionWave::PreWarm() {
  if (!DistortionParticleSystem) return;
  DistortionParticleSystem->Stop();
  DistortionParticleSystem->loops = DistortionParticleSystem->prewarmed = true;
}

void DistortionWave::Play() {
  if (!DistortionParticleSystem) return;
  DistortionParticleSystem->Play();
  // Cleared after the start, so this run does not loop and a later prewarmed start needs PreWarm
  // again.
  DistortionParticleSystem->loops = DistortionParticleSystem->prewarmed = false;
}
