/*
 * Fades a colour in over the screen, holds it and fades it out after TookDamage. Tick advances the
 * timer of the current phase, and Enter sets up the next phase with its authored length.
 */
#include "player/effects/DamagedFlash.h"

#include <glm/common.hpp>

#include "engine/content/Assets.h"
#include "engine/content/Copy.h"

DESCRIBE(DamagedFlash, FIELDS(color, startAlpha, maxAlpha, rampUpTime, holdTime, rampDownTime) CALLS(TookDamage))

void DamagedFlash::Begin() {
  pixel = engine::Copy(*engine::Assets::Template("effects/screen-flash"), &Host()).GetBelow<engine::Graphic>();
  Show(startAlpha);
}

void DamagedFlash::TookDamage() {
  // A hit during a flash starts again at UP, from startAlpha.
  isTimerStore = false;
  Enter(FLASHSTATE::UP, rampUpTime);
}

void DamagedFlash::Enter(FLASHSTATE next, float seconds) {
  state = next;
  // Empty at the first flash and between phases, as only a finished flash gives its timer back.
  if (timerList.empty()) timerList.emplace_back(seconds);
  timer = timerList.back();
  timerList.pop_back();
  timer->SetTotalTime(seconds);
  timer->Rewind();
}

void DamagedFlash::Tick() {
  if (state == FLASHSTATE::OFF || isTimerStore) return;
  const bool over = timer->UpdateAndTest();
  if (state == FLASHSTATE::UP) {
    Show(glm::mix(startAlpha, maxAlpha, timer->Elapsed()));
    if (over) Enter(FLASHSTATE::HOLD, holdTime);
  } else if (state == FLASHSTATE::HOLD) {
    if (over) Enter(FLASHSTATE::DOWN, rampDownTime);
  } else {
    Show(glm::mix(maxAlpha, startAlpha, timer->Elapsed()));
    isTimerStore = over;
    if (over) timerList.push_back(*timer);
  }
}

void DamagedFlash::Show(float alpha) {
  color.a = alpha;
  pixel->colour = color;
}
