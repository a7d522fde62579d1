#pragma once
#include "core/GameSystem.h"

// Decides where the player appears, and makes it appear.
class SpawnManager : public GameSystem {};
