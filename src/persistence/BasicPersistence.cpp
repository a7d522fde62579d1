/*
 * Describes the one-flag record and the class name it is saved under.
 */
#include "persistence/BasicPersistence.h"

DESCRIBE(BasicPersistence, FIELDS(triggered) SAVED_AS("Tools.Gameplay.BasicPersistence"))
