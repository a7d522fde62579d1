#pragma once
#include "core/GameSystem.h"

// Runs the boss-rush mode: timed courses of boss fights.
class BossRushManager : public GameSystem {
 public:
  enum class BossRushCourseMode { NORMAL, HARD };
  BossRushCourseMode currentCourseMode = BossRushCourseMode::NORMAL;  // of this run, or of the last one
  BossRushCourseMode GetCurrentBossRushMode() const { return currentCourseMode; }
};
