#pragma once
#include "core/GameSystem.h"

// News of versions that the player has not read yet.
class PatchNotesManager : public GameSystem {};
