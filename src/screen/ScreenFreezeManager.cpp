/*
 * Runs one slowdown at a time as a sequence: it waits out a pause and the lapse, leads the level's
 * time scale along the curve, and then restores full speed.
 */
#include "screen/ScreenFreezeManager.h"

#include "core/LogicManager.h"
#include "engine/math/Motion.h"
#include "engine/scene/Time.h"
#include "levels/LevelInitializer.h"

DESCRIBE(ScreenFreezeManager)

// Whether a pause, or anything else, has stopped the level's time.
static bool Paused() {
  const LevelInitializer* level = Core::Logic->CurrentLevelConfig;
  return level && level->TimeScaleReal <= 0;
}

static void SetLevelTimeScale(float scale) {
  LevelInitializer* level = Core::Logic->CurrentLevelConfig;
  // A paused level is left alone, or a freeze would set its time running again.
  if (level && !Paused()) level->SetTimeScale(scale);
}

void ScreenFreezeManager::Freeze(float timeScale, float duration, float lapse, engine::Curve curve) {
  if (currentFreeze) {
    currentFreeze.Stop();
    // The stopped sequence never reaches its closing lines, so full speed is restored here before
    // the next one reads its starting speed.
    SetLevelTimeScale(1);
  }
  Start(Frozen(timeScale, duration, lapse, std::move(curve)), currentFreeze);
}

void ScreenFreezeManager::SlowTime(float timeScale, float duration, const engine::Curve& curve) {
  if (ScreenFreezeManager* freeze = Core::Logic->ScreenFreeze()) freeze->Freeze(timeScale, duration, 0, curve);
}

engine::Sequence ScreenFreezeManager::Frozen(float timeScale, float duration, float lapse, engine::Curve curve) {
  constexpr float kSlowest = 0.1f;
  IsScreenFreeze = true;
  const float origin = Paused() ? 1 : engine::Time::scale;  // a pause ends at full speed
  co_await engine::Until([] { return !Paused(); });
  co_await engine::RealSeconds(lapse);
  // A duration of 0 still gets one pass, with a share of 1.
  for (float counter = 0; counter <= duration;) {
    if (!Paused()) {
      const float share = curve.Empty() || duration <= 0 ? 1 : std::clamp(curve.At(counter / duration), 0.f, 1.f);
      // From 1 towards 0.1, a share of 0.5 gives 0.55. The lower bound matters: a scale of 0 would
      // read as a pause.
      SetLevelTimeScale(std::clamp(engine::Lerp(origin, timeScale, share), kSlowest, 1.f));
      counter += engine::Time::unscaledDelta;
    }
    co_await engine::NextFrame();
  }
  SetLevelTimeScale(1);
  IsScreenFreeze = false;
  if (LevelInitializer* level = Core::Logic->CurrentLevelConfig) level->IsSleeping = false;
}
