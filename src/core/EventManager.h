#pragma once
#include "core/GameSystem.h"

// The game's named flags and named events.
class EventManager : public GameSystem {};
