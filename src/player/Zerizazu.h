#pragma once
#include "entities/Entity.h"
#include "entities/LevelSleepTime.h"

// The player character.
class Zerizazu : public Entity {
  COMPONENT(Zerizazu, Entity)
  // Authored.
  ::LevelSleepTime LevelSleepTime;
};
