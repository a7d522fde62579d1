#pragma once
#include "core/Core.h"
#include "core/PoolClaim.h"
#include "engine/scene/Component.h"

class Enemy;
class EnemySpawner;

// Creates an enemy when its level is entered, and again after a rest at a prie-dieu if it was killed. Put spawn points
// into the _LOGIC section: the enemy is destroyed with that section, and a spawn point in a section that stays loaded
// would never create another.
class EnemySpawnPoint : public engine::Component {
  COMPONENT(EnemySpawnPoint, engine::Component)
  static constexpr const char* AppearFx = "event:/Key Event/HordeAppear";

  // Authored.
  engine::Ref<engine::Object> selectedEnemy;  // the template
  engine::Ref<engine::Object> spawnPoint;     // where it appears; if empty, this object
  bool EnemySpawnDisabled = false;
  bool SpawnEnabledEnemy = true;      // false: the enemy is created inactive
  bool EnableBehaviourOnLoad = true;  // copied to the enemy's behaviour
  bool EnablePersistence = true;      // false: it is back whenever the level is entered
  std::string EntityName;             // names the enemy's object, if longer than three letters
  // With SpawnOnArena the enemy stays inactive until SpawnEnemyOnArena is called.
  bool SpawnOnArena = false;
  float SpawningDelayOnArena = 0.8f;
  engine::Ref<engine::Object> SpawnVfx;
  glm::vec2 SpawnEffectOffsetPosition{0};

  engine::Event<EnemySpawnPoint&, Enemy&> OnEnemySpawned;

  engine::Ref<Enemy> SpawnedEnemy;
  int SpawningId = 0;
  bool HasEnemySpawned = false;  // and has not died yet
  bool Consumed = false;         // at the last CreateEnemy its enemy counted as killed

  void CreateEnemy();  // unless its enemy lives or counts as killed
  void SpawnEnemyOnArena();
  // The enemies of a horde appear one after another: wait GetHordeDelay() seconds, then call ShowInHorde().
  float GetHordeDelay() const;  // random; 0 for an enemy that never shows itself
  void ShowInHorde();
  // Reactivates a dead enemy with full life and watches for its death again.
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
  PoolClaim _effect;
  bool _called = false;  // by ShowInHorde: the enemy that a rest brings back is active at once
};

struct SpawnBehaviorFloatParam {
  RECORD(SpawnBehaviorFloatParam)
  std::string name;
  float value = 0;
};

// Settings that a spawn point passes to its enemy's ReadSpawnerConfig.
struct SpawnBehaviourConfig {
  RECORD(SpawnBehaviourConfig)
  bool dontWalk = false;
  std::vector<SpawnBehaviorFloatParam> floatParams;
  float TryGetFloat(std::string_view n) const;  // 0 if there is none of that name; -1 if the list is empty
};

// On a spawn point's object: sets the facing of each enemy that it creates, and hands it configPackage.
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

// Makes the spawn points create their enemies, and remembers whose enemy was killed. It does so by world position, so
// no two spawn points of the game may share one.
class EnemySpawner : public engine::Referable {
 public:
  Core::SimpleEvent OnEnemiesRespawn;
  Core::SimpleEvent OnConsumedSpanwPoint;

  void SpawnEnemiesOnLoad();
  void RespawnDeadEnemies();
  void Reset() { consumedSpawns.clear(); }  // killed enemies return when their level is next entered

  void AddConsumedSpawner(const EnemySpawnPoint* spawnPoint);
  bool IsSpawnerConsumed(const EnemySpawnPoint* spawnPoint) const;
  bool IsSpawnerConsumed(std::string_view spawnPointName) const;
  bool AreAllSpawnersConsumed() const { return !IsAnySpawnerLeft(); }
  bool IsAnySpawnerLeft() const;

 private:
  static void CreateEnemies();
  std::vector<glm::vec3> consumedSpawns;
};
