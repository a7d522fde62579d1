#pragma once
#include "engine/scene/Component.h"

// Hides the sprites and texts below it when the game runs; they only guide authors. Unused so far.
class HideOnBuild : public engine::Component {
  COMPONENT(HideOnBuild, engine::Component)
 protected:
  void Begin() override;
};
