/*
 * Runs an enemy that stays in place and sends out exploding enemies from holes in the level. The
 * behaviour counts time each frame and, when a summons is due, asks the spawner for a free hole
 * and a copy of its template. It then writes the copy's id into the hole, which stays taken until
 * that id is cleared. The spawner's list of copies sets the limit on further summons. The leader's
 * own blow goes another way: a clip event leads to the attack, which hits the player only inside
 * its area.
 */
#include "enemies/kinds/explodingenemy/ReekLeader.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "core/LogicManager.h"
#include "enemies/kinds/explodingenemy/ExplodingEnemy.h"
#include "enemies/spawning/BalanceCharts.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/content/Copy.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Time.h"
#include "levels/LevelInitializer.h"
#include "player/Zerizazu.h"

// ---- the body

DESCRIBE(ReekLeader)

ReekLeader::ReekLeader() { hitSteps = {HitStep::Hurt, HitStep::Sleep, HitStep::Death, HitStep::React}; }

void ReekLeader::OnStart() {
  Enemy::OnStart();
  Status.CastShadow = Status.IsGrounded = true;
  // Landing is set by SetPositionAtStart itself, so a leader who was placed earlier isn't dropped
  // a second time.
  if (!Landing) SetPositionAtStart();
}

void ReekLeader::SetPositionAtStart() {
  constexpr float kReach = 5;
  LandByRay(kReach);
  Landing = true;
}

// ---- the spawner

DESCRIBE(ReekSpawnPoint)
DESCRIBE(ReekSpawner, FIELDS(Reek))

// The reeks of a dead leader leave their holes taken. A rest brings him back, but not them.
void ReekSpawnPoint::Begin() {
  Core::Logic->EnemySpawner->OnEnemiesRespawn.Add(this, [this] {
    const auto cameOut = [&](const ExplodingEnemy* reek) { return reek->Host().Id() == SpawnedEntityId; };
    // A hole whose reek is still in the scene keeps its id, so it can't give out a second one. For
    // a free hole the write changes nothing.
    if (std::ranges::none_of(engine::Scene::FindAll<ExplodingEnemy>(), cameOut)) SpawnedEntityId = 0;
  });
}

void ReekSpawner::OnStart() {
  for (ReekSpawnPoint* point : engine::Scene::FindAll<ReekSpawnPoint>()) ReekSpawnPoints.emplace_back(point);
}

engine::Object* ReekSpawner::InstanceReek(glm::vec3 position) {
  if (!Reek) return nullptr;
  Enemy& leader = Host().NeedAbove<Enemy>();
  // The copy goes under the parent of the leader's root, beside him and not below him. The spawner
  // itself must sit below an Enemy, since NeedAbove looks for the leader there.
  engine::Object& made = engine::Copy(*Reek, position, 0, leader.Root->Parent());
  ExplodingEnemy& reek = made.NeedBelow<ExplodingEnemy>();
  SetStatsByGameMode(reek);
  reek.IsSummoned = true;
  reek.ReekLeader = &leader;
  // Only the list entry is made here. The caller has to mark the hole with the id of the returned
  // object.
  _activedReeks.emplace_back(&made);
  return &made;
}

void ReekSpawner::SetStatsByGameMode(Enemy& enemy) {
  const auto& level = Core::Logic->CurrentLevelConfig;
  // Without a level config or a stats importer the reek keeps the stats it was copied with.
  if (level && level->EnemyStatsImporter) level->EnemyStatsImporter->SetEnemyStats(&enemy);
}

int ReekSpawner::SummonedReekAmount() const {
  // Empty references and inactive reeks may stand in the list, so its size can't serve as the
  // count.
  return int(std::ranges::count_if(_activedReeks, [](const auto& reek) { return reek && reek->Active(); }));
}

ReekSpawnPoint* ReekSpawner::GetNearestReekSpawnPoint(glm::vec3 position) const {
  ReekSpawnPoint* nearest = nullptr;
  for (const auto& point : ReekSpawnPoints) {
    if (!point || point->SpawnedEntityId != 0) continue;
    // The comparison is strict, so of two holes at the same distance the earlier in the list wins.
    // The result is null when every hole is taken.
    if (!nearest || glm::distance(point->Position(), position) < glm::distance(nearest->Position(), position))
      nearest = point;
  }
  return nearest;
}

ReekSpawnPoint* ReekSpawner::GetPlayerClosestReekSpawnPoint() const {
  const Zerizazu* player = Core::Logic->Zerizazu;
  return player ? GetNearestReekSpawnPoint(player->Position()) : nullptr;
}

void ReekSpawner::DisposeReek(engine::Object& reekGo) {
  auto* reek = reekGo.GetBelow<ExplodingEnemy>();
  if (!reek) return;
  // The entry is found by the object's address, and goes before the reek is destroyed. The hole
  // isn't freed here; that is the work of ResetSpawnPoint.
  std::erase_if(_activedReeks, [&](const auto& listed) { return listed.Get() == &reekGo; });
  reek->Destroy();
}

