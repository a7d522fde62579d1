#pragma once
#include "entities/StateMachine.h"

// The player steers.
class Playing : public State {};

// A cutscene or a door walks the player.
class Driven : public State {
 public:
  void OnStateEnter() override;
  void Update() override;
  void OnStateExit() override;

 private:
  static void StopCastAbilities();
  static void SetInvincible(bool enableDamageArea);
};
