#include "screen/ScreenFreezeManager.h"

// Slows the game down when its object appears.
class SlowdownOnAwake : public engine::Component {
  COMPONENT(SlowdownOnAwake, engine::Component)
  // Authored.
  engine::Curve slowTimeCurve;
  float duration = 2;  // seconds

 protected:
  void Wake() override {
    constexpr float kTimeScale = 0.1f;
    ScreenFreezeManager::SlowTime(kTimeScale, duration, slowTimeCurve);
  }
};

DESCRIBE(SlowdownOnAwake, FIELDS(slowTimeCurve, duration))
