#pragma once
#include "core/GameSystem.h"

// The colours that the player character can wear.
class ColorPaletteManager : public GameSystem {};
