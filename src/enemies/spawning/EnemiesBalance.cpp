/*
 * Copies the stats and contact damage held by enemy templates into the rows of two lists, and can
 * be run again after a template has changed.
 */
#include "enemies/spawning/EnemiesBalance.h"

#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/Enemy.h"

DESCRIBE(EnemiesBalance::EnemyBalance, FIELDS(Template, LifeBase, StrengthBase, PurgePoints, ContactDamage))
DESCRIBE(EnemiesBalance, FIELDS(GroundEnemies, FlyingEnemies) CALLS(Load))

static void Fill(EnemiesBalance::EnemyBalance& row) {
  const Enemy* enemy = row.Template ? row.Template->GetBelow<Enemy>() : nullptr;
  if (!enemy) return;
  row.LifeBase = enemy->Stats.LifeBase;
  row.StrengthBase = enemy->Stats.StrengthBase;
  row.PurgePoints = enemy->purgePointsWhenDead;
  // Without an attack the row keeps its earlier ContactDamage, which a reload does not set back to
  // 0.
  if (const auto* attack = row.Template->GetBelow<EnemyAttack>()) row.ContactDamage = attack->ContactDamageAmount;
}

void EnemiesBalance::Load() {
  for (EnemyBalance& row : GroundEnemies) Fill(row);
  for (EnemyBalance& row : FlyingEnemies) Fill(row);
}
