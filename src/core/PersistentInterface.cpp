/*
 * Registers the base record with its debug name and storage key.
 */
#include "core/PersistentInterface.h"

DESCRIBE(PersistentData, FIELDS(debugName, UniqId))
