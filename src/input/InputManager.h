#pragma once
#include "core/GameSystem.h"

// The player's actions, and the named blockers that stop them.
class InputManager : public GameSystem {};
