#pragma once
#include "entities/Ability.h"

// Drinks a flask: what others ask of it.
class Healing : public Ability {
 public:
  bool IsHealing = false;  // the flask is at his lips

  virtual void StopHeal() = 0;
};
