#pragma once
#include "engine/scene/Component.h"

// Tells the section of a level in which things act from its other ones.
class BundleLoader : public engine::Component {
  COMPONENT(BundleLoader, engine::Component)
  bool IsMainScene() const;  // the active one is such a section
};
