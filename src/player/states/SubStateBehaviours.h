#pragma once
#include "player/states/PlayerStateBehaviour.h"
#include "player/sword/VerticalAttack.h"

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

// The base of finishers and lunges: it blocks the input and gives the attack area its own dimensions.
class FarReachingBlow : public PlayerStateBehaviour {
  DESCRIBED(FarReachingBlow, PlayerStateBehaviour)
  VerticalAttack::AttackAreaDimensions AttackAreaDimensions;

 protected:
  void Enter() override;
  void Exit() override { _blocker.Release(); }

 private:
  StateBlocker _blocker;
};
