#pragma once
#include "core/Ability.h"

// A heavy blow throws the player through the air: what others ask of it.
class ThrowBack : public Ability {
 public:
  bool IsThrown = false;
};
