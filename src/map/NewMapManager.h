#pragma once
#include "core/GameSystem.h"

// The cells of the world map, with its marks and secrets.
class NewMapManager : public GameSystem {};
