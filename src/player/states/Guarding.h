/*
 * Shields the player during the parry's success and answer, blocks input on the way from guard to
 * idle, and declares the steps of the charged blow. The shield and the block are set on Enter and
 * taken back on Exit, so they last no longer than their state.
 */
#pragma once
#include "player/states/PlayerStateBehaviour.h"

// The parry and its answer, and the blow that gathers strength.

class ParrySuccessBehaviour : public PlayerStateBehaviour {
  DESCRIBED(ParrySuccessBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override { _zerizazu->Status.Invulnerable = true; }
  // Set again at each update, so that if other code clears the flag during the state, it comes
  // back.
  void Update(float) override { _zerizazu->Status.Invulnerable = true; }
  void Exit() override { _zerizazu->Status.Invulnerable = false; }
};

// Here the flag is set once, on Enter; if it is cleared during the clip, it stays cleared.
class ParryRepostBehaviour : public PlayerStateBehaviour {
  DESCRIBED(ParryRepostBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override { _zerizazu->Status.Invulnerable = true; }
  void Exit() override { _zerizazu->Status.Invulnerable = false; }
};

class GuardToIdleBehaviour : public PlayerStateBehaviour {
  DESCRIBED(GuardToIdleBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override { _blocker.Hold(); }
  void Exit() override { _blocker.Release(); }

 private:
  StateBlocker _blocker;
};

// ---- a blow that gathers strength, in this order

class StartChargingAttackBehaviour : public PlayerStateBehaviour {
  DESCRIBED(StartChargingAttackBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
};

// Overrides nothing: the base class's behaviour is all that this step needs.
class ChargingAttackBehaviour : public PlayerStateBehaviour {
  DESCRIBED(ChargingAttackBehaviour, PlayerStateBehaviour)
};

class ChargedAttackEffectBehaviour : public PlayerStateBehaviour {
  DESCRIBED(ChargedAttackEffectBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float) override { _zerizazu->IsAttackCharged = true; }
};

class ChargedAttackBehaviour : public PlayerStateBehaviour {
  DESCRIBED(ChargedAttackBehaviour, PlayerStateBehaviour)
 public:
  // Becomes the player's CurrentOutputDamage when the blow begins.
  int DamageAmount = 0;
  glm::vec2 attackAreaSize{5.25f, 3.26f}, attackAreaOffset{0.82f, 2.26f};

 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  static constexpr HitWindow kHits{0.25f, 0.75f};
  // The attack area's offset from before the blow. Enter has to save it before Update applies
  // attackAreaOffset.
  glm::vec2 defaultAttackAreaOffset{0};
};
