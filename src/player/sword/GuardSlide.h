#pragma once
#include "entities/Ability.h"
#include "entities/combat/Hit.h"

// Slides back behind the raised sword: what others ask of it.
class GuardSlide : public Ability {
 public:
  virtual void CastSlide(const Hit& hit) = 0;
};
