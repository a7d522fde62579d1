#include "player/effects/DamagedFlash.h"

#include <glm/common.hpp>

DESCRIBE(DamagedFlash, FIELDS(pixel, color, startAlpha, maxAlpha, rampUpTime, holdTime, rampDownTime) CALLS(TookDamage))

void DamagedFlash::TookDamage() { Enter(FLASHSTATE::UP, rampUpTime); }

void DamagedFlash::Enter(FLASHSTATE next, float seconds) {
  state = next;
  timer.emplace(seconds);
}

void DamagedFlash::Tick() {
  if (state == FLASHSTATE::OFF) return;
  const bool over = timer->UpdateAndTest();
  if (state == FLASHSTATE::UP) {
    Show(glm::mix(startAlpha, maxAlpha, timer->Elapsed()));
    if (over) Enter(FLASHSTATE::HOLD, holdTime);
  } else if (state == FLASHSTATE::HOLD) {
    if (over) Enter(FLASHSTATE::DOWN, rampDownTime);
  } else {
    Show(glm::mix(maxAlpha, startAlpha, timer->Elapsed()));
    if (over) state = FLASHSTATE::OFF;
  }
}

void DamagedFlash::Show(float alpha) {
  if (pixel) pixel->colour = color.WithAlpha(alpha);
}
