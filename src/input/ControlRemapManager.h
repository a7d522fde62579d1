#pragma once
#include "core/GameSystem.h"

// Keys and buttons as the player has set them.
class ControlRemapManager : public GameSystem {};
