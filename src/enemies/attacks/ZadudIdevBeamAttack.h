#pragma once
#include "enemies/attacks/LastingAttacks.h"

// What hurts in the beams of the burnt face and of the ink lady.
class ZadudIdevBeamAttack : public BossBeamAttack {
  COMPONENT(ZadudIdevBeamAttack, BossBeamAttack)
  ZadudIdevBeamAttack() { damageElement = DamageElement::Magic; }

 protected:
  void OnAwake() override;
};
