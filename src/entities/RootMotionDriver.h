#pragma once
#include "engine/scene/Component.h"

// A point that clips move along with a body: where effects appear, or where the body goes when the clip is over.
class RootMotionDriver : public engine::Component {
  COMPONENT(RootMotionDriver, engine::Component)
  glm::vec3 ReversePosition() const;  // for a body that faces left
};
