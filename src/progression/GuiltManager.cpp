#include "progression/GuiltManager.h"

#include "engine/scene/Object.h"

DESCRIBE(GuiltConfigData,
         FIELDS(fervourGainFactor, fervourMaxFactor, purgeGainFactor, maxDeathsDrops, dropPrefab, MaxDistanceToLink))
