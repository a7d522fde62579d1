/*
 * Decides which way a player faces on an edge and when an edge can be used. CliffGrabActivator
 * probes for ground under its collider at each Tick and enables or disables it.
 * ClimbDeactivatorCollider sets isClimbable as edges enter and leave its trigger.
 */
#include "world/terrain/CliffLede.h"

#include "core/LogicManager.h"
#include "engine/physics/Physics.h"
#include "player/Zerizazu.h"

DESCRIBE(CliffLede, FIELDS(cliffLedeSide, isClimbable))
DESCRIBE(CliffGrabActivator, FIELDS(NearPlatform, OffsetDetection, VerticalRayDistance))
DESCRIBE(ClimbDeactivatorCollider)

void CliffLede::Wake() {
  cliffLedeGrabSideAllowed = cliffLedeSide == CliffLedeSide::Left ? EntityOrientation::Left : EntityOrientation::Right;
}

void CliffGrabActivator::Wake() {
  _boxCollider = Host().GetBelow<engine::BoxCollider>();
  if (!_boxCollider) return;
  // Measured once, so the points from which the rays start stay behind if the ledge moves.
  const engine::Rect area = _boxCollider->WorldBounds();
  RightBoundary = {area.high.x + OffsetDetection, area.low.y};
  LeftBoundary = {area.low.x - OffsetDetection, area.low.y};
}

void CliffGrabActivator::CheckRayCastHitsPlatform() {
  if (!_player && Core::Logic) _player = Core::Logic->Zerizazu;
  if (!_player || !_boxCollider || _player->IsGrabbingCliffLede()) return;
  const auto groundBelow = [this](glm::vec2 corner) {
    return bool(engine::Physics::Ray(corner, {0, -1}, VerticalRayDistance, NearPlatform));
  };
  // Ground under one side is enough to switch the collider off.
  _boxCollider->SetEnabled(!groundBelow(RightBoundary) && !groundBelow(LeftBoundary));
}

void ClimbDeactivatorCollider::SetClimbable(const engine::Collider& ledge, bool climbable) {
  if (ledge.Host().Layer() != engine::Layers::Find("Climbing")) return;
  if (auto* lede = ledge.Get<CliffLede>()) lede->isClimbable = climbable;
}
