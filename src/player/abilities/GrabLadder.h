#pragma once
#include "core/Trait.h"

// Finds the ladder that the player may climb: what others ask of it.
class GrabLadder : public Trait {
 public:
  static constexpr float MAX_CLIMB_SPEED = 2.25f;
  bool IsBottomLadderRepositioning = false, IsTopLadderReposition = false;
  bool StartGoingDown = false;
  virtual void EnableClimbLadderAbility(bool enable) = 0;
  virtual void SetClimbingSpeed(float speed) = 0;
  virtual float GetClimbingSpeed() const = 0;
};
