#pragma once
#include "engine/scene/Component.h"

// Clears the TrailRenderer on its object, so that a pooled shot draws no trail from where it was last used.
class ResetTrailRendererOnEnable : public engine::Component {
  COMPONENT(ResetTrailRendererOnEnable, engine::Component)
  void Clean();

 protected:
  void OnEnable() override { Clean(); }
  void OnDisable() override { Clean(); }
};
