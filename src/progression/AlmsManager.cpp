#include "progression/AlmsManager.h"

#include <algorithm>

DESCRIBE(AlmsConfigData,
         FIELDS(Level2PrieDieus, Level3PrieDieus, SoundAddedOk, SoundChange, SoundNewTier, SoundChangeUpdate,
                InitialDelay, NumberSpeed, MaxNumber, NumberFactorByTime, TearsToUnlock))

std::vector<int> AlmsConfigData::GetTearsList() const {
  std::vector<int> tears = TearsToUnlock;
  std::ranges::sort(tears);
  return tears;
}
