#pragma once
#include "core/Ability.h"

// The third blow and what the player has learned of it: what others ask of it.
class Combo : public Ability {
 public:
  // After an execution so many enemies must die before the next, by what the player has learned.
  struct ExecutionTier {
    RECORD(ExecutionTier)
    int MinExecutionTier = 0, MaxExecutionTier = 0;  // the upper one is never reached
  };
  ExecutionTier DefaulExecutionTier, FirstUpgradeExecutionTier, SecondUpgradeExecutionTier;
  virtual bool IsAvailable() const = 0;
  virtual std::string GetMaxSkill() const = 0;
};
