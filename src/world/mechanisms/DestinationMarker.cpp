/*
 * Describes a component without authored fields; its one method is inline.
 */
#include "world/mechanisms/DestinationMarker.h"

DESCRIBE(DestinationMarker)
