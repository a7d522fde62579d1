/*
 * Runs a countdown that takes the place of the tears counter while it is shown. StartTimer goes on
 * from the value in remainingTime without setting it, Tick lowers and prints it, and StopTimer
 * ends the run when time is up, the player dies or a caller asks.
 */
#include "ui/hud/VevidaTimer.h"

#include <cmath>

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "engine/scene/Time.h"
#include "engine/scripts/LevelScript.h"
#include "input/InputManager.h"
#include "input/RumbleSystem.h"
#include "player/Zerizazu.h"
#include "ui/UIController.h"

DESCRIBE(VevidaTimer, FIELDS(Text, NotStartedColor, RunningColor, CompletedColor, FailedColor, Rumble))

Core::SimpleEvent VevidaTimer::OnTimerRunOut;

void VevidaTimer::Show() {
  Text->colour = NotStartedColor;
  UIController::instance->HidePurgePoints();
  Host().SetActive(true);
}

void VevidaTimer::Hide() {
  Text->colour = NotStartedColor;
  Host().SetActive(false);
  UIController::instance->ShowPurgePoints();
}

void VevidaTimer::StartTimer() {
  isTimerRunning = true;
  Text->colour = RunningColor;
  lastTenSecondsEventPlayed = false;
  Zerizazu* player = Core::Logic->Zerizazu;
  if (!player) return;
  player->OnDead.Remove(this, &VevidaTimer::OnPlayerDead);
  player->OnDead.Add(this, &VevidaTimer::OnPlayerDead);
}

void VevidaTimer::StopTimer(bool completed) {
  isTimerRunning = false;
  Text->colour = completed ? CompletedColor : FailedColor;
  Core::Audio->StopNamedSound(lastTenSecondsEvent);
  // The exact comparison works because CountDown sets 0 before it calls here; a stop with time
  // left raises neither event.
  if (remainingTime == 0) {
    engine::LevelScript::Broadcast("ON TIMER RUNS OUT");
    OnTimerRunOut();
  }
  if (Zerizazu* player = Core::Logic->Zerizazu) player->OnDead.Remove(this, &VevidaTimer::OnPlayerDead);
}

void VevidaTimer::Tick() {
  if (isTimerRunning && remainingTime > 0) CountDown();
  // Rounding to milliseconds first keeps 0.29 from showing as 28 through float error. 83.456
  // seconds become 8345 hundredths, shown as 01 : 23 : 45.
  const int hundredths = int(std::lround(remainingTime * 1000)) / 10;
  Text->text = Formatted("%02d : %02d : %02d", hundredths / 6000, hundredths / 100 % 60, hundredths % 100);
}

void VevidaTimer::CountDown() {
  constexpr float kLastSeconds = 10;
  remainingTime -= engine::Time::delta;
  if (remainingTime <= 0) {
    remainingTime = 0;
    StopTimer(false);
    Core::Audio->PlaySfx(failEvent);
  } else if (remainingTime < kLastSeconds) {
    Hurry();
  }
}

void VevidaTimer::Hurry() {
  // The sound starts once for each run, under its own name, by which StopTimer can end it. The
  // rumble is applied again whenever the last one is over.
  if (!std::exchange(lastTenSecondsEventPlayed, true))
    Core::Audio->PlayNamedSound(lastTenSecondsEvent, lastTenSecondsEvent);
  if (Rumble && !Core::Input->IsRumbling()) Core::Input->ApplyRumble(Rumble);
}
