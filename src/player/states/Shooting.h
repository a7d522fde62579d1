#pragma once
#include "player/states/PlayerStateBehaviour.h"

// The state "GroundRangeAttack": the player stands still and takes no input until the blade is thrown.
class GroundRangeAttackBehaviour : public PlayerStateBehaviour {
  DESCRIBED(GroundRangeAttackBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Exit() override;

 private:
  StateBlocker _blocker;
};

// The same in the air: he hangs there without gravity, and gets his horizontal speed back afterwards.
class MidAirRangeAttackBehaviour : public GroundRangeAttackBehaviour {
  DESCRIBED(MidAirRangeAttackBehaviour, GroundRangeAttackBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  glm::vec3 _accumulatedVelocity{0};
};
