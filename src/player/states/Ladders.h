#pragma once
#include "player/states/PlayerStateBehaviour.h"

// The player steps from the ground onto a ladder.
class GrabLadderBehaviour : public PlayerStateBehaviour {
  DESCRIBED(GrabLadderBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;
};

// The player steps from the top of a ladder down onto it.
class GrabLadderDownBehaviour : public PlayerStateBehaviour {
  DESCRIBED(GrabLadderDownBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  StateBlocker _blocker;
};

// The base of climbing up and down. The animator's speed is 0 while the stick is released.
class ClimbingBehaviour : public PlayerStateBehaviour {
  DESCRIBED(ClimbingBehaviour, PlayerStateBehaviour)
 public:
  float verticalAxisThreshold = 0.5f;

 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;
  virtual void Climb(float stick) = 0;
  bool Moved() const;  // _currentPosition differs from _lastPosition

  glm::vec2 _currentPosition{0}, _lastPosition{0};
};

class LadderGoingUpBehaviour : public ClimbingBehaviour {
  DESCRIBED(LadderGoingUpBehaviour, ClimbingBehaviour)
 protected:
  void Climb(float stick) override;
  void Exit() override;
};

class LadderGoingDownBehaviour : public ClimbingBehaviour {
  DESCRIBED(LadderGoingDownBehaviour, ClimbingBehaviour)
 protected:
  void Enter() override;
  void Climb(float stick) override;
};

class LadderSlidingBehaviour : public PlayerStateBehaviour {
  DESCRIBED(LadderSlidingBehaviour, PlayerStateBehaviour)
 protected:
  void Update(float time) override;
  void Exit() override;

 private:
  void TriggerLadderLandingFxs();
  ClimbSuspension _ladders;
};

// The player leaves a ladder at its foot.
class ReleaseBottomLadderBehaviour : public PlayerStateBehaviour {
  DESCRIBED(ReleaseBottomLadderBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Exit() override;
};

// The player leaves a ladder onto the floor above it.
class ReleaseTopLadderBehaviour : public PlayerStateBehaviour {
  DESCRIBED(ReleaseTopLadderBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Exit() override;
};
