/*
 * Copies the player's prefab to a spawn point's position and raises the event only if a copy was
 * made; a missing point or prefab yields null.
 */
#include "player/ZerizazuSpawner.h"

#include "engine/content/Copy.h"

DESCRIBE(ZerizazuSpawnPoint, FIELDS(ZerizazuPrefab))

engine::Object* ZerizazuSpawnPoint::Instance() const {
  if (ZerizazuPrefab) return &engine::Copy(*ZerizazuPrefab, Position());
  engine::Error("The prefab variable cannot be null");
  return nullptr;
}

engine::Object* ZerizazuSpawner::SpawnZerizazu(const ZerizazuSpawnPoint* spawnPoint) {
  engine::Object* player = spawnPoint ? spawnPoint->Instance() : nullptr;
  if (player) OnSpawned();
  return player;
}
