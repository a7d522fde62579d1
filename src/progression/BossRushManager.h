#pragma once
#include "core/GameSystem.h"

// Courses of bosses against the clock.
class BossRushManager : public GameSystem {};
