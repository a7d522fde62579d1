/*
 * Declares the states of a charged blow, from the start of charging to the blow itself.
 */
#pragma once
#include "player/states/PlayerStateBehaviour.h"

class StartChargingAttackBehaviour : public PlayerStateBehaviour {
  DESCRIBED(StartChargingAttackBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
};

SUBCLASS(ChargingAttackBehaviour, PlayerStateBehaviour)

class ChargedAttackEffectBehaviour : public PlayerStateBehaviour {
  DESCRIBED(ChargedAttackEffectBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  // Sets the flag at every update; this class has no Exit to clear it,
  // ChargedAttackBehaviour::Exit does that.
  void Update(float) override { _zerizazu->IsAttackCharged = true; }
};

class ChargedAttackBehaviour : public PlayerStateBehaviour {
  DESCRIBED(ChargedAttackBehaviour, PlayerStateBehaviour)
 public:
  int DamageAmount = 0;  // as in AttackBehaviour
  glm::vec2 attackAreaSize{5.25f, 3.26f}, attackAreaOffset{0.82f, 2.26f};

 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  static constexpr HitWindow kHits{0.25f, 0.75f};
  // Update passes its time to this window, which decides when the blow can hit.
  glm::vec2 defaultAttackAreaOffset{0};
};
