#pragma once
#include "core/Ability.h"

// A blow that gains strength while the button is held: what others ask of it.
class ChargedAttack : public Ability {
 public:
  bool IsChargingAttack = false;
  virtual bool IsAvailableSkilledAbility() const = 0;
};
