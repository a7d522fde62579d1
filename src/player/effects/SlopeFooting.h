#pragma once
#include "core/Trait.h"
#include "engine/scene/Layers.h"

// Lowers the player's picture onto a slope. His collider rests there on one corner, so his feet would hover.
class SlopeFooting : public Trait {
  COMPONENT(SlopeFooting, Trait)
  engine::LayerMask Ground;  // authored

 protected:
  void OnUpdate() override;

 private:
  static constexpr float kDeepest = 0.45f;  // units
  static constexpr float kSpeed = 4;        // units a second
  float _depth = 0;
};
