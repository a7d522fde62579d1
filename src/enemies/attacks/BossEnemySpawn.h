#pragma once
#include <vector>

#include "core/PoolClaim.h"
#include "enemies/attacks/EnemyAttack.h"

class Enemy;

// Summons ordinary enemies for a boss.
class BossEnemySpawn : public EnemyAttack {
  COMPONENT(BossEnemySpawn, EnemyAttack)
  // Authored.
  engine::Ref<engine::Object> enemyToSpawn;
  engine::Ref<engine::Object> spawnFX;  // may be empty
  int maxEnemies = 3;                   // alive at once, also those that have not appeared yet

  std::vector<engine::Ref<Enemy>> spawnedEnemies;

  // The enemy appears after the delay, and then the callback is called. Null if there are too many.
  Enemy* Spawn(glm::vec2 origin, glm::vec2 dir, float spawnDelay, engine::Callback<> callback = {});
  void DestroyAllSpawned();

 protected:
  void OnStart() override;

 private:
  engine::Sequence Appear(engine::Ref<engine::Object> copy, engine::Ref<Enemy> enemy, float delay,
                          engine::Callback<> callback);
  void Forget(Entity* dead);
  PoolClaim _effects;
};
