#pragma once
#include "core/GameSystem.h"

// Command scripts that every developer has.
class SharedCommands : public GameSystem {};
