#pragma once
#include "core/EntityStatus.h"
#include "persistence/PersistentObject.h"

// Where a journey to this level ends.
class Teleport : public PersistentObject {
  COMPONENT(Teleport, PersistentObject)
  std::string telportName;
  EntityOrientation spawnOrientation = EntityOrientation::Right;
  bool showOnMap = false;
};
