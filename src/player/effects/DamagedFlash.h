#pragma once
#include <optional>

#include "core/util/GameplayUtils.h"
#include "engine/interface/Graphic.h"

// Colours the whole screen for a moment, in real time.
class DamagedFlash : public engine::Component {
  COMPONENT(DamagedFlash, engine::Component)
  enum class FLASHSTATE { OFF, UP, HOLD, DOWN };

  // Authored.
  engine::Colour color = engine::Colour::Red();
  float startAlpha = 0, maxAlpha = 1;
  float rampUpTime = 0.5f, holdTime = 0.5f, rampDownTime = 0.5f;

  void TookDamage();
  void drainTimerPool() { timerList.clear(); }

 protected:
  void Begin() override;
  void Tick() override;

 private:
  void Enter(FLASHSTATE next, float seconds);
  void Show(float alpha);

  FLASHSTATE state = FLASHSTATE::OFF;  // stays DOWN after a flash
  std::optional<Timer> timer;
  std::vector<Timer> timerList;        // at most the last timer, for the next flash
  bool isTimerStore = false;           // the flash is over and its timer is back in timerList
  engine::Ref<engine::Graphic> pixel;  // stretched over the screen
};
