#pragma once
#include "core/GameSystem.h"

// Plays sounds by catalogue key, by event path or under a name.
class FMODAudioManager : public GameSystem {};
