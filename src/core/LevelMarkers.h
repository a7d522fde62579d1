#pragma once
#include "engine/scene/Component.h"

// Where the player appears when a level is tried out.
class DebugSpawn : public engine::Component {
  COMPONENT(DebugSpawn, engine::Component)
};

// Effects of the level hang below it, and leave with the level.
class LevelEffectsStore : public engine::Component {
  COMPONENT(LevelEffectsStore, engine::Component)
};
