/*
 * Creates enemies at the scene's spawn points and remembers which were killed. A point copies its
 * template, adopts the copy and raises OnEnemySpawned, through which a configurator sets the
 * facing and hands over its settings. When the enemy dies, the point has EnemySpawner record its
 * position, and a persistent point recorded there creates nothing until Reset. ReviveEnemy is the
 * other way back: it reuses the body instead of making a new copy.
 */
#include "enemies/spawning/EnemySpawner.h"

#include <algorithm>

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/EnemyInputs.h"
#include "enemies/spawning/BalanceCharts.h"
#include "engine/content/Copy.h"
#include "engine/content/Restore.h"
#include "engine/math/Random.h"
#include "entities/StateMachine.h"
#include "entities/motion/PlatformCharacterController.h"
#include "levels/LevelInitializer.h"

// ---- EnemySpawnPoint

DESCRIBE(EnemySpawnPoint,
         FIELDS(selectedEnemy, spawnPoint, EnemySpawnDisabled, SpawnEnabledEnemy, EnableBehaviourOnLoad,
                EnablePersistence, EntityName, SpawnOnArena, SpawningDelayOnArena, SpawnVfx, SpawnEffectOffsetPosition)
             CALLS(CreateEnemy, SpawnEnemyOnArena))

void EnemySpawnPoint::Wake() {
  SpawningId = Host().Id();
  if (!spawnPoint) spawnPoint = &Host();
}

void EnemySpawnPoint::Begin() {
  if (SpawnOnArena) _effect.Claim(SpawnVfx, 1);
}

void EnemySpawnPoint::CreateEnemy() {
  if (EnemySpawnDisabled) return;
  // Worked out anew at each call, so the point creates again after a Reset. A point without
  // EnablePersistence ignores the record, though its enemy's death is still entered there.
  Consumed = EnablePersistence && Core::Logic->EnemySpawner->IsSpawnerConsumed(this);
  if (HasEnemySpawned || !selectedEnemy || !spawnPoint || Consumed) return;
  engine::Object& made = engine::Copy(*selectedEnemy, GetPosition(), 0, &Core::Logic->CurrentLevelConfig->Host());
  if (auto* enemy = made.GetBelow<Enemy>(engine::Search::All)) {
    // Set before Adopt, which may hide the whole copy through Root.
    enemy->Root = &made;
    Adopt(*enemy);
  } else {
    Log::Warning("Level", "Triying to create an enemy whitout entity component.");
  }
  // Also set when the copy held no enemy, or each further call would make another useless copy.
  HasEnemySpawned = true;
}

// With all that comes along with an enemy, such as the chain of an angel.
static void Show(const Enemy& enemy, bool shown) {
  enemy.Host().SetActive(shown);
  if (enemy.Root) enemy.Root->SetActive(shown);
}

void EnemySpawnPoint::Adopt(Enemy& enemy) {
  Watch(enemy);
  enemy.SpawningId = SpawningId;
  if (auto* behaviour = enemy.Host().GetBelow<EnemyBehaviour>(engine::Search::All))
    behaviour->EnableBehaviourOnLoad = EnableBehaviourOnLoad;
  OnEnemySpawned(*this, enemy);
  if (ValidateInput(EntityName)) enemy.Host().name = EntityName + std::to_string(enemy.Host().Id());
  // Hidden only after the listeners have configured it. An arena enemy is hidden even if
  // ShowInHorde has run before, since _called counts only for the other kind.
  if (SpawnOnArena || (!SpawnEnabledEnemy && !_called)) Show(enemy, false);
  if (const auto& importer = Core::Logic->CurrentLevelConfig->EnemyStatsImporter) importer->SetEnemyStats(&enemy);
}

void EnemySpawnPoint::Watch(Enemy& enemy) {
  // Removed before it is added, so that a revived enemy is not registered twice and a replaced one
  // no longer reports to this point.
  if (SpawnedEnemy) SpawnedEnemy->OnDeath.Remove(this, &EnemySpawnPoint::OnEnemyDeath);
  SpawnedEnemy = &enemy;
  enemy.OnDeath.Add(this, &EnemySpawnPoint::OnEnemyDeath);
}

