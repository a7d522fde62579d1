#pragma once
#include "entities/motion/RootMotionDriver.h"
#include "player/states/PlayerStateBehaviour.h"

// The player hangs from a ledge with his controller off, until he climbs up or lets go.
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
