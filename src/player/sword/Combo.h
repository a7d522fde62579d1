#pragma once
#include "entities/Ability.h"

// What the player has learned about following one blow with the next. It does nothing itself: the sword arm and the
// executions ask for it.
class Combo : public Ability {
  COMPONENT(Combo, Ability)
  // After an execution so many enemies must die before the next, by what the player has learned.
  struct ExecutionTier {
    RECORD(ExecutionTier)
    int MinExecutionTier = 0, MaxExecutionTier = 0;  // the upper one is never reached
  };
  ExecutionTier DefaulExecutionTier, FirstUpgradeExecutionTier, SecondUpgradeExecutionTier;  // authored

  bool IsAvailable() const { return CanExecuteSkilledAbility(); }
  std::string GetMaxSkill() const;  // the id of the last one learned; empty if there is none
};