// Each kind switches off something else when it dies, and its flags still say what it was doing then.
static void UndoDeath(Enemy& enemy, const engine::Object& original) {
  // Kept aside while the template's flags are restored: Adopt copied this setting from the spawn
  // point, and the template's may differ.
  const bool decides = enemy.EnemyBehaviour && enemy.EnemyBehaviour->EnableBehaviourOnLoad;
  if (enemy.IsStunt) enemy.ComeRound();
  enemy.Root->SetActive(false);  // resets the animator, too: the end of a death clip would remove the body
  engine::RestoreFlags(original, *enemy.Root);
  enemy.IsStunt = enemy.IsAttacking = enemy.IsChasing = enemy.Status.IsHurt = enemy.Landing = false;
  if (enemy.Input) enemy.Input->HorizontalInput = 0, enemy.Input->Jump = false;
  if (enemy.Controller) enemy.Controller->PlatformCharacterPhysics().SetVelocity({});
  if (enemy.EnemyBehaviour) enemy.EnemyBehaviour->EnableBehaviourOnLoad = decides;
}

static void StartAnew(Enemy& enemy) {
  enemy.SetOrientation(enemy.Status.Orientation);
  enemy.EnablePhysics(true);
  if (enemy.EnemyBehaviour && enemy.EnemyBehaviour->EnableBehaviourOnLoad) enemy.EnemyBehaviour->StartBehaviour();
  State* state = enemy.StateMachine ? enemy.StateMachine->GetCurrentState() : nullptr;
  if (state) state->OnStateEnter();  // its death may have cut it off
}

// A living enemy is only shown and healed; a dead one is first reset to its template, for which
// selectedEnemy and enemy.Root must be set. The reset comes before Show because it switches Root
// off.
void EnemySpawnPoint::ReviveEnemy(Enemy& enemy) {
  const bool wasDead = enemy.Status.Dead;
  if (wasDead) UndoDeath(enemy, *selectedEnemy);
  Show(enemy, true);
  enemy.Revive();
  enemy.SetCurrentLife(enemy.Stats.Life.Base);
  if (wasDead) {
    OnEnemySpawned(*this, enemy);  // its configurators set flags, too
    StartAnew(enemy);
  }
  Watch(enemy);
  HasEnemySpawned = true;
  // Clears this flag alone. The position stays recorded until Reset, so a second death before that
  // adds nothing and raises no OnConsumedSpanwPoint.
  Consumed = false;
}

void EnemySpawnPoint::OnEnemyDeath() {
  HasEnemySpawned = false;
  Core::Logic->EnemySpawner->AddConsumedSpawner(this);
}

void EnemySpawnPoint::SpawnEnemyOnArena() {
  // The effect starts at once and the enemy follows after SpawningDelayOnArena, 0.8 s by default.
  TakeFromPool(SpawnVfx, GetPosition() + glm::vec3(SpawnEffectOffsetPosition, 0));
  Start(Appear());
}

float EnemySpawnPoint::GetHordeDelay() const {
  // The condition is the whole "or": the delay is 0 only if both flags are false.
  return SpawnEnabledEnemy || SpawnOnArena ? engine::Random::Range(0.1f, 0.5f) : 0;
}

void EnemySpawnPoint::ShowInHorde() {
  // Set even if there is no enemy yet, so that Adopt leaves one created later visible, unless it
  // is an arena enemy.
  _called = true;
  if (!SpawnedEnemy) return;
  if (SpawnOnArena) {
    SpawnEnemyOnArena();
    Core::Audio->PlaySfx(AppearFx);
  } else if (!SpawnEnabledEnemy) {
    Show(*SpawnedEnemy, true);
  }
}

engine::Sequence EnemySpawnPoint::Appear() {
  const float delay = SpawnOnArena ? SpawningDelayOnArena : 0;
  co_await engine::Seconds(delay);
  // Tested after the wait, in which the enemy may have gone.
  if (SpawnedEnemy) Show(*SpawnedEnemy, true);
}

