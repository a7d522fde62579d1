#pragma once
#include "core/Trait.h"
#include "engine/scene/Layers.h"

// Moves the player's picture to where his feet find ground. His collider rests on one corner: on a slope they would
// hover above it, and at an edge beside it.
class Footing : public Trait {
  COMPONENT(Footing, Trait)
  engine::LayerMask Ground;  // authored: what slopes are made of

 protected:
  void OnUpdate() override;

 private:
  static constexpr float kDeepest = 0.45f;  // units
  static constexpr float kSpeed = 4;        // units a second

  float DepthOfSlope() const;
  float WayBackOntoEdge() const;

  glm::vec2 _shift{0};
};
