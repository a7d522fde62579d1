#pragma once
#include "engine/scene/Component.h"

// Lets touches pass through the transparent pixels of its object's Image. Unused so far.
class TransparencyAware : public engine::Component {
  COMPONENT(TransparencyAware, engine::Component)
  float threshold = 0.1f;  // authored; the least alpha that is hit

 protected:
  void Wake() override;
};
