#pragma once
#include "enemies/attacks/ProjectileAttacks.h"

class Zerizazu;

// The launcher of a bead's effect, on a child of the player. Its damage is its authored amount plus his strength.
class CloisteredGemProjectileAttack : public BossStraightProjectileAttack {
  COMPONENT(CloisteredGemProjectileAttack, BossStraightProjectileAttack)
  bool useStrengthDamageBonus = false;  // authored; without it the damage never changes

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void SetProjectileDamage();

  engine::Ref<Zerizazu> zerizazu;
  int _ownDamage = 0;
  float currentZerizazuStregth = 0;  // the strength that the damage holds now
};
