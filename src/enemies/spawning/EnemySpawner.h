#pragma once
#include "core/Core.h"
#include "engine/scene/Component.h"

class Enemy;
class EnemySpawner;

// A level holds no enemies, but places for them. One is made when the level is entered, and again after a rest at a
// prie-dieu if it was killed. Put them into the logic section: an enemy leaves with its level, and a place that stayed
// in memory would go on waiting for the death of the one that it made.
class EnemySpawnPoint : public engine::Component {
  COMPONENT(EnemySpawnPoint, engine::Component)
  // Authored.
  engine::Ref<engine::Object> selectedEnemy;  // the template
  engine::Ref<engine::Object> spawnPoint;     // where it appears; unless another is named, here
  bool EnemySpawnDisabled = false;
  bool SpawnEnabledEnemy = true;      // false: switched off, until somebody switches it on
  bool EnableBehaviourOnLoad = true;  // false: it does nothing
  bool EnablePersistence = true;      // false: it is back whenever the level is entered
  std::string EntityName;             // of more than three letters; the enemy's object is called so
  // In an arena it waits, switched off, until the fight calls it in.
  bool SpawnOnArena = false;
  float SpawningDelayOnArena = 0.8f;
  engine::Ref<engine::Object> SpawnVfx;
  glm::vec2 SpawnEffectOffsetPosition{0};

  engine::Event<EnemySpawnPoint&, Enemy&> OnEnemySpawned;

  engine::Ref<Enemy> SpawnedEnemy;
  int SpawningId = 0;
  bool HasEnemySpawned = false;  // and it lives
  bool Consumed = false;         // when it was last asked for an enemy, it had none left

  void CreateEnemy();  // unless there is one, or it shall stay dead
  void SpawnEnemyOnArena();
  // The same body rises again: it can be hit, and its next death counts like its first.
  void ReviveEnemy(Enemy& enemy);
  static bool ValidateInput(std::string_view entityName) { return entityName.size() > 3; }
  glm::vec3 GetPosition() const { return spawnPoint ? spawnPoint->Position() : Position(); }

 protected:
  void Wake() override;
  void Begin() override;

 private:
  void Adopt(Enemy& enemy);
  void Watch(Enemy& enemy);
  void OnEnemyDeath();
  engine::Sequence Appear();
};

struct SpawnBehaviorFloatParam {
  RECORD(SpawnBehaviorFloatParam)
  std::string name;
  float value = 0;
};

// What a place wishes of the mind of its enemy. Each kind reads what it understands.
struct SpawnBehaviourConfig {
  RECORD(SpawnBehaviourConfig)
  bool dontWalk = false;
  std::vector<SpawnBehaviorFloatParam> floatParams;
  float TryGetFloat(std::string_view n) const;  // 0: nothing of that name; -1: no numbers at all
};

// Beside a spawn point: tells each of its enemies how it shall stand and behave.
class EnemySpawnConfigurator : public engine::Component {
  COMPONENT(EnemySpawnConfigurator, engine::Component)
  // Authored.
  SpawnBehaviourConfig configPackage;
  bool facingLeft = false;

 protected:
  virtual void OnAwake() {}
  virtual void OnSpawn(Enemy&) {}
  void Wake() override;

  engine::Ref<EnemySpawnPoint> spawnPoint;

 private:
  void Configure(EnemySpawnPoint& point, Enemy& enemy);
};

// Asks the spawn points for their enemies, and remembers for this run which ones were killed: by their place in the
// world, so no two levels may share one.
class EnemySpawner : public engine::Referable {
 public:
  Core::SimpleEvent OnEnemiesRespawn;
  Core::SimpleEvent OnConsumedSpanwPoint;

  void SpawnEnemiesOnLoad();
  void RespawnDeadEnemies();
  void Reset() { consumedSpawns.clear(); }  // they are back when their level is entered

  void AddConsumedSpawner(const EnemySpawnPoint* spawnPoint);
  bool IsSpawnerConsumed(const EnemySpawnPoint* spawnPoint) const;
  bool IsSpawnerConsumed(std::string_view spawnPointName) const;
  bool AreAllSpawnersConsumed() const { return !IsAnySpawnerLeft(); }
  bool IsAnySpawnerLeft() const;

 private:
  static void CreateEnemies();
  std::vector<glm::vec3> consumedSpawns;
};
