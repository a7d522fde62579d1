/*
 * Picks one of three authored durations by damage type: Simple shares Normal's, Stunt and
 * OptionalStunt share Heavy's, and a value outside the enum gives 0.
 */
#include "entities/combat/LevelSleepTime.h"

DESCRIBE(LevelSleepTime, FIELDS(Normal, Heavy, Critical))

float LevelSleepTime::GetHitSleepTime(const Hit& hit) const {
  switch (hit.DamageType) {
    case DamageType::Normal:
    case DamageType::Simple:
      return Normal;
    case DamageType::Heavy:
    case DamageType::Stunt:
    case DamageType::OptionalStunt:
      return Heavy;
    case DamageType::Critical:
      return Critical;
  }
  return 0;
}
