/*
 * Fades in flame walls and lifts them into an endless sway, until Lower sinks them.
 * ActivateEffects starts it, giving each wall its own random sway time so that they do not move in
 * step.
 */
#include "world/scenery/FlameWalls.h"

#include "engine/math/Random.h"
#include "engine/physics/Collider.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/tween/Tween.h"

DESCRIBE(EffectsOnBabyDeath, FIELDS(flameWalls, effectsParent) CALLS(ActivateEffects, HideFlameWall))

void FlameWall::Raise(engine::Object& wall, float height, float swaySeconds) {
  constexpr float kRisingSeconds = 4, kSway = 1;
  // Taken before the tweens move the wall. From y 1 with height 2 it rises to 3, then sways
  // between 3 and 2.
  const float top = wall.LocalPosition().y + height;
  engine::Tween::MoveLocalY(wall, top, kRisingSeconds, {.ease = engine::Ease::InQuad});
  engine::Tween::MoveLocalY(wall, top - kSway, swaySeconds,
                            {.ease = engine::Ease::InOutQuad,
                             .delay = kRisingSeconds,
                             .loops = engine::kEndless,
                             .loopType = engine::LoopType::Yoyo});
}

void FlameWall::Lower(engine::Object& wall) {
  constexpr float kDepth = 3, kSeconds = 3;
  // The endless sway would otherwise keep pulling the wall back up.
  engine::Tween::Kill(wall);
  engine::Tween::MoveLocalY(wall, wall.LocalPosition().y - kDepth, kSeconds, {.ease = engine::Ease::InOutQuad});
  // The collider goes off as the sinking starts, not when it ends.
  if (auto* collider = wall.GetAbove<engine::Collider>(engine::Search::All)) collider->SetEnabled(false);
}

void EffectsOnBabyDeath::ActivateEffects() {
  constexpr float kFadeSeconds = 0.5f, kHeight = 2;
  if (effectsParent) effectsParent->SetActive(true);
  for (const auto& wall : flameWalls) {
    if (auto* sprite = wall->GetBelow<engine::SpriteRenderer>()) engine::Tween::Alpha(*sprite, 1, kFadeSeconds);
    FlameWall::Raise(*wall, kHeight, engine::Random::Range(1.5f, 3.f));
  }
}
