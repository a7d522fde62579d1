#pragma once
#include "core/PoolObject.h"
#include "engine/animation/Animator.h"
#include "engine/picture/SpriteRenderer.h"

namespace engine {
class Particles;
}

// The short effects of the guard slide and the plunge. Their animations return the pooled ones to the pool.

// The impact of a guard slide; it follows the player.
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
  void Pause() {}  // an animation event that does nothing
  void DestroyPrefab() { Destroy(); }
};

// Plays a particle system that distorts the picture in a ring.
class DistortionWave : public engine::Component {
  COMPONENT(DistortionWave, engine::Component)
  engine::Ref<engine::Particles> DistortionParticleSystem;  // authored

  void PreWarm();  // makes the next Play start prewarmed
  void Play();     // plays one run

 protected:
  void Begin() override;
};
