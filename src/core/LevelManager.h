#pragma once
#include "core/GameSystem.h"

// Knows every level and moves the player from one to another.
class LevelManager : public GameSystem {};
