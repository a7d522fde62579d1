#include "effects/RandomLooks.h"

#include "engine/math/Random.h"

DESCRIBE(AnimationRandomLoop, FIELDS(initialState))
DESCRIBE(RandomFrame)
DESCRIBE(SetRandomSprite, FIELDS(sprites, sprRenderer))
DESCRIBE(FakeLightRandomNoiseOffset)

void AnimationRandomLoop::Begin() {
  auto* animator = Get<engine::Animator>();
  if (animator && animator->HasState(initialState)) animator->Play(initialState, engine::Random::Unit());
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
