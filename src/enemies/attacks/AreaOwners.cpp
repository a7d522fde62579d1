#include "enemies/attacks/AreaOwners.h"

DESCRIBE(AreaAttackDummyEntity)
DESCRIBE(ContactAreaDummyEnemy)
