#pragma once
#include "core/GameSystem.h"

// The zones of the world, and what is revealed of them.
class MapManager : public GameSystem {};
