#pragma once
#include "enemies/attacks/LastingAttacks.h"

// The damage of the beams of the burnt face and of the ink lady. Without a BeamAttackOwner they belong to the burnt
// face.
class ZadudIdevBeamAttack : public BossBeamAttack {
  COMPONENT(ZadudIdevBeamAttack, BossBeamAttack)
  ZadudIdevBeamAttack() { damageElement = DamageElement::Magic; }

 protected:
  void OnAwake() override;
};
