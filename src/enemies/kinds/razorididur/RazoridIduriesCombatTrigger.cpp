/*
 * Runs one fight from the player's entry to the start of the platforms. The first matching contact
 * starts Combat, which calls the husks in random order and then waits for spawnedEnemies to become
 * empty. Call adds to that list, and each death takes its husk out through CheckForAliveEnemies.
 * ResetState breaks the fight off and allows another.
 */
#include "enemies/kinds/razorididur/RazoridIduriesCombatTrigger.h"

#include "core/Log.h"
#include "enemies/kinds/razorididur/RazoridIdur.h"
#include "enemies/kinds/razorididur/RazoridIdurRangedBehaviour.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/math/Random.h"
#include "engine/physics/Collider.h"
#include "world/mechanisms/StraightMovingPlatform.h"
#include "world/mechanisms/WaypointsMovingPlatform.h"

DESCRIBE(RazoridIduriesCombatTrigger, FIELDS(Enemies, MovingPlatformGameobjects, TriggerMask,
                                             RemovesCameraInfluenceDuringCombat, InCombat) CALLS(ResetState))

void RazoridIduriesCombatTrigger::Wake() {
  for (const auto& object : MovingPlatformGameobjects) {
    // An object with both kinds of platform counts as straight; one with neither is logged and
    // left out.
    if (auto* straight = object->Get<StraightMovingPlatform>())
      movingPlatformSs.emplace_back(straight);
    else if (auto* waypoints = object->Get<WaypointsMovingPlatform>())
      movingPlatformWs.emplace_back(waypoints);
    else
      engine::Error("Gameobject: " + object->name + " doesn't have a platform!");
  }
}

void RazoridIduriesCombatTrigger::ContactStay(engine::Collider& other) {
  // The layer is tested first, so other bodies don't use up the one start. Later contacts find the
  // flag already set.
  if (TriggerMask.Has(other.Host().Layer()) && !std::exchange(zerizazuEnteredTrigger, true)) Start(Combat(), _combat);
}

engine::Sequence RazoridIduriesCombatTrigger::Combat() {
  InCombat = true;
  const std::vector<engine::Ref<EnemySpawnPoint>> points = ShuffleEnemiesArray();
  for (const auto& point : points) {
    if (!point) continue;
    // The delays add up, since each wait begins after the previous call: delays of 1 and 2 seconds
    // bring the second husk after 3.
    co_await engine::Seconds(GetSpawnPointDelayInstantiation(*point));
    Call(*point);
  }
  // If no point gave a husk, the list is empty at once and the platforms start without a fight.
  const auto allEnemiesDied = [this] { return spawnedEnemies.empty(); };
  co_await engine::Until(allEnemiesDied);
  for (const auto& platform : movingPlatformSs) platform->Use();
  for (const auto& platform : movingPlatformWs) platform->Use();
  co_await engine::Seconds(1);
  InCombat = false;
}

std::vector<engine::Ref<EnemySpawnPoint>> RazoridIduriesCombatTrigger::ShuffleEnemiesArray() const {
  // A copy is shuffled, so the authored order stays as it was.
  std::vector<engine::Ref<EnemySpawnPoint>> points = Enemies;
  engine::Random::Shuffle(points);
  return points;
}

float RazoridIduriesCombatTrigger::GetSpawnPointDelayInstantiation(const EnemySpawnPoint& point) {
  return point.GetHordeDelay();
}

// She is watched from now on, since the player may kill her before the last one has come.
void RazoridIduriesCombatTrigger::Call(EnemySpawnPoint& point) {
  auto* husk = dynamic_cast<RazoridIdurRanged*>(point.SpawnedEnemy.Get());
  if (!husk) return;
  point.ShowInHorde();
  // Death has to be asked about before Revive below, which is meant for the dead and the living
  // alike.
  if (husk->Dead()) husk->Need<RazoridIdurRangedBehaviour>().ResetState();
  husk->Revive();
  husk->SetCurrentLife(husk->Stats.Life.Base);
  husk->OnEntityDeath.Add(this, &RazoridIduriesCombatTrigger::CheckForAliveEnemies);
  spawnedEnemies.emplace_back(husk);
}

void RazoridIduriesCombatTrigger::CheckForAliveEnemies(Entity* lastDeadEnemy) {
  lastDeadEnemy->OnEntityDeath.Remove(this, &RazoridIduriesCombatTrigger::CheckForAliveEnemies);
  std::erase_if(spawnedEnemies, [&](const auto& husk) { return husk.Get() == lastDeadEnemy; });
}

void RazoridIduriesCombatTrigger::ResetState() {
  Log::Debug("ResetState!");
  // The sequence must stop before the list is emptied; otherwise its wait would take the empty
  // list for a victory and start the platforms.
  _combat.Stop();
  for (const auto& husk : std::exchange(spawnedEnemies, {})) {
    if (!husk) continue;
    husk->OnEntityDeath.Remove(this, &RazoridIduriesCombatTrigger::CheckForAliveEnemies);
    husk->Need<RazoridIdurRangedBehaviour>().ResetState();
  }
  for (const auto& platform : movingPlatformSs) platform->Reset();
  for (const auto& platform : movingPlatformWs) platform->ResetPlatform();
  zerizazuEnteredTrigger = InCombat = false;
}
