#pragma once
#include "core/GameSystem.h"

// Holds the console scripts that ship with the game.
class SharedCommands : public GameSystem {};