void ReekSpawner::ResetSpawnPoint(int id) {
  for (const auto& point : ReekSpawnPoints)
    if (point && point->SpawnedEntityId == id) point->SpawnedEntityId = 0;
}

// ---- his decisions

DESCRIBE(ReekLeaderBehaviour,
         FIELDS(DefensiveDistance, SummoningLapse, DefensiveModeMaxReekSummoned, OffensiveModeMaxReekSummoned))

static ReekLeaderAnimatorInyector& DriverOf(const Enemy& leader) {
  // The cast is unchecked: a leader must carry a ReekLeaderAnimatorInyector.
  return static_cast<ReekLeaderAnimatorInyector&>(*leader.AnimatorInyector);
}

void ReekLeaderBehaviour::OnUpdate() {
  if (IsDead()) return;
  _currentSummoningLapse += engine::Time::delta;
  // This stands before the wait below, so a player who comes close between two summonses is
  // noticed too. OnUpdate never sets the mode back.
  if (DistanceToTarget() <= DefensiveDistance) IsDefensiveMode = true;
  if (_currentSummoningLapse < SummoningLapse) return;
  // The reset must come before SummonReek, which may put a later value in its place.
  _currentSummoningLapse = 0;
  SummonReek();
}

void ReekLeaderBehaviour::SummonReek() {
  constexpr float kRetrySeconds = 1;
  const int alive = ReekSpawner->SummonedReekAmount();
  if (IsDefensiveMode ? alive > DefensiveModeMaxReekSummoned : alive >= OffensiveModeMaxReekSummoned) {
    // With a lapse of 5 the counter restarts at 4, so he tries again after one second. If no hole
    // is free, the counter stays at 0 and he waits the full 5.
    _currentSummoningLapse = SummoningLapse - kRetrySeconds;
    return;
  }
  ReekSpawnPoint* point =
      IsDefensiveMode ? ReekSpawner->GetNearestReekSpawnPoint() : ReekSpawner->GetPlayerClosestReekSpawnPoint();
  const engine::Object* reek = point ? ReekSpawner->InstanceReek(point->Position()) : nullptr;
  if (!reek) return;
  // The hole is claimed only once the copy exists; a failed summons would otherwise leave it taken
  // by nobody.
  point->SpawnedEntityId = reek->Id();
  DriverOf(*Entity).Spawn();
  Entity->Sound("StopIdle");
}

void ReekLeaderBehaviour::Damage() {
  DriverOf(*Entity).Hurt();
  Entity->Sound("StopIdle");
  Entity->Sound("StopCall");
}

// ---- his attack, clips and sounds

DESCRIBE(ReekLeaderAttack)
DESCRIBE(ReekLeaderAnimatorInyector, CALLS(Attack))

void ReekLeaderAttack::OnStart() {
  EnemyAttack::OnStart();
  // The hit is built once, with the strength he has at the start, and is used again for each blow.
  _reekHit = {.HitSoundId = HitSound,
              .AttackingEntity = &EntityOwner->Host(),
              .DamageType = DamageType,
              .DamageAmount = EntityOwner->Stats.Strength.Final()};
  AttackArea = Host().GetBelow<::AttackArea>();
  if (!AttackArea) return;
  AttackArea->OnEnter.Add(this, [this](ICollisionEmitter&, const Collider2DParam&) { IsTargetReachable = true; });
  AttackArea->OnExit.Add(this, [this](ICollisionEmitter&, const Collider2DParam&) { IsTargetReachable = false; });
}

void ReekLeaderAttack::CurrentWeaponAttack() {
  if (!AttackArea || !IsTargetReachable) return;
  // The overlap is asked for again at the moment of the blow, and may yield no player.
  if (IDamageable* player = AttackArea->OverlappedPlayer()) player->Damage(_reekHit);
}

void ReekLeaderAnimatorInyector::Hurt() {
  Set(DeathParam, false);
  // Takes back the flag that Spawn sets, so a blow breaks off the summoning gesture.
  Set("CAST", false);
  Set("HURT", true);
}

static constexpr EntitySound kLeaderSounds[] = {
    {"PlayIdle", ReekLeaderAudio::IdleEventKey, EntitySound::Held},
    {"StopIdle", ReekLeaderAudio::IdleEventKey, EntitySound::Stopped},
    {"PlayCall", ReekLeaderAudio::CallEventKey, EntitySound::Held},
    {"StopCall", ReekLeaderAudio::CallEventKey, EntitySound::Stopped},
    {"PlayDeath", ReekLeaderAudio::DeathEventKey, EntitySound::Damage, true}};
DESCRIBE(ReekLeaderAudio, DescribeSounds<kLeaderSounds>(info);)
