#pragma once
#include "core/GameSystem.h"

// The handicaps that the player took on.
class PenitenceManager : public GameSystem {};
