#pragma once
#include "engine/scene/Component.h"

class Entity;

// A marker that does nothing: a clip moves its own object only if it has a track for it. Unused so far.
SUBCLASS(AnimatorHack, engine::Component)

// A point that clips move along with a body: where effects appear, or where the body goes when the clip is over.
class RootMotionDriver : public engine::Component {
  COMPONENT(RootMotionDriver, engine::Component)
  glm::vec3 ReversePosition() const;  // for a body that faces left
  glm::vec3 FlipedPosition() const;   // the same by its own turn and scale, measured from itself
};

// Such a point that mirrors by itself: it knows its entity, and so the way that the body faces.
class EntityRootMotion : public engine::Component {
  COMPONENT(EntityRootMotion, engine::Component)
  engine::Ref<::Entity> Entity;  // authored, or found above it

  glm::vec3 GetPosition() const;
  glm::vec3 GetStraightPosition() const;  // for a body that faces right
  glm::vec3 GetReversePosition() const;   // for one that faces left

 protected:
  void Wake() override;
};
