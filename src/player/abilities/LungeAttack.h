#pragma once
#include "core/Ability.h"

// A thrust out of the dash: what others ask of it.
class LungeAttack : public Ability {
 public:
  virtual bool IsAvailable() const = 0;
  virtual void PlayLungeAnimByLevelReached() = 0;
};
