#pragma once
#include "core/GameSystem.h"

// Knows which patch notes the player has not seen yet.
class PatchNotesManager : public GameSystem {};
