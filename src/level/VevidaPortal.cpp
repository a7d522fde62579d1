/*
 * Describes two types to the engine; only the second lists a field.
 */
#include "level/VevidaPortal.h"

DESCRIBE(VevidaPortal)
DESCRIBE(VevidaStart, FIELDS(spawnOrientation))
