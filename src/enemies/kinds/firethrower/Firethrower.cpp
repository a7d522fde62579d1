#include "enemies/kinds/firethrower/Firethrower.h"

DESCRIBE(FirethrowerAttackBehaviour)
