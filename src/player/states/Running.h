#pragma once
#include "player/effects/StepDust.h"
#include "player/states/PlayerStateBehaviour.h"

// Whatever the player did before, it is over.
class IdleAnimatonBehaviour : public PlayerStateBehaviour {
  DESCRIBED(IdleAnimatonBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Exit() override;
};

class RunStartBehaviour : public PlayerStateBehaviour {
  DESCRIBED(RunStartBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
};

// Each way of running raises its own dust.
class MoveAnimationBehaviour : public PlayerStateBehaviour {
  DESCRIBED(MoveAnimationBehaviour, PlayerStateBehaviour)
 public:
  StepDust::StepDustType stepDustType = StepDust::StepDustType::Running;

 protected:
  void Enter() override;
};

// After a talk the sword comes out again, which takes its time.
class SheathedToIdleBehaviour : public PlayerStateBehaviour {
  DESCRIBED(SheathedToIdleBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override { _blocker.Hold(); }
  void Exit() override { _blocker.Release(); }

 private:
  StateBlocker _blocker;
};
