#pragma once
#include "entities/StateMachine.h"
#include "player/states/PlayerStateBehaviour.h"

// The usual state of the player's StateMachine: the input steers him.
class Playing : public State {};

// DrivePlayer walks him: his abilities are stopped, his input is blocked and he can't be attacked.
class Driven : public State {
 public:
  void OnStateEnter() override;
  void Update() override;
  void OnStateExit() override;

 private:
  static void StopCastAbilities();
  static void SetInvincible(bool enableDamageArea);

  ClimbSuspension _ladders;
};
