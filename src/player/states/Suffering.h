#pragma once
#include "player/states/PlayerStateBehaviour.h"

// Wounds, falls and deaths, and the flask that helps against them.

// Staggering back. Who bore it to its end can't be struck again at once.
class GroundHurtBehaviour : public PlayerStateBehaviour {
  DESCRIBED(GroundHurtBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  static engine::Sequence StayUnattacable(engine::Ref<Zerizazu> player, float seconds);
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

// On the ground after a throw, and up again. The dead stay there.
class GroundingOverBehaviour : public PlayerStateBehaviour {
  DESCRIBED(GroundingOverBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  bool _animationSoundEffect = false;  // it was heard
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

class PlayerDeathSpikeBehaviour : public PlayerStateBehaviour {
  DESCRIBED(PlayerDeathSpikeBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override { _zerizazu->IsImpaled = false; }
};
