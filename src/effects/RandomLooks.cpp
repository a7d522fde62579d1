#include "effects/RandomLooks.h"

#include <random>

#include "engine/math/Random.h"

DESCRIBE(AnimationRandomLoop, FIELDS(initialState))
DESCRIBE(RandomFrame)
DESCRIBE(SetRandomSprite, FIELDS(sprites, sprRenderer))
DESCRIBE(FakeLightRandomNoiseOffset)

// Decoration has a generator of its own: one banner more must not change the random numbers of a fight.
static std::minstd_rand decorationDice;

static float RandomTime() { return std::uniform_real_distribution<float>()(decorationDice); }

void AnimationRandomLoop::OnEnable() {
  auto* animator = Get<engine::Animator>();
  if (animator && animator->HasState(initialState)) animator->Play(initialState, RandomTime());
}

// Play enters the state once more, with the same id.
void RandomFrame::OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) {
  if (state.id == previousState) return;
  previousState = state.id;
  animator.Play(state.id, engine::Random::Unit());
}

void SetRandomSprite::OnEnable() {
  if (!sprRenderer || sprites.empty()) return;
  sprRenderer->sprite = sprites[std::uniform_int_distribution<size_t>(0, sprites.size() - 1)(decorationDice)];
}

void FakeLightRandomNoiseOffset::OnEnable() {
  if (auto* light = Get<engine::Renderer>()) light->OwnMaterial().Set("_NoiseOffset", engine::Random::Unit());
}
