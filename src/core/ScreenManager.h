#pragma once
#include "core/GameSystem.h"

// Draws the game on a virtual screen of 640 by 360 and fits it to the device's.
class ScreenManager : public GameSystem {};
