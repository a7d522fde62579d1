#include "enemies/framework/BossBodyBarrier.h"

#include "enemies/framework/Enemy.h"

DESCRIBE(BossBodyBarrier, CALLS(EnableCollider, DisableCollider))

void BossBodyBarrier::Begin() {
  if (Enemy* enemy = Host().GetAbove<Enemy>()) enemy->OnDeath.Add(this, &BossBodyBarrier::EnemyOnEntityDie);
}
