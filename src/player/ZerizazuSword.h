#pragma once
#include "entities/Weapon.h"

// The player's sword: what others ask of it.
class ZerizazuSword : public Weapon {
 public:
  virtual bool IsEnemySameDirection(const engine::Object* attacker) const = 0;  // it looks at the player, if that is asked for
};
