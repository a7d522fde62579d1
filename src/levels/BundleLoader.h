#pragma once
#include "engine/scene/Component.h"

// Knows whether the active scene is a level's _MAIN section. Unused so far.
class BundleLoader : public engine::Component {
  COMPONENT(BundleLoader, engine::Component)
  bool IsMainScene() const;
};
