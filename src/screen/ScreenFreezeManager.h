#pragma once
#include "engine/math/Curve.h"
#include "engine/scene/Component.h"

// Slows the game down for a moment when a heavy blow lands: ScreenFreezeManager::SlowTime(0.1f, 0.5f).
class ScreenFreezeManager : public engine::Component {
  COMPONENT(ScreenFreezeManager, engine::Component)
  bool IsScreenFreeze = false;

  // Seconds are real ones. The curve leads from the present speed (0) to the time scale (1); without one it holds at
  // once. Time never runs slower than a tenth, and a paused game stays as it is.
  void Freeze(float timeScale, float duration, float lapse = 0, engine::Curve curve = {});
  // The same by the one in the loaded scenes, if there is one.
  static void SlowTime(float timeScale, float duration, const engine::Curve& curve = {});

 private:
  engine::Sequence Frozen(float timeScale, float duration, float lapse, engine::Curve curve);
  engine::SequenceHandle currentFreeze;
};
