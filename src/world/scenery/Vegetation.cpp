/*
 * A touch by the player only sets isShaking; Tick then runs the time, and the animator's speed
 * switches between 1 and 0, so the animation pauses rather than restarts.
 */
#include "world/scenery/Vegetation.h"

#include "engine/scene/Layers.h"
#include "engine/scene/Time.h"

DESCRIBE(Vegetation)
DESCRIBE(Bush, FIELDS(timeShakingEntityPassing))

void Bush::Wake() {
  plantAnimator = Get<engine::Animator>();
  plantCollider = Get<engine::BoxCollider>();
}

void Bush::Begin() {
  if (plantAnimator) plantAnimator->speed = 0;
}

void Bush::Touch(const engine::Collider& other) {
  if (other.Host().Layer() == engine::Layers::Find("Zerizazu")) isShaking = true;
}

void Bush::Tick() {
  if (isShaking) Shaking(timeShakingEntityPassing);
}

// A touch during the shaking does not prolong it, as deltaPlayTime is reset only at the end.
void Bush::Shaking(float timeShaking) {
  deltaPlayTime += engine::Time::delta;
  isShaking = deltaPlayTime <= timeShaking;
  if (!isShaking) deltaPlayTime = 0;
  if (plantAnimator) plantAnimator->speed = isShaking ? 1 : 0;
}
