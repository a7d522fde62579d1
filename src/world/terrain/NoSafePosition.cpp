/*
 * Describes a marker component without any behaviour of its own.
 */
#include "world/terrain/NoSafePosition.h"

DESCRIBE(NoSafePosition)
