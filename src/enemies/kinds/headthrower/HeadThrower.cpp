/*
 * Releases a new head at intervals while the target is near and fewer than MaxHeadSpawned are
 * listed. Each head gets its target, its stats and a link back to the thrower, through which it
 * takes itself off the list when its death state ends.
 */
#include "enemies/kinds/headthrower/HeadThrower.h"

#include <algorithm>

#include "core/LogicManager.h"
#include "enemies/kinds/headthrower/ChasingHead.h"
#include "enemies/spawning/BalanceCharts.h"
#include "engine/content/Copy.h"
#include "engine/scene/Time.h"
#include "levels/LevelInitializer.h"

DESCRIBE(HeadThrower)
DESCRIBE(HeadThrowerAnimatorInyector)
DESCRIBE(HeadThrowerDeathBehaviour)

static HeadThrowerAnimatorInyector& DriverOf(const Enemy& thrower) {
  return static_cast<HeadThrowerAnimatorInyector&>(*thrower.AnimatorInyector);
}

void HeadThrower::SetPositionAtStart() {
  constexpr float kReach = 5;
  // Called again in each update, but Landing lets the ray be cast just once.
  if (!std::exchange(Landing, true)) LandByRay(kReach);
}

void HeadThrower::TakeHit(const Hit& hit) {
  // The wound comes first, so the reaction can already tell a deadly hit from a lesser one.
  TakeWound(hit);
  React(hit);
  ShowFlash();
  SleepTimeByHit(hit);
}

DESCRIBE(HeadThrowerBehaviour,
         FIELDS(HeadPrefab, MaxHeadSpawned, MinDistanceBeforeSpawn, SpawningInterval, SpawningRootPoint))

void HeadThrowerBehaviour::OnUpdate() {
  if (IsDead() || !HasTarget()) return;
  _currentSpawningLapse += engine::Time::delta;
  // The time also runs while the player is far off: after 10 seconds away, the first frame within
  // reach can release a head. A full list doesn't reset it either, so a freed place is filled
  // without a new wait.
  if (DistanceToTarget() > MinDistanceBeforeSpawn || _currentSpawningLapse < SpawningInterval) return;
  if (SpawnedHeadAmount() >= MaxHeadSpawned) return;
  _currentSpawningLapse = 0;
  SpawnHead();
}

void HeadThrowerBehaviour::SpawnHead() {
  if (!HeadPrefab) return;
  // The copy becomes a sibling of the thrower, not its child, so it doesn't move along with it.
  engine::Object& made = engine::Copy(*HeadPrefab, SpawningRootPoint->Position(), 0, Entity->Root->Parent());
  AddSpawnedHeadToList(made);
  ChasingHead& head = made.NeedBelow<ChasingHead>();
  head.Root = &made;
  head.SetTarget(Entity->Target);
  head.OwnHeadThrower = &BodyAs<HeadThrower>();
  if (const auto& importer = Core::Logic->CurrentLevelConfig->EnemyStatsImporter) importer->SetEnemyStats(&head);
  DriverOf(*Entity).Throw();
}

void HeadThrowerBehaviour::AddSpawnedHeadToList(engine::Object& head) {
  // Removing first keeps a head from being listed, and counted against the limit, twice.
  RemoveSpawnedHeadFromList(head);
  _spawnedHeadList.emplace_back(&head);
}

void HeadThrowerBehaviour::RemoveSpawnedHeadFromList(const engine::Object& head) {
  std::erase_if(_spawnedHeadList, [&](const auto& listed) { return listed.Get() == &head; });
}

void HeadThrowerBehaviour::Damage() {
  // A hit 2.5 seconds into a 3 second interval costs those 2.5 seconds; the full 3 start over.
  _currentSpawningLapse = 0;
  IsDead() ? DriverOf(*Entity).Death() : DriverOf(*Entity).Damage();
}

static constexpr EntitySound kSounds[] = {{"PlayDeath", HeadThrowerAudio::DeathEventKey, EntitySound::Damage}};
DESCRIBE(HeadThrowerAudio, DescribeSounds<kSounds>(info);)
