#pragma once
#include "enemies/attacks/LastingAttacks.h"

// What hurts in the beams of the burnt face and of the ink lady: magic that no dash avoids.
class ZadudIdevBeamAttack : public TickingBeamAttack {
  COMPONENT(ZadudIdevBeamAttack, TickingBeamAttack)
  std::string BeamAttackSoundFx;  // authored: the sound of its hits

  engine::Ref<::AttackArea> AttackArea;

  void FireAttack() { Attack(_beamHit); }
  void CreateHit() override;
  void SetDamage(int amount) override;  // ignores a negative one

 protected:
  void OnAwake() override;
  void OnStart() override;
};
