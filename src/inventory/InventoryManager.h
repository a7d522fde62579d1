#pragma once
#include "core/GameSystem.h"

// What the player owns and wears.
class InventoryManager : public GameSystem {
 public:
  enum class ItemType { Relic, Prayer, Bead, Quest, Collectible, Sword };
};
