#include "world/interactables/VevidaPortal.h"

DESCRIBE(VevidaPortal)
DESCRIBE(VevidaStart, FIELDS(spawnOrientation))
