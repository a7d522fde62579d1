#pragma once
#include "engine/scene/Component.h"

// Keeps a thing on the grid of the drawn pixels, so that it doesn't shiver as it moves.
class PixelMovement : public engine::Component {
  COMPONENT(PixelMovement, engine::Component)
 protected:
  void LateTick() override;
};

// The same for all that lies directly below it; or for itself, if it has a target.
class PixelPivotMovement : public engine::Component {
  COMPONENT(PixelPivotMovement, engine::Component)
  engine::Ref<engine::Object> target;  // authored

 protected:
  void LateTick() override;
};