// ---- EnemySpawnConfigurator

DESCRIBE(SpawnBehaviorFloatParam, FIELDS(name, value))
DESCRIBE(SpawnBehaviourConfig, FIELDS(dontWalk, floatParams))
DESCRIBE(EnemySpawnConfigurator, FIELDS(configPackage, facingLeft))

float SpawnBehaviourConfig::TryGetFloat(std::string_view n) const {
  // With a single parameter "a" of 3, asking for "a" gives 3 and for "b" gives 0, the same as a
  // parameter set to 0.
  if (floatParams.empty()) return -1;
  const auto found = std::ranges::find(floatParams, n, &SpawnBehaviorFloatParam::name);
  return found == floatParams.end() ? 0 : found->value;
}

void EnemySpawnConfigurator::Wake() {
  spawnPoint = Get<EnemySpawnPoint>();
  // Must be registered before the point creates its enemy, since Adopt raises the event during
  // creation.
  if (spawnPoint) spawnPoint->OnEnemySpawned.Add(this, &EnemySpawnConfigurator::Configure);
  OnAwake();
}

void EnemySpawnConfigurator::Configure(EnemySpawnPoint&, Enemy& enemy) {
  // False does not mean right: the enemy then keeps the facing it has.
  if (facingLeft) enemy.SetOrientation(EntityOrientation::Left, true, true);
  if (auto* behaviour = enemy.Host().GetBelow<EnemyBehaviour>(engine::Search::All))
    behaviour->ReadSpawnerConfig(configPackage);
  OnSpawn(enemy);
}

// ---- EnemySpawner

void EnemySpawner::CreateEnemies() {
  for (EnemySpawnPoint* point : engine::Scene::FindAll<EnemySpawnPoint>()) point->CreateEnemy();
}

void EnemySpawner::SpawnEnemiesOnLoad() {
  Log::Trace("Spawn", "Spawning enemies on level.");
  CreateEnemies();
}

void EnemySpawner::RespawnDeadEnemies() {
  Log::Trace("Spawn", "Respawning dead enemies on level.");
  // The record must be cleared before the enemies are created, or the killed ones would be
  // skipped. Points whose enemy still lives are skipped through HasEnemySpawned.
  Reset();
  CreateEnemies();
  OnEnemiesRespawn();
}

void EnemySpawner::AddConsumedSpawner(const EnemySpawnPoint* spawnPoint) {
  if (!spawnPoint || IsSpawnerConsumed(spawnPoint)) return;
  // The position is stored rather than the pointer, so the record outlasts the spawn point when
  // its level is unloaded.
  consumedSpawns.push_back(spawnPoint->Position());
  OnConsumedSpanwPoint();
}

bool EnemySpawner::IsSpawnerConsumed(const EnemySpawnPoint* spawnPoint) const {
  // Compares coordinates exactly, and uses the point's own position, not that of its spawnPoint
  // object. A point that moved after the kill would not be found.
  return spawnPoint && std::ranges::find(consumedSpawns, spawnPoint->Position()) != consumedSpawns.end();
}

bool EnemySpawner::IsSpawnerConsumed(std::string_view spawnPointName) const {
  const auto points = engine::Scene::FindAll<EnemySpawnPoint>();
  const auto named = std::ranges::find_if(points, [&](auto* point) { return point->Host().name == spawnPointName; });
  // An unknown name counts as not consumed, and of several points with one name only the first
  // found is asked.
  return named != points.end() && IsSpawnerConsumed(*named);
}

bool EnemySpawner::IsAnySpawnerLeft() const {
  // Without any spawn point in the scene this is false, and AreAllSpawnersConsumed is therefore
  // true.
  return std::ranges::any_of(engine::Scene::FindAll<EnemySpawnPoint>(),
                             [&](const EnemySpawnPoint* point) { return !IsSpawnerConsumed(point); });
}
