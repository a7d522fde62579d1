#pragma once
#include "engine/scene/Component.h"

// Snaps its object to the pixel grid, so that the sprite doesn't shimmer as it moves. Unused so far.
class PixelMovement : public engine::Component {
  COMPONENT(PixelMovement, engine::Component)
 protected:
  void LateTick() override;
};

// Snaps its object's children to the pixel grid; with a target, the object itself. Unused so far.
class PixelPivotMovement : public engine::Component {
  COMPONENT(PixelPivotMovement, engine::Component)
  engine::Ref<engine::Object> target;  // authored

 protected:
  void LateTick() override;
};
