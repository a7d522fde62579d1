#pragma once
#include "core/Trait.h"
#include "engine/scene/Layers.h"

// The eyes of an entity: whether it sees somebody, who may hide behind a wall, above its view or behind its back.
class VisionCone : public Trait {
  COMPONENT(VisionCone, Trait)
  // Authored.
  engine::LayerMask sightCollisionMask;  // what can be seen, and what hides it
  glm::vec2 sightOffset{0};              // of the eyes
  float visionAngle = 0;                 // in degrees, up and down
  float sightDistance = 0;
  float closeRadius = 0;  // whoever is nearer is always noticed
  float targetHeightOffset = 0.5f;
  bool cantSeeBackwards = false;

  // The layer is the one on which the target must be met. By its bounds: aims at the middle of its hurt box.
  bool CanSeeTarget(const engine::Object* target, const std::string& targetLayer, bool useColliderBounds = false) const;

 private:
  glm::vec2 PointOf(const engine::Object& target, bool useColliderBounds) const;
};
