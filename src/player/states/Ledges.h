#pragma once
#include "entities/motion/RootMotionDriver.h"
#include "player/states/PlayerStateBehaviour.h"

// Hanging by the hands, until the player pulls itself up or lets go.
class HangOnCliffLedeBehaviour : public PlayerStateBehaviour {
  DESCRIBED(HangOnCliffLedeBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  bool WantsDown(float time) const;
  engine::Ref<RootMotionDriver> rootMotionDriver;  // where a climb ends
  bool alreadySetCanClimbCliffLede = false;
};

class ClimbCliffLedeBehaviour : public PlayerStateBehaviour {
  DESCRIBED(ClimbCliffLedeBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;
};
