#pragma once
#include "core/PoolObject.h"
#include "engine/animation/Animator.h"
#include "engine/picture/SpriteRenderer.h"

namespace engine {
class Particles;
}

// What strong moves leave on the screen for a moment. Their clips send the pooled ones back.

// Follows the player who slides back behind the sword.
class GuardSlideImpact : public PoolObject {
  COMPONENT(GuardSlideImpact, PoolObject)
  engine::Ref<engine::SpriteRenderer> SpriteRenderer;
  void Dispose() { Destroy(); }
  void OnObjectReuse() override;

 protected:
  void Wake() override { SpriteRenderer = Get<engine::SpriteRenderer>(); }
};

class GuardSlideImpactAnimationBehaviour : public engine::StateBehaviour {
  DESCRIBED(GuardSlideImpactAnimationBehaviour, engine::StateBehaviour)
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;
};

class HardLandingEffect : public PoolObject {
  COMPONENT(HardLandingEffect, PoolObject)
  engine::Ref<engine::Animator> HardLandingEffectAnimator;  // authored
  void PlayLandingEffect();
  void DestroyPrefab() { Destroy(); }
};

class VerticalAttackBeam : public PoolObject {
  COMPONENT(VerticalAttackBeam, PoolObject)
  void Pause() {}  // its clip may ask for one, but the beam never waits
  void DestroyPrefab() { Destroy(); }
};

// A ring of trembling air.
class DistortionWave : public engine::Component {
  COMPONENT(DistortionWave, engine::Component)
  engine::Ref<engine::Particles> DistortionParticleSystem;  // authored

  void PreWarm();  // the next wave starts in full flight
  void Play();     // once

 protected:
  void Begin() override;
};
