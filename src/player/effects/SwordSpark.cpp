/*
 * Keeps a reserve of sword sparks sorted out by type when one is asked for. GetSwordSpark takes a
 * stored spark of the current type or copies a template, then places and activates it. When its
 * animation state ends, SparkBehaviour finds the spawner through the player and stores the spark,
 * inactive, for the next hit. Another component can swap the templates when the player spawns.
 */
#include "player/effects/SwordSpark.h"

#include "core/LogicManager.h"
#include "engine/content/Copy.h"
#include "levels/LevelMarkers.h"
#include "levels/SpawnManager.h"
#include "player/Zerizazu.h"

DESCRIBE(SwordSpark, FIELDS(sparkType))
DESCRIBE(SwordSparkSpawner, FIELDS(AttackArea, SwordSparks))
DESCRIBE(ZerizazuFollowerSwordSparksSpawner, FIELDS(swordSparks))
DESCRIBE(SparkBehaviour)

void SwordSpark::Tick() {
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (player && swordSparkSpriteRenderer)
    swordSparkSpriteRenderer->flipX = player->Status.Orientation == EntityOrientation::Left;
}

void SwordSparkSpawner::OnUpdate() {
  if (AttackArea) SetPosition(glm::vec3(AttackArea->WorldBounds().Centre(), 0));
}

SwordSpark* SwordSparkSpawner::TakeStored() {
  // The empty references must go first, because the search below reads sparkType through each one
  // that is left.
  std::erase_if(_swordSparkPool, [](const auto& spark) { return !spark; });  // some left with their level
  const auto spark = std::ranges::find_if(
      _swordSparkPool, [this](const auto& one) { return one->sparkType == CurrentSwordSparkSpawningType; });
  if (spark == _swordSparkPool.end()) return nullptr;
  // The pointer is read out before the erase, which makes the iterator invalid.
  SwordSpark* taken = *spark;
  _swordSparkPool.erase(spark);
  return taken;
}

SwordSpark* SwordSparkSpawner::MakeNew() const {
  for (engine::Object* spark : SwordSparks)
    if (spark && spark->Need<SwordSpark>().sparkType == CurrentSwordSparkSpawningType)
      return engine::Copy(*spark, Position()).Get<SwordSpark>();
  return nullptr;
}

SwordSpark* SwordSparkSpawner::GetSwordSpark(const glm::vec3& position) {
  SwordSpark* spark = TakeStored();
  if (!spark) spark = MakeNew();
  if (!spark) return nullptr;
  if (engine::Object* store = LevelEffectsStore::OfCurrentLevel()) spark->Host().SetParent(store);
  // A new copy starts at the spawner and a stored one where it last played, so both are moved here
  // before they are shown.
  spark->SetPosition(position);
  spark->Host().SetActive(true);
  return spark;
}

void SwordSparkSpawner::StoreSwordSpark(SwordSpark& swordSpark) {
  swordSpark.Host().SetActive(false);
  _swordSparkPool.push_back(&swordSpark);
}

void ZerizazuFollowerSwordSparksSpawner::Wake() {
  SpawnManager::OnPlayerSpawn.Add(this, &ZerizazuFollowerSwordSparksSpawner::OnPlayerSpawn);
}

void ZerizazuFollowerSwordSparksSpawner::OnPlayerSpawn(Zerizazu* player) {
  // Stops listening at the first spawn, so the templates are replaced once for each time this
  // component wakes.
  SpawnManager::OnPlayerSpawn.Remove(this, &ZerizazuFollowerSwordSparksSpawner::OnPlayerSpawn);
  if (auto* spawner = player->Host().GetBelow<SwordSparkSpawner>()) spawner->SwordSparks = swordSparks;
}

void SparkBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  const Zerizazu* player = Core::Logic->Zerizazu;
  auto* spark = animator.Get<SwordSpark>();
  if (spark && player && player->SwordSparkSpawner) player->SwordSparkSpawner->StoreSwordSpark(*spark);
}
