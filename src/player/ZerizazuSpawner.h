#pragma once
#include "core/Core.h"
#include "core/Trait.h"
#include "entities/SpawnPoint.h"

// A point at which a scene instantiates a player of its own. In levels SpawnManager does that instead. Unused so far.
class ZerizazuSpawnPoint : public SpawnPoint {
  COMPONENT(ZerizazuSpawnPoint, SpawnPoint)
  engine::Ref<engine::Object> ZerizazuPrefab;  // authored

  engine::Object* Instance() const;  // makes a player here; null without a template
};

// Instantiates a player at a spawn point and raises OnSpawned.
class ZerizazuSpawner {
 public:
  Core::SimpleEvent OnSpawned;

  engine::Object* SpawnZerizazu(const ZerizazuSpawnPoint* spawnPoint);
};

// Marks an entity that a familiar may follow.
SUBCLASS(FamiliarSpawner, Trait)
