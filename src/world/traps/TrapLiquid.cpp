/*
 * Builds a column of liquid pieces from origin down to the ground and animates it from top to
 * bottom. AutoConfigureLength fills bodyAnimators in that order, and TriggerAllDelayed relies on
 * it to stagger the pieces.
 */
#include "world/traps/TrapLiquid.h"

#include "engine/content/Copy.h"
#include "engine/physics/Physics.h"

DESCRIBE(TrapLiquid,
         FIELDS(bodyAnimators, liquidBodyPrefab, origin, fallDelay, widenDelay, stretchDelay, liquidBodyHeight,
                groundLayerMask, trapanimator) CALLS(ActivateTrap, DeactivateTrap, TestStartToFall, TestToWiden,
                                                     TestToStretch, AutoConfigureLength, ClearAllOriginChildren))
DESCRIBE(TileableTrapLiquid, FIELDS(bodyAnimator, liquidBody, origin, fallDelay))

void TrapLiquid::Switch(bool on) {
  if (trapanimator) trapanimator->Set("ATTACK", on);
  TestStartToFall();
  TestToWiden();
}

// With a delay of 0.2, three pieces are triggered at 0, 0.2 and 0.4 seconds.
void TrapLiquid::TriggerAllDelayed(engine::AnimatorId trigger, float delay) {
  for (size_t i = 0; i < bodyAnimators.size(); ++i)
    Start(SetTriggerDelayed(float(i) * delay, bodyAnimators[i], trigger));
}

engine::Sequence TrapLiquid::SetTriggerDelayed(float seconds, engine::Ref<engine::Animator> animator,
                                               engine::AnimatorId trigger) {
  if (seconds > 0) co_await engine::Seconds(seconds);
  // The piece may have been destroyed while its delay ran.
  if (animator) animator->SetTrigger(trigger);
}

void TrapLiquid::ClearAllOriginChildren() {
  while (origin && !origin->Children().empty()) origin->Children().back()->Destroy();
  // These animators belonged to the pieces just destroyed.
  bodyAnimators.clear();
}

void TrapLiquid::AutoConfigureLength() {
  constexpr float kLongest = 100;  // units
  // Tested before the clearing, so a wrong setup leaves the present pieces in place.
  if (liquidBodyHeight <= 0 || !origin || !liquidBodyPrefab)
    return engine::WarnOnce(Host().name + ": a liquid needs an origin, a piece and a liquidBodyHeight above 0");
  ClearAllOriginChildren();
  const engine::Hit ground = engine::Physics::Ray(origin->Position(), {0, -1}, kLongest, groundLayerMask);
  // Rounded to the nearest whole piece: ground at 7.4 with pieces of 2 gives 3.7, so four, placed
  // 0, 2, 4 and 6 below the origin.
  const int count = int(std::nearbyint(ground.distance / liquidBodyHeight));
  for (int i = 0; i < count; ++i) {
    const glm::vec3 place = origin->Position() - glm::vec3(0, liquidBodyHeight * float(i), 0);
    bodyAnimators.push_back(engine::Copy(*liquidBodyPrefab, place, 0, origin).GetBelow<engine::Animator>());
  }
}
