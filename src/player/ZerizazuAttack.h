#pragma once
#include "entities/Attack.h"
#include "entities/Weapon.h"

// The player's sword arm: what others ask of it.
class ZerizazuAttack : public Attack {
 public:
  bool IsRunningCombo = false;  // the third blow
  engine::Ref<Weapon> CurrentZerizazuWeapon;
  virtual float AttackSpeed() const = 0;
  virtual void ResetCombo() = 0;  // what it struck is dead
};
