#pragma once
#include "core/EntityStatus.h"
#include "persistence/PersistentObject.h"

// Marks where the player arrives when he travels to the TeleportDestination that names `telportName`.
class Teleport : public PersistentObject {
  COMPONENT(Teleport, PersistentObject)
  std::string telportName;
  EntityOrientation spawnOrientation = EntityOrientation::Right;
  bool showOnMap = false;
};
