/*
 * Describes the authored fields of the marker components and finds the object that holds the
 * current level's effects, or null without a configuration or a store.
 */
#include "levels/LevelMarkers.h"

#include "core/LogicManager.h"
#include "engine/physics/Collider.h"
#include "levels/LevelInitializer.h"

DESCRIBE(LevelEffectsStore)
DESCRIBE(MapPositionOffset, FIELDS(mapOffset))
DESCRIBE(LevelBuilder, FIELDS(mode))
DESCRIBE(LadderLayout, FIELDS(_size, _sprite, _trigger))
DESCRIBE(LayoutElement, FIELDS(showInGame, category))

engine::Object* LevelEffectsStore::OfCurrentLevel() {
  const LevelInitializer* level = Core::Logic->CurrentLevelConfig;
  return level && level->LevelEffectsStore ? &level->LevelEffectsStore->Host() : nullptr;
}
