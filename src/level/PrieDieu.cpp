/*
 * Describes the altar's two fields to the engine by name.
 */
#include "level/PrieDieu.h"

DESCRIBE(PrieDieu, FIELDS(spawnOrientation, Ligthed))
