#pragma once
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/EnemyStates.h"
#include "entities/audio/EntityAudio.h"

// Stands still and lets ChasingHeads go while the player is near. A hit delays the next.
class HeadThrower : public Enemy {
  COMPONENT(HeadThrower, Enemy)
  void SetPositionAtStart() override;

 protected:
  void OnUpdate() override { SetPositionAtStart(); }
  void TakeHit(const Hit& hit) override;
};

class HeadThrowerBehaviour : public EnemyBehaviour {
  COMPONENT(HeadThrowerBehaviour, EnemyBehaviour)
  // Authored.
  engine::Ref<engine::Object> HeadPrefab;
  int MaxHeadSpawned = 3;
  float MinDistanceBeforeSpawn = 16;              // the player must be at most so far away
  float SpawningInterval = 3;                     // seconds
  engine::Ref<engine::Object> SpawningRootPoint;  // where the heads appear

  void SpawnHead();
  void AddSpawnedHeadToList(engine::Object& head);
  void RemoveSpawnedHeadFromList(const engine::Object& head);
  int SpawnedHeadAmount() const { return int(_spawnedHeadList.size()); }  // dying ones count
  void Damage() override;

 protected:
  void OnUpdate() override;

 private:
  std::vector<engine::Ref<engine::Object>> _spawnedHeadList;
  float _currentSpawningLapse = 0;  // seconds since the last head or hit
};

class HeadThrowerAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(HeadThrowerAnimatorInyector, EnemyAnimatorInyector)
  void Damage() { Set("HURT", true); }
  void Throw() { Set("THROW", true); }
};

SUBCLASS(HeadThrowerAnimatorBridge, engine::Component)  // Unused so far.

class HeadThrowerAudio : public EntityAudio {
  COMPONENT(HeadThrowerAudio, EntityAudio)
  static constexpr const char* DeathEventKey = "HeadThrowerDeath";
};

class HeadThrowerDeathBehaviour : public GenericDeathDestructionBehaviour {
  DESCRIBED(HeadThrowerDeathBehaviour, GenericDeathDestructionBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override {
    Body(animator).Sound("PlayDeath");
  }
};
