#include "level/Door.h"

DESCRIBE(Door, FIELDS(identificativeName, targetScene, targetDoor, spawnPoint, exitOrientation))
