#include "player/Zerizazu.h"

DESCRIBE(Zerizazu, FIELDS(LevelSleepTime))
