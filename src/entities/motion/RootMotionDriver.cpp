#include "entities/motion/RootMotionDriver.h"

#include "core/util/GameplayUtils.h"

DESCRIBE(AnimatorHack)
DESCRIBE(RootMotionDriver)

glm::vec3 RootMotionDriver::ReversePosition() const { return MirroredPoint(Host(), EntityOrientation::Left); }

glm::vec3 RootMotionDriver::FlipedPosition() const {
  const glm::vec3 local = Host().LocalPosition();
  const glm::vec3 mirrored = Host().ToWorld({-local.x, local.y, 0});
  return {mirrored.x, mirrored.y - local.y, 0};
}
