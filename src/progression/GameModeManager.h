#pragma once
#include "core/GameSystem.h"

// Which kind of game is running, and the balance charts that fit it.
class GameModeManager : public GameSystem {};
