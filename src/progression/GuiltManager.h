#pragma once
#include "core/GameSystem.h"

// The guilt that the player leaves behind at each death.
class GuiltManager : public GameSystem {};
