/*
 * Shifts the picture so that the feet meet the ground: down on a slope, sideways at an edge, and
 * back to zero in the air. _shift approaches the wanted place at a limited speed.
 */
#include "player/effects/Footing.h"

#include <algorithm>

#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "engine/math/Motion.h"
#include "engine/scene/Time.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/Zerizazu.h"

DESCRIBE(Footing, FIELDS(Ground))

void Footing::OnUpdate() {
  const bool onSlope = std::abs(EntityOwner->SlopeAngle) > 1;
  glm::vec2 wanted(0);
  if (EntityOwner->Status.IsGrounded)
    wanted = onSlope ? glm::vec2(0, -DepthOfSlope()) : glm::vec2(WayBackOntoEdge(), 0);
  if (_shift == wanted) return;
  const float step = kSpeed * engine::Time::delta;
  for (int axis = 0; axis < 2; ++axis) _shift[axis] = engine::MoveTowards(_shift[axis], wanted[axis], step);
  // Only the shown position is snapped. Snapping _shift itself could swallow steps smaller than
  // the grid.
  Host().SetLocalPosition({SnapToGrid(_shift.x), SnapToGrid(_shift.y), 0});
}

float Footing::DepthOfSlope() const {
  const engine::Hit below = ProbeGround(EntityOwner->Position(), kDeepest, Ground);
  return below ? below.distance : 0;
}

// Only for who stands: a runner is over the edge at once.
float Footing::WayBackOntoEdge() const {
  constexpr float kStands = 1;  // units a second
  const PlatformCharacterController& controller = *Core::Logic->Zerizazu->PlatformCharacterController;
  if (std::abs(controller.PlatformCharacterPhysics().HSpeed()) > kStands) return 0;
  const SmartPlatformCollider& body = *controller.SmartPlatformCollider();
  const std::vector<glm::vec2>& points = body.BottomCheckPoints();
  float left = 0, right = 0;  // which of them touch ground, nearest to his middle
  for (size_t i = 0; i < points.size(); ++i) {
    if (!body.SkinBottomRayContacts()[i]) continue;
    if (std::abs(points[i].x) < 0.01f) return 0;
    // Relies on points running from left to right: left keeps the last one that touches, right the
    // first.
    if (points[i].x < 0) left = points[i].x;
    if (points[i].x > 0 && !right) right = points[i].x;
  }
  if (left && right) return 0;
  // Three points across a width of 1 give 0.25. If only the one at -0.5 touches, the picture moves
  // by -0.25.
  const float halfStep = body.Size().x / float(points.size() - 1) / 2;  // the edge lies beyond that point
  return left ? left + halfStep : right ? right - halfStep : 0;
}
