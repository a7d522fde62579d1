#pragma once
#include "core/Core.h"
#include "engine/interface/Text.h"

class RumbleData;

// The countdown of a timed challenge. While it is shown it takes the place of the tears counter.
class VevidaTimer : public engine::Component {
  COMPONENT(VevidaTimer, engine::Component)
  // Authored.
  engine::Ref<engine::Text> Text;
  engine::Colour NotStartedColor, RunningColor, CompletedColor, FailedColor;
  engine::Ref<RumbleData> Rumble;  // of the last ten seconds

  static Core::SimpleEvent OnTimerRunOut;

  float targetTime = 0, remainingTime = 0;  // seconds
  bool isTimerRunning = false;

  void SetTargetTime(float seconds) { targetTime = remainingTime = seconds; }
  void Show();
  void Hide();
  void StartTimer();
  void StopTimer(bool completed);

 protected:
  void Begin() override { Hide(); }
  void Tick() override;

 private:
  static constexpr const char* lastTenSecondsEvent = "event:/SFX/UI/TimerLastSeconds";
  static constexpr const char* failEvent = "event:/SFX/UI/TimeFail";

  void OnPlayerDead() { StopTimer(false); }
  void CountDown();
  void Hurry();

  bool lastTenSecondsEventPlayed = false;
};
