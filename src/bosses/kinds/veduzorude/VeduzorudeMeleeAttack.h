#pragma once
#include "enemies/attacks/LastingAttacks.h"

SUBCLASS(VeduzorudeWeapon, EnemyWeapon)

// One blow of the boss, with a VeduzorudeWeapon and its area on or below its object. It strikes when the window of the
// animation opens, and again whenever something enters the area while it is open.
SUBCLASS(VeduzorudeMeleeAttack, EnterAreaAttack)

// The damage of its beams. Without a BeamAttackOwner they belong to the boss of the scene.
class VeduzorudeBeamAttack : public BossBeamAttack {
  COMPONENT(VeduzorudeBeamAttack, BossBeamAttack)
  VeduzorudeBeamAttack() { damageElement = DamageElement::Magic; }

 protected:
  void OnAwake() override;
};
