#pragma once
#include "core/GameSystem.h"

// The game's overall state, the player, and the configuration of the current level.
class LogicManager : public GameSystem {};
