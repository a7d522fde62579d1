#pragma once
#include "core/GameSystem.h"

// What the player gave at the alms box, and what it brings.
class AlmsManager : public GameSystem {};
