#pragma once
#include "player/effects/StepDust.h"
#include "player/states/PlayerStateBehaviour.h"

// The states "Idle" and "Idle Mode".
class IdleAnimatonBehaviour : public PlayerStateBehaviour {
  DESCRIBED(IdleAnimatonBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Exit() override;
};

SUBCLASS(RunStartBehaviour, PlayerStateBehaviour)

// Selects the kind of dust that the state's GetStepDust events show.
class MoveAnimationBehaviour : public PlayerStateBehaviour {
  DESCRIBED(MoveAnimationBehaviour, PlayerStateBehaviour)
  StepDust::StepDustType stepDustType = StepDust::StepDustType::Running;

 protected:
  void Enter() override;
};

// Blocks the input while the player draws his sword after a conversation.
class SheathedToIdleBehaviour : public PlayerStateBehaviour {
  DESCRIBED(SheathedToIdleBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override { _blocker.Hold(); }
  void Exit() override { _blocker.Release(); }

 private:
  StateBlocker _blocker;
};
