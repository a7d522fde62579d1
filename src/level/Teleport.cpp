/*
 * Describes the teleport's fields to the engine by their names.
 */
#include "level/Teleport.h"

DESCRIBE(Teleport, FIELDS(telportName, spawnOrientation, showOnMap))
