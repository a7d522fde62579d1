#pragma once
#include "engine/scene/Component.h"

// A marker that does nothing: a clip moves its own object only if it has a track for it.
class AnimatorHack : public engine::Component {
  COMPONENT(AnimatorHack, engine::Component)
};

// A point that clips move along with a body: where effects appear, or where the body goes when the clip is over.
class RootMotionDriver : public engine::Component {
  COMPONENT(RootMotionDriver, engine::Component)
  glm::vec3 ReversePosition() const;  // for a body that faces left
  glm::vec3 FlipedPosition() const;   // the same by its own turn and scale, measured from itself
};
