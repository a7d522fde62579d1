#pragma once
#include "core/GameSystem.h"

// Cutscenes.
class Cinematics : public GameSystem {};
