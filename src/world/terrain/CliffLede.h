#pragma once
#include "core/EntityStatus.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"

class Zerizazu;

// Lies below a CliffLede, where the player's feet are held while he hangs from it.
SUBCLASS(CliffLedeRootTarget, engine::Component)

// An edge to hang from and to climb over. The top of its collider is the ground above.
class CliffLede : public engine::Component {
  COMPONENT(CliffLede, engine::Component)
  enum class CliffLedeSide { Left, Right };

  CliffLedeSide cliffLedeSide = CliffLedeSide::Left;  // which way the hanging player faces
  bool isClimbable = true;

  EntityOrientation CliffLedeGrabSideAllowed() const { return cliffLedeGrabSideAllowed; }
  CliffLedeRootTarget* RootTarget() const { return rootTarget; }

 protected:
  void Wake() override;
  void Begin() override { rootTarget = Host().GetBelow<CliffLedeRootTarget>(); }

 private:
  EntityOrientation cliffLedeGrabSideAllowed = EntityOrientation::Left;
  engine::Ref<CliffLedeRootTarget> rootTarget;
};

// Disables a ledge's collider while a ray finds ground within VerticalRayDistance below it. Unused so far.
class CliffGrabActivator : public engine::Component {
  COMPONENT(CliffGrabActivator, engine::Component)
  engine::LayerMask NearPlatform;
  float OffsetDetection = 0.5f, VerticalRayDistance = 4.25f;

  glm::vec2 RightBoundary{0}, LeftBoundary{0};
  engine::BoxCollider* BoxCollider() const { return _boxCollider; }

 protected:
  void Wake() override;
  void Tick() override { CheckRayCastHitsPlatform(); }

 private:
  void CheckRayCastHitsPlatform();

  engine::Ref<Zerizazu> _player;
  engine::Ref<engine::BoxCollider> _boxCollider;
};

// Ledges inside its area can't be held. Unused so far.
class ClimbDeactivatorCollider : public engine::Component {
  COMPONENT(ClimbDeactivatorCollider, engine::Component)

 protected:
  void ContactEnter(engine::Collider& other) override { SetClimbable(other, false); }
  void ContactExit(engine::Collider& other) override { SetClimbable(other, true); }

 private:
  static void SetClimbable(const engine::Collider& ledge, bool climbable);
};
