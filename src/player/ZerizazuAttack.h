#pragma once
#include "entities/Attack.h"
#include "entities/Weapon.h"

// The player's sword arm: what others ask of it.
class ZerizazuAttack : public Attack {
 public:
  bool IsRunningCombo = false;  // the third blow
  engine::Ref<Weapon> CurrentZerizazuWeapon;
  bool WindowAttackOpen = false;  // now the blade cuts
  virtual float AttackSpeed() const = 0;
  virtual void ClearHitEntityList() = 0;  // the next blow may strike them again
  virtual void ResetCombo() = 0;          // what it struck is dead
};
