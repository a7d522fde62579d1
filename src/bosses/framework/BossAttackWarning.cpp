/*
 * Prepares a pool of markers at the start and takes one out for each warning.
 */
#include "bosses/framework/BossAttackWarning.h"

#include "core/PoolManager.h"

DESCRIBE(BossAttackWarning, FIELDS(warningItem, poolSize))

void BossAttackWarning::Begin() { PreparePoolOnce(warningItem, poolSize); }

engine::Object* BossAttackWarning::ShowWarning(glm::vec2 pos) const { return TakeFromPool(warningItem, {pos, 0}); }
