/*
 * Decides whether a target is seen, with the cheap tests first: range, then facing and angle, and
 * last a physics segment from the eye to the aim point. Range is measured to the target's
 * position, while the later tests use the point that PointOf picks.
 */
#include "entities/senses/VisionCone.h"

#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/physics/Physics.h"
#include "entities/Entity.h"
#include "entities/combat/DamageArea.h"

DESCRIBE(VisionCone, FIELDS(sightCollisionMask, sightOffset, visionAngle, sightDistance, closeRadius,
                            targetHeightOffset, cantSeeBackwards))

glm::vec2 VisionCone::PointOf(const engine::Object& target, bool useColliderBounds) const {
  const auto* entity = useColliderBounds ? target.GetAbove<Entity>() : nullptr;
  if (entity && entity->EntityDamageArea) return entity->EntityDamageArea->Center();
  return glm::vec2(target.Position()) + glm::vec2(0, targetHeightOffset);
}

bool VisionCone::CanSeeTarget(const engine::Object* target, const std::string& targetLayer,
                              bool useColliderBounds) const {
  if (!target || !EntityOwner) return false;
  const glm::vec2 eye = glm::vec2(EntityOwner->Position()) + sightOffset;
  const float distance = glm::distance(eye, glm::vec2(target->Position()));
  if (distance > sightDistance) return false;
  // Comes before facing, angle and walls, so none of them hides a close target. The range test
  // above still applies to it.
  if (distance < closeRadius) return true;

  const glm::vec2 point = PointOf(*target, useColliderBounds), away = point - eye;
  const bool facesRight = EntityOwner->Status.Orientation == EntityOrientation::Right;
  if (cantSeeBackwards && (facesRight ? away.x < 0 : away.x > 0)) return false;
  // The absolute values fold all directions into 0 to 90 degrees, so one limit serves both sides,
  // up and down: 4 across and 2 up gives about 27.
  if (glm::degrees(std::atan2(std::abs(away.y), std::abs(away.x))) > visionAngle) return false;
  const engine::Hit first = engine::Physics::Segment(eye, point, sightCollisionMask);
  return first && first.collider->Host().Layer() == engine::Layers::Find(targetLayer);
}
