#pragma once
#include "entities/combat/Hit.h"

// Real seconds for which the game holds its breath when a blow lands, by its strength.
struct LevelSleepTime {
  RECORD(LevelSleepTime)
  float Normal = 0, Heavy = 0, Critical = 0;
  float GetHitSleepTime(const Hit& hit) const;
};
