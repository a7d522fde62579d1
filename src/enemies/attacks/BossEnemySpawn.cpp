/*
 * Places copies of an enemy for a boss, hidden at first, and shows them after a delay. A spawned
 * enemy counts against the limit from the moment it is copied until its death event or its
 * destruction takes it off the list. Killing them all also covers those still hidden.
 */
#include "enemies/attacks/BossEnemySpawn.h"

#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/spawning/BalanceCharts.h"
#include "engine/content/Copy.h"
#include "levels/LevelInitializer.h"

DESCRIBE(BossEnemySpawn, FIELDS(enemyToSpawn, spawnFX, maxEnemies) CALLS(DestroyAllSpawned))

void BossEnemySpawn::OnStart() {
  EnemyAttack::OnStart();
  _effects.Claim(spawnFX, 1);
}

Enemy* BossEnemySpawn::Spawn(glm::vec2 origin, glm::vec2 dir, float spawnDelay, engine::Callback<> callback) {
  // With null this drops only enemies that have been destroyed, which would otherwise use up the
  // limit.
  Forget(nullptr);
  if (int(spawnedEnemies.size()) >= maxEnemies) return nullptr;
  TakeFromPool(spawnFX, glm::vec3(origin, 0));
  engine::Object& copy = engine::Copy(*enemyToSpawn, glm::vec3(origin, 0), 0, &Core::Logic->CurrentLevelConfig->Host());
  const engine::Ref<Enemy> enemy = copy.GetBelow<Enemy>(engine::Search::All);
  enemy->Root = &copy;
  if (const auto& importer = Core::Logic->CurrentLevelConfig->EnemyStatsImporter) importer->SetEnemyStats(enemy);
  enemy->SetOrientation(dir.x > 0 ? EntityOrientation::Right : EntityOrientation::Left, true, true);
  enemy->OnEntityDeath.Add(this, &BossEnemySpawn::Forget);
  spawnedEnemies.push_back(enemy);
  copy.SetActive(false);
  Start(Appear(&copy, enemy, spawnDelay, callback));
  return enemy;
}

engine::Sequence BossEnemySpawn::Appear(engine::Ref<engine::Object> copy, engine::Ref<Enemy> enemy, float delay,
                                        engine::Callback<> callback) {
  co_await engine::Seconds(delay);
  // An enemy killed during its delay stays hidden, but the callback still runs.
  if (enemy && !enemy->Status.Dead) copy->SetActive(true);
  callback();
}

void BossEnemySpawn::Forget(Entity* dead) {
  std::erase_if(spawnedEnemies, [&](const engine::Ref<Enemy>& enemy) { return !enemy || enemy.Get() == dead; });
}

void BossEnemySpawn::DestroyAllSpawned() {
  // Loops over a copy, because a death reported to Forget erases from the list itself.
  for (const engine::Ref<Enemy>& enemy : std::vector(spawnedEnemies)) {
    if (!enemy) continue;
    enemy->Kill();
    // Only a hit makes an enemy fall by itself.
    if (enemy->DamageArea) enemy->DamageArea->EnableCollider(false);
    if (enemy->Host().Active() && enemy->EnemyBehaviour) enemy->EnemyBehaviour->Death();
  }
}
