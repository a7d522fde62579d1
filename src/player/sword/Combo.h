#pragma once
#include "entities/Ability.h"

// Holds the chain of combo skills. It does nothing itself: ZerizazuAttack, the finisher states and the executions ask
// it for the tier.
class Combo : public Ability {
  COMPONENT(Combo, Ability)
  // The range from which the number of kills until the next execution is drawn.
  struct ExecutionTier {
    RECORD(ExecutionTier)
    int MinExecutionTier = 0, MaxExecutionTier = 0;  // the maximum is excluded
  };
  ExecutionTier DefaulExecutionTier, FirstUpgradeExecutionTier, SecondUpgradeExecutionTier;  // authored

  bool IsAvailable() const { return CanExecuteSkilledAbility(); }
  std::string GetMaxSkill() const;  // the id of the last unlocked skill, or empty
};
