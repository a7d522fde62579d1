#pragma once
#include "core/Core.h"
#include "core/Trait.h"
#include "entities/FlipEntityComponents.h"

// A place at which a scene makes a player of its own. The player of a level comes from SpawnManager instead.
class ZerizazuSpawnPoint : public SpawnPoint {
  COMPONENT(ZerizazuSpawnPoint, SpawnPoint)
  engine::Ref<engine::Object> ZerizazuPrefab;  // authored

  engine::Object* Instance() const;  // a new one, upright; nothing without a template
};

// Makes players at such places, and tells of each.
class ZerizazuSpawner {
 public:
  Core::SimpleEvent OnSpawned;

  engine::Object* SpawnZerizazu(const ZerizazuSpawnPoint* spawnPoint);
};

// Marks who may be followed by a familiar.
class FamiliarSpawner : public Trait {
  COMPONENT(FamiliarSpawner, Trait)
};
