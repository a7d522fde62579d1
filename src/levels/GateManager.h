#pragma once
#include "engine/scene/Component.h"

// Lists the game's scenes, for tools. Unused so far.
class GateManager : public engine::Component {
  COMPONENT(GateManager, engine::Component)
  static const std::vector<std::string>& getAllScenesInBuild();  // in the order of the build
};
