/*
 * Answers the animation events of the mace clips: one pair sets and clears the body's IsGuarding,
 * the others shake the screen. The light blow shakes it sideways, the heavy ones vertically, first
 * down, then up.
 */
#include "enemies/attacks/MaceAnimatorInyector.h"

#include "core/util/GameplayUtils.h"
#include "enemies/attacks/ClipEffects.h"
#include "enemies/framework/Enemy.h"

DESCRIBE(MaceAnimatorInyector,
         CALLS(AnimationEvent_SetShieldedOn, AnimationEvent_SetShieldedOff, AnimationEvent_SpinProjectilePointRight,
               AnimationEvent_SpinProjectilePointLeft, AnimationEvent_LightScreenShake,
               AnimationEvent_HeavyFirstScreenShake, AnimationEvent_HeavySecondScreenShake))

void MaceAnimatorInyector::AnimationEvent_SetShieldedOn() { BodyAs<Enemy>().IsGuarding = true; }
void MaceAnimatorInyector::AnimationEvent_SetShieldedOff() { BodyAs<Enemy>().IsGuarding = false; }

void MaceAnimatorInyector::AnimationEvent_LightScreenShake() {
  // The x part follows the sign of the owner's orientation, so a mirrored blow shakes the mirrored
  // way.
  ClipEffects::Shake(0.15f, {0.5f * SignOf(OwnerEntity->Status.Orientation), 0}, 10);
}
void MaceAnimatorInyector::AnimationEvent_HeavyFirstScreenShake() { ClipEffects::Shake(0.7f, {0, -2}, 30, 0.001f); }
void MaceAnimatorInyector::AnimationEvent_HeavySecondScreenShake() { ClipEffects::Shake(0.3f, {0, 3}, 60); }
