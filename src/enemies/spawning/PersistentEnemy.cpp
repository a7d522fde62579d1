/*
 * Saves whether a placed enemy lives and where it stands or fell, and applies such a record on
 * loading. _corpse links the two: Tick sets it when the enemy is dead, loading a dead enemy's
 * record sets it as well, and a save prefers it to the enemy itself.
 */
#include "enemies/spawning/PersistentEnemy.h"

#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "enemies/spawning/BalanceCharts.h"
#include "levels/LevelInitializer.h"

DESCRIBE(PersistentEnemy::PietyPersistenceData,
         FIELDS(IsAlive, Position)
             SAVED_AS("Gameplay.GameControllers.Enemies.Framework.Persistence.PersistentEnemy+PietyPersistenceData"))
DESCRIBE(PersistentEnemy, FIELDS(enemy, objectsToDisbleWhenDead, objectsToEnableWhenDead, SpriteDead))

std::unique_ptr<PersistentData> PersistentEnemy::GetCurrentPersistentState(const std::string&, bool) {
  auto data = CreatePersistentData<PietyPersistenceData>();
  // An enemy that was hidden by its record still has all its life, and stands where it was placed.
  data->IsAlive = enemy && !enemy->Dead() && !_corpse;
  if (_corpse)
    data->Position = *_corpse;
  else if (enemy)
    data->Position = enemy->Host().LocalPosition();
  return data;
}

void PersistentEnemy::Begin() {
  // A dead enemy is left out because SetEnemyStats would fill its life again.
  if (!enemy || enemy->Dead()) return;
  if (!enemy->Root) enemy->Root = &enemy->Host();
  const auto& level = Core::Logic->CurrentLevelConfig;
  if (level && level->EnemyStatsImporter) level->EnemyStatsImporter->SetEnemyStats(enemy);
}

void PersistentEnemy::Tick() {
  // An enemy hidden by its record has full life, so going on here would clear _corpse and the next
  // save would call it alive.
  if (!enemy || !enemy->Host().Active()) return;
  _corpse = enemy->Dead() ? std::optional(enemy->Host().LocalPosition()) : std::nullopt;
}

static void Show(const std::vector<engine::Ref<engine::Object>>& objects, bool shown) {
  for (const auto& object : objects)
    if (object) object->SetActive(shown);
}

void PersistentEnemy::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  const auto& saved = dynamic_cast<const PietyPersistenceData&>(data);
  _corpse = saved.IsAlive ? std::nullopt : std::optional(saved.Position);
  if (enemy) enemy->Host().SetActive(saved.IsAlive);
  Show(objectsToEnableWhenDead, !saved.IsAlive);
  Show(objectsToDisbleWhenDead, saved.IsAlive);
  if (!SpriteDead) return;
  SpriteDead->SetActive(!saved.IsAlive);
  // The position is local to the enemy's parent, so SpriteDead needs the same parent space to lie
  // where the enemy fell. A living enemy is not moved to its saved position.
  SpriteDead->SetLocalPosition(saved.Position);
}
