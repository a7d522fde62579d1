/*
 * Registers the level's marker components with the engine, two of them with fields.
 */
#include "core/LevelMarkers.h"

DESCRIBE(DebugSpawn)
DESCRIBE(LevelEffectsStore)
DESCRIBE(NonExecutionPlatform)
DESCRIBE(LevelBuilder, FIELDS(mode))
DESCRIBE(LayoutElement, FIELDS(showInGame, category))
