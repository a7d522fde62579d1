#pragma once
#include "core/Ability.h"

// The player's short slide over the ground: what others ask of it.
class Dash : public Ability {
 public:
  bool StandUpAfterDash = false, CrouchAfterDash = false;  // how it ends
  virtual bool IsUpperBlocked() const = 0;                 // a low ceiling keeps the player down
  virtual void SetDashSkinCollision() = 0;                 // the low shape that keeps it out of walls
  virtual void SetDefaultSkinCollision() = 0;
};
