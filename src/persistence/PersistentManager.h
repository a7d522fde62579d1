#pragma once
#include "core/GameSystem.h"

// Saves and loads the game in its slots.
class PersistentManager : public GameSystem {};
