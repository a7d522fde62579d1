#pragma once
#include "engine/scene/Component.h"

// Art that only guides authors. The game hides it.
class HideOnBuild : public engine::Component {
  COMPONENT(HideOnBuild, engine::Component)
 protected:
  void Begin() override;
};
