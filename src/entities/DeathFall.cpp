/*
 * Describes a component that holds only constant names.
 */
#include "entities/DeathFall.h"

DESCRIBE(DeathFall)
