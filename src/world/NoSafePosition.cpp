/*
 * Describes NoSafePosition to the engine, with no fields or calls listed.
 */
#include "world/NoSafePosition.h"

DESCRIBE(NoSafePosition)
