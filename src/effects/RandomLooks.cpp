#include "effects/RandomLooks.h"

#include <random>

#include "engine/math/Random.h"

DESCRIBE(AnimationRandomLoop, FIELDS(initialState))
DESCRIBE(RandomFrame)
DESCRIBE(SetRandomSprite, FIELDS(sprites, sprRenderer))
DESCRIBE(FakeLightRandomNoiseOffset)

// The decoration has dice of its own: one banner more must not change the fight below it.
static float RandomTime() {
  static std::minstd_rand dice;
  return std::uniform_real_distribution<float>()(dice);
}

void AnimationRandomLoop::OnEnable() {
  auto* animator = Get<engine::Animator>();
  if (animator && animator->HasState(initialState)) animator->Play(initialState, RandomTime());
}

// Starting it at another time enters it once more.
void RandomFrame::OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) {
  if (state.id == previousState) return;
  previousState = state.id;
  animator.Play(state.id, engine::Random::Unit());
}

void SetRandomSprite::OnEnable() {
  if (sprRenderer && !sprites.empty()) sprRenderer->sprite = engine::Random::Pick(sprites);
}

void FakeLightRandomNoiseOffset::OnEnable() {
  if (auto* light = Get<engine::Renderer>()) light->OwnMaterial().Set("_NoiseOffset", engine::Random::Unit());
}
