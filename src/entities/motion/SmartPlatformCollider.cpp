/*
 * Adds ground checks to the rectangle collider: short rays from the bottom points find the ground,
 * and its normal gives the slope.
 */
#include "entities/motion/SmartPlatformCollider.h"

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

DESCRIBE(SmartPlatformCollider)

void SmartPlatformCollider::UpdateCollisions() {
  ResolveCollisions();
  m_isOnMovingPlatform = !m_movingPlatforms.empty();
}

SmartRaycastHit SmartPlatformCollider::GroundBelow(glm::vec2 checkPoint) const {
  constexpr float kSlack = 0.0001f;
  const glm::vec2 down = Outward(Side::Bottom);
  return SmartRaycast(Host().ToWorld({checkPoint, 0}), down, m_skinBottomWidth * glm::length(down) + kSlack,
                      LayerCollision | OneWayCollisionDown);
}

bool SmartPlatformCollider::IsGrounded() const {
  // A platform touched by any side at the last solve counts as ground; otherwise fresh rays
  // decide.
  return m_isOnMovingPlatform ||
         std::ranges::any_of(BottomCheckPoints(), [this](glm::vec2 point) { return bool(GroundBelow(point)); });
}

float SmartPlatformCollider::CalculateSlopeAngle() const {
  for (const glm::vec2 point : BottomCheckPoints())
    if (const SmartRaycastHit ground = GroundBelow(point)) return SlopeOf(ground.normal);
  return 0;
}

float SmartPlatformCollider::SlopeOf(glm::vec2 normal) {
  const float length = glm::length(normal);
  if (length < 1e-15f) return -90;
  // A normal of (0, 1) gives 90 - 90 = 0, and (-0.7, 0.7) gives 135 - 90 = 45. Rounding could
  // leave the range of acos, hence the clamp.
  return glm::degrees(std::acos(std::clamp(normal.x / length, -1.f, 1.f))) - 90;
}
