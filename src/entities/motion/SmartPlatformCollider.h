#pragma once
#include "entities/motion/SmartRectCollider2D.h"

// The smart collider of walking characters. It also reports ground contact and the slope's angle.
class SmartPlatformCollider : public SmartRectCollider2D {
  COMPONENT(SmartPlatformCollider, SmartRectCollider2D)
  bool IsGrounded() const;
  float CalculateSlopeAngle() const;  // degrees, rising to the right; 0 in the air

  // The angle of a surface by its normal; one that has none counts as a wall.
  static float SlopeOf(glm::vec2 normal);

 protected:
  void UpdateCollisions() override;
  bool DoSolveStaticCollisions() override { return SolveSides(true); }

 private:
  SmartRaycastHit GroundBelow(glm::vec2 checkPoint) const;
  bool m_isOnMovingPlatform = false;
};
