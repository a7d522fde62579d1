#pragma once
#include "player/states/PlayerStateBehaviour.h"

// The behaviours of the hurt, throw, flask and death states.

// The state "Hurt". The player is pushed back and can't be attacked; if it runs to its end, he recovers.
class GroundHurtBehaviour : public PlayerStateBehaviour {
  DESCRIBED(GroundHurtBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  bool _animCompleted = false;
};

class AirHurtBehaviour : public PlayerStateBehaviour {
  DESCRIBED(AirHurtBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
};

class FallingOverBehaviour : public PlayerStateBehaviour {
  DESCRIBED(FallingOverBehaviour, PlayerStateBehaviour)
 protected:
  void Update(float time) override;
};

// The player gets up after a throw, and recovers. If he is dead, the animator stops instead.
class GroundingOverBehaviour : public PlayerStateBehaviour {
  DESCRIBED(GroundingOverBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  bool _animationSoundEffect = false;  // the sound has been played
};

class HealingBehaviour : public PlayerStateBehaviour {
  DESCRIBED(HealingBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override { _blocker.Hold(); }
  void Exit() override;

 private:
  StateBlocker _blocker;
};

class PlayerDeathAnimationBehaviour : public PlayerStateBehaviour {
  DESCRIBED(PlayerDeathAnimationBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
};

class PlayerDeathFallBehaviour : public PlayerStateBehaviour {
  DESCRIBED(PlayerDeathFallBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
};

void Smash(Zerizazu& player);  // he has fallen too deep
