#pragma once
#include "core/EntityStatus.h"
#include "core/PersistentObject.h"

// An altar where the player kneels, rests and saves, and comes back to after a death.
class PrieDieu : public PersistentObject {
  COMPONENT(PrieDieu, PersistentObject)
  EntityOrientation spawnOrientation = EntityOrientation::Right;
  bool Ligthed = false;  // it was used
};
