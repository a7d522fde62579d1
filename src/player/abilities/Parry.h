#pragma once
#include "core/Ability.h"
#include "entities/Hit.h"

// Turns a blow aside in the right moment: what others ask of it.
class Parry : public Ability {
 public:
  bool IsOnParryChance = false;  // this is the moment
  virtual bool CheckParry(const Hit& hit) = 0;
};
