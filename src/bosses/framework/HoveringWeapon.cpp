/*
 * Makes a weapon bob up and down and, at intervals, strikes sparks where a ray straight down meets
 * the ground.
 */
#include "bosses/framework/HoveringWeapon.h"

#include "core/PoolManager.h"
#include "engine/scene/Time.h"
#include "entities/motion/RootMotionDriver.h"

DESCRIBE(HoveringWeapon,
         FIELDS(rootMotion, ownerEntity, doFollow, floatingFrequency, floatingAmplitude, sparksPrefab, collisionPoint,
                collisionRadius, filter, secondsBetweenInstances) CALLS(SetAutoFollow, UpdateFloatingOffset))

void HoveringWeapon::UpdateFloatingOffset() {
  _floatingOffset.y = floatingAmplitude * float(std::sin(floatingFrequency * engine::Time::clock));
}

void HoveringWeapon::CheckCollision() {
  if (_instantiationTimer > 0) {
    _instantiationTimer -= engine::Time::delta;
    return;
  }
  // Set before the ray is cast, so a miss costs the full pause too: at 0.5 seconds there are about
  // two rays a second.
  DelaySparks();
  const engine::Hit ground =
      engine::Physics::Ray(glm::vec2(Position()) + collisionPoint, {0, -1}, collisionRadius, filter);
  if (ground) TakeFromPool(sparksPrefab, {ground.point, 0});
}
