#pragma once
#include "player/states/PlayerStateBehaviour.h"
#include "player/sword/Parry.h"

// The player can't be hurt, and an attack press at any time in this state strikes the counter.
class ParrySuccessBehaviour : public PlayerStateBehaviour {
  DESCRIBED(ParrySuccessBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override { _zerizazu->Parry->Protect(true); }
  void Update(float) override;
  void Exit() override { _zerizazu->Parry->Protect(false); }
};

class ParryRepostBehaviour : public PlayerStateBehaviour {
  DESCRIBED(ParryRepostBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override { _zerizazu->Parry->Protect(true); }
  void Exit() override { _zerizazu->Parry->Protect(false); }
};

class GuardToIdleBehaviour : public PlayerStateBehaviour {
  DESCRIBED(GuardToIdleBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override { _blocker.Hold(); }
  void Exit() override { _blocker.Release(); }

 private:
  StateBlocker _blocker;
};
