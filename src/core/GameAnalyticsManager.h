#pragma once
#include "core/GameSystem.h"

// Starts the analytics client and reads its remote configuration.
class GameAnalyticsManager : public GameSystem {};
