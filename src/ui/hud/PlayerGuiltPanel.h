#pragma once
#include "engine/animation/Animator.h"

// The guilt emblem: one candle goes out for each guilt drop that lies in the world.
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
