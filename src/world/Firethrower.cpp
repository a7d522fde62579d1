/*
 * Describes FirethrowerAttackBehaviour to the engine, with no fields or calls listed.
 */
#include "world/Firethrower.h"

DESCRIBE(FirethrowerAttackBehaviour)
