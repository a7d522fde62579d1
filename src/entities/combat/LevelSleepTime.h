#pragma once
#include "entities/combat/Hit.h"

// The length of the hit-stop in real seconds, by the hit's damage type.
struct LevelSleepTime {
  RECORD(LevelSleepTime)
  float Normal = 0, Heavy = 0, Critical = 0;
  float GetHitSleepTime(const Hit& hit) const;
};
