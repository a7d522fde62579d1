/*
 * Computes on request the point's mirrored position for a left-facing body.
 */
#include "entities/RootMotionDriver.h"

#include "core/GameplayUtils.h"

DESCRIBE(AnimatorHack)
DESCRIBE(RootMotionDriver)

glm::vec3 RootMotionDriver::ReversePosition() const { return MirroredPoint(Host(), EntityOrientation::Left); }
