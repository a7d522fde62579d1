#include "core/LevelMarkers.h"

DESCRIBE(DebugSpawn)
DESCRIBE(LevelEffectsStore)
