#pragma once
#include "core/Ability.h"

// Drinks a flask: what others ask of it.
class Healing : public Ability {
 public:
  virtual void StopHeal() = 0;
};
