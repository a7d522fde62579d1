#pragma once
#include "core/GameSystem.h"

// Progress towards the achievements.
class AchievementsManager : public GameSystem {};
