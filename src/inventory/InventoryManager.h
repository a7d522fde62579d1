#pragma once
#include "core/GameSystem.h"

// What the player owns and wears.
class InventoryManager : public GameSystem {};
