#pragma once
#include "engine/animation/Animator.h"

// The emblem of the player's guilt. Each one puts out a candle.
class PlayerGuiltPanel : public engine::Component {
  COMPONENT(PlayerGuiltPanel, engine::Component)
  static constexpr int MAX_GUILT = 7;

  void SetGuiltLevel(int value, bool instantly);

 protected:
  void Wake() override { animator = Get<engine::Animator>(); }

 private:
  static constexpr const char* GUILT_LEVEL_KEY = "GUILT_LEVEL";
  engine::Ref<engine::Animator> animator;
};
