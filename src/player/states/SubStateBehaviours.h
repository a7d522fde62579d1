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
