#pragma once
#include "core/GameSystem.h"

// Knows which colour palettes (skins) of the player character are unlocked, and which is in use.
class ColorPaletteManager : public GameSystem {};
