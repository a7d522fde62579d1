#pragma once
#include "player/states/PlayerStateBehaviour.h"

// The behaviours of groups of states in the player's graph. They are entered and left with each state of the group.

class GroundAttackSubStateBehaviour : public PlayerStateBehaviour {
  DESCRIBED(GroundAttackSubStateBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  bool IsGuarding() const;
  static engine::Sequence PauseClimbing(engine::Ref<Zerizazu> player);
  engine::SequenceHandle _climbPause;
};

class AirAttackSubStateBehaviour : public PlayerStateBehaviour {
  DESCRIBED(AirAttackSubStateBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Exit() override;

 private:
  ClimbSuspension _ladders;
};

class ChargeAttackSubStateBehaviour : public PlayerStateBehaviour {
  DESCRIBED(ChargeAttackSubStateBehaviour, PlayerStateBehaviour)
 protected:
  void Update(float time) override;
  void Exit() override { _animator->speed = 1; }
};

class CrouchSubStateBehaviour : public PlayerStateBehaviour {
  DESCRIBED(CrouchSubStateBehaviour, PlayerStateBehaviour)
 protected:
  void Update(float time) override;
};

class HurtSubStateBehaviour : public PlayerStateBehaviour {
  DESCRIBED(HurtSubStateBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  bool IsThrown() const;
  ClimbSuspension _ladders;
};

class LadderClimbingSubStateBehaviour : public PlayerStateBehaviour {
  DESCRIBED(LadderClimbingSubStateBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
};

SUBCLASS(CliffLedeSubStateBehaviour, PlayerStateBehaviour)
SUBCLASS(DashSubStateBehaviour, PlayerStateBehaviour)
