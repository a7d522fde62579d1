#pragma once
#include "enemies/framework/Enemy.h"

// A man of straw to train on. It does nothing, but hurts whoever runs into it.
class CombatDummy : public Enemy {
  COMPONENT(CombatDummy, Enemy)
  CombatDummy() { hitSteps = {HitStep::Hurt, HitStep::React, HitStep::Death, HitStep::Flash}; }

 protected:
  void React(const Hit& hit) override;  // plays the hit's sound and "HURT", and shows what it loses
};
