#pragma once
#include "core/Trait.h"
#include "engine/scene/Layers.h"

// Tests whether an entity sees a target, by distance, angle, facing and a ray that walls block.
class VisionCone : public Trait {
  COMPONENT(VisionCone, Trait)
  // Authored.
  engine::LayerMask sightCollisionMask;  // the layers of targets and of walls
  glm::vec2 sightOffset{0};              // of the eyes
  float visionAngle = 0;                 // in degrees, up and down
  float sightDistance = 0;
  float closeRadius = 0;  // a target within it is always seen
  float targetHeightOffset = 0.5f;
  bool cantSeeBackwards = false;

  // The ray must hit a collider on targetLayer. With useColliderBounds it aims at the centre of the target's hurt box.
  bool CanSeeTarget(const engine::Object* target, const std::string& targetLayer, bool useColliderBounds = false) const;

 private:
  glm::vec2 PointOf(const engine::Object& target, bool useColliderBounds) const;
};
