/*
 * Registers the authored fields; the class adds no behaviour of its own.
 */
#include "world/interactables/Teleport.h"

DESCRIBE(Teleport, FIELDS(telportName, spawnOrientation, showOnMap))
