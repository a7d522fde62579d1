#pragma once
#include "core/EntityStatus.h"
#include "core/PersistentObject.h"

// Leads to a door of another level.
class Door : public PersistentObject {
  COMPONENT(Door, PersistentObject)
  std::string identificativeName;
  std::string targetScene, targetDoor;
  engine::Ref<engine::Object> spawnPoint;  // where the player comes out; none: at the door itself
  EntityOrientation exitOrientation = EntityOrientation::Right;
};
