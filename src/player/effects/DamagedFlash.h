#pragma once
#include <optional>

#include "core/GameplayUtils.h"
#include "engine/interface/Graphic.h"

// Colours the whole screen for a moment, in real time.
class DamagedFlash : public engine::Component {
  COMPONENT(DamagedFlash, engine::Component)
  enum class FLASHSTATE { OFF, UP, HOLD, DOWN };

  // Authored.
  engine::Ref<engine::Graphic> pixel;  // over the whole screen
  engine::Colour color = engine::Colour::Red();
  float startAlpha = 0, maxAlpha = 1;
  float rampUpTime = 0.5f, holdTime = 0.5f, rampDownTime = 0.5f;

  void TookDamage();

 protected:
  void Begin() override { Show(startAlpha); }
  void Tick() override;

 private:
  void Enter(FLASHSTATE next, float seconds);
  void Show(float alpha);

  FLASHSTATE state = FLASHSTATE::OFF;
  std::optional<Timer> timer;
};
