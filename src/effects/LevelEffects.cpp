/*
 * Copies one renderer's look onto others in LateTick, and scatters bursts of pooled effects,
 * claiming as many copies beforehand as one burst takes.
 */
#include "effects/LevelEffects.h"

#include "core/PoolManager.h"
#include "engine/math/Random.h"

DESCRIBE(ReplicateSprite, FIELDS(sourceRenderer, childRenderers))
DESCRIBE(MultipleVFX, FIELDS(vfx, number, delayBetweenEffects, range, offset) CALLS(Play))

void ReplicateSprite::LateTick() {
  for (const auto& child : childRenderers)
    if (child && sourceRenderer) child->ShowLike(*sourceRenderer);
}

void MultipleVFX::Begin() { _effects.Claim(vfx, number); }
void MultipleVFX::Play() { Start(Burst()); }

engine::Sequence MultipleVFX::Burst() {
  for (int i = 0; i < number; ++i) {
    // Each axis is drawn separately, so the places fill a square with sides of twice the range,
    // not a circle.
    const glm::vec2 aside{engine::Random::Range(-range, range), engine::Random::Range(-range, range)};
    TakeFromPool(vfx, glm::vec3(glm::vec2(Position()) + offset + aside, 0));
    co_await engine::Seconds(delayBetweenEffects);
  }
}
