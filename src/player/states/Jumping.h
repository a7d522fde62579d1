#pragma once
#include "player/states/PlayerStateBehaviour.h"

// Dropping through a one-way floor. Until the player is through, nothing hurts and nobody steers.
class JumpOffBehaviour : public PlayerStateBehaviour {
  DESCRIBED(JumpOffBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  static engine::Sequence StandUp(engine::Ref<Zerizazu> player);
  StateBlocker _blocker;
};

class FallingBehaviour : public PlayerStateBehaviour {
  DESCRIBED(FallingBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
};
