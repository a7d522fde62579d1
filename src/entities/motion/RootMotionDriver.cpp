/*
 * Answers where a point moved by clips lies in the world when its body faces left, right or as its
 * entity does now.
 */
#include "entities/motion/RootMotionDriver.h"

#include "core/util/GameplayUtils.h"
#include "entities/Entity.h"

DESCRIBE(RootMotionDriver)
DESCRIBE(EntityRootMotion, FIELDS(Entity))

glm::vec3 RootMotionDriver::ReversePosition() const { return MirroredPoint(Host(), EntityOrientation::Left); }

glm::vec3 RootMotionDriver::FlipedPosition() const {
  const glm::vec3 local = Host().LocalPosition();
  const glm::vec3 mirrored = Host().ToWorld({-local.x, local.y, 0});
  // ToWorld already adds its own height, so that is taken off once: under an unturned, unscaled
  // parent at (10, 0), a point at (2, 1) gives (10, 1).
  return {mirrored.x, mirrored.y - local.y, 0};
}

void EntityRootMotion::Wake() {
  if (!Entity) Entity = Host().GetAbove<::Entity>(engine::Search::All);
}

glm::vec3 EntityRootMotion::GetPosition() const { return MirroredPoint(Host(), Entity->Status.Orientation); }
glm::vec3 EntityRootMotion::GetStraightPosition() const { return MirroredPoint(Host(), EntityOrientation::Right); }
glm::vec3 EntityRootMotion::GetReversePosition() const { return MirroredPoint(Host(), EntityOrientation::Left); }
