#include "player/sword/Combo.h"

#include "progression/SkillManager.h"

DESCRIBE(Combo::ExecutionTier, FIELDS(MinExecutionTier, MaxExecutionTier))
DESCRIBE(Combo, FIELDS(DefaulExecutionTier, FirstUpgradeExecutionTier, SecondUpgradeExecutionTier))

std::string Combo::GetMaxSkill() const {
  const UnlockableSkill* skill = GetLastUnlockedSkill();
  return skill ? skill->id : "";
}
