/*
 * Tracks a quest chalice that fills as the listed kinds of enemy die and empties when the player
 * dies or teleports. Progress lives in event flags, one for each kind, so it outlasts the exchange
 * of one chalice item for another. Deaths and level loads arrive as events; they set or clear the
 * flags, and ExchangeFor swaps the item to match. Once the puzzle's completion flag is set,
 * neither filling nor emptying does anything.
 */
#include "player/items/ChaliceEffect.h"

#include <algorithm>

#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "enemies/framework/Enemy.h"
#include "inventory/InventoryManager.h"
#include "levels/SpawnManager.h"
#include "localization/LocalizationManager.h"
#include "player/Zerizazu.h"
#include "progression/GameModeManager.h"
#include "ui/UIController.h"

DESCRIBE(ChaliceEffect, FIELDS(EnemiesNames, CurrentChaliceId))

// ---- listening

bool ChaliceEffect::OnApplyEffect() {
  // Clearing first keeps one subscription to each event when the effect is applied again;
  // otherwise one death would be handled twice.
  ClearEvents();
  SuscribeToEvents();
  return false;
}

void ChaliceEffect::SuscribeToEvents() {
  SpawnManager::OnTeleport.Add(this, &Self::OnTeleport);
  SpawnManager::OnTeleportPrieDieu.Add(this, &Self::OnTeleportPrieDieu);
  Entity::Death.Add(this, &Self::OnEntityDead);
  LevelManager::OnLevelLoaded.Add(this, &Self::OnLevelLoaded);
}

void ChaliceEffect::ClearEvents() {
  SpawnManager::OnTeleport.Remove(this, &Self::OnTeleport);
  SpawnManager::OnTeleportPrieDieu.Remove(this, &Self::OnTeleportPrieDieu);
  Entity::Death.Remove(this, &Self::OnEntityDead);
  LevelManager::OnLevelLoaded.Remove(this, &Self::OnLevelLoaded);
}

void ChaliceEffect::OnTeleport(const std::string& spawnId) {
  const auto offered = Core::SpawnManager->GetAllUIActiveTeleports();
  // Only a destination that the teleport screen offers counts. Any other spawn id sets the flag
  // back to false.
  _arrivesByTeleport = std::ranges::count(offered, spawnId, &TeleportDestination::teleportName) > 0;
}

static void TellOfChalice(const char* term) {
  constexpr float kSeconds = 5;
  UIController::instance->ShowPopUp(Core::Localization->Get(term), "", kSeconds, false);
}

static bool NameStartsWith(const Level* level, std::string_view start) {
  return level && level->LevelName.starts_with(start);
}

static bool KeepsTheChaliceFull(const Level* level) {
  return NameStartsWith(level, LogicManager::ARENA_LEVELS_PREFIX) ||
         NameStartsWith(level, LogicManager::LAKE_LEVEL_PREFIX) ||
         NameStartsWith(level, LogicManager::PAINTING_LEVEL_PREFIX);
}

void ChaliceEffect::OnLevelLoaded(Level* oldLevel, Level* newLevel) {
  // Read and cleared in one step, so one teleport cannot affect a later level load as well.
  const bool teleported = std::exchange(_arrivesByTeleport, false);
  // Leaving play for a level named "Main...", or for none, ends the listening. Coming from such a
  // level does not, so starting a game passes on to the steps below.
  if ((!newLevel || NameStartsWith(newLevel, "Main")) && !NameStartsWith(oldLevel, "Main")) return ClearEvents();
  if (const char* message = std::exchange(_untold, nullptr)) TellOfChalice(message);
  const bool sentBack = std::exchange(ShouldUnfillChalice, false);
  // A teleport spares the chalice if either end is an exempt level: going from an ordinary level
  // to a lake level, or back, keeps it full.
  if (sentBack || (teleported && !KeepsTheChaliceFull(oldLevel) && !KeepsTheChaliceFull(newLevel))) UnfillChalice();
}

void ChaliceEffect::OnEntityDead(Entity* entity) {
  using enum GameModeManager::GAME_MODES;
  if (const auto* enemy = dynamic_cast<Enemy*>(entity)) return CheckAndFillChalice(*enemy);
  const GameModeManager& modes = *Core::GameModeManager;
  if (dynamic_cast<Zerizazu*>(entity) && !modes.IsCurrentMode(BOSS_RUSH) && !modes.IsCurrentMode(DEMAKE))
    UnfillChalice();
}

// ---- filling and emptying

static std::string ChaliceFlagOf(const std::string& enemyName) { return UpperCase(enemyName) + "_CHALICE_DEAD"; }
// For an enemy named "Ghost" the flag is GHOST_CHALICE_DEAD.
static bool ChaliceHasTasted(const std::string& enemyName) { return Core::Events->GetFlag(ChaliceFlagOf(enemyName)); }

void ChaliceEffect::CheckAndFillChalice(const Enemy& enemy) {
  // Matches by the start of the object's name, so "Ghost (2)" counts as "Ghost". If one listed
  // name begins another, the earlier in the list wins.
  const auto name =
      std::ranges::find_if(EnemiesNames, [&](const auto& one) { return enemy.Host().name.starts_with(one); });
  if (name == EnemiesNames.end() || ChaliceHasTasted(*name) || Core::Events->GetFlag(FLAGNAME_PUZZLE_COMPLETED)) return;
  // Set before the test of the whole list below, so that the last missing kind counts itself. With
  // three kinds, the first death turns the first chalice into the second, the next only shows a
  // message and the last brings the third.
  Core::Events->SetFlag(ChaliceFlagOf(*name), true);
  if (CurrentChaliceId == FIRST_CHALICE_ID) return ExchangeFor(SECOND_CHALICE_ID, "UI_Inventory/TEXT_QI75_FILLS");
  if (CurrentChaliceId != SECOND_CHALICE_ID) return;
  if (std::ranges::all_of(EnemiesNames, ChaliceHasTasted))
    return ExchangeFor(THIRD_CHALICE_ID, "UI_Inventory/TEXT_QI76_FILLS");
  TellOfChalice("UI_Inventory/TEXT_QI75_FILLS");
}

void ChaliceEffect::UnfillChalice() {
  if (Core::Events->GetFlag(FLAGNAME_PUZZLE_COMPLETED)) return;
  // The flags are cleared for the first chalice too, though it has no emptier item to be exchanged
  // for and shows no message.
  for (const std::string& name : EnemiesNames) Core::Events->SetFlag(ChaliceFlagOf(name), false);
  if (CurrentChaliceId == SECOND_CHALICE_ID || CurrentChaliceId == THIRD_CHALICE_ID)
    ExchangeFor(FIRST_CHALICE_ID, "UI_Inventory/TEXT_QI76_OR_QI77_UNFILLS");
}

// This effect stops listening when its item is removed, and that of the new item begins.
void ChaliceEffect::ExchangeFor(std::string_view id, const char* message) {
  InventoryManager& items = *Core::InventoryManager;
  items.RemoveBaseObject(InvObj);
  items.AddBaseObject(items.GetBaseObject(id, ItemType::Quest));
  if (!Player() || !Player()->Status.Dead) return TellOfChalice(message);
  _untold = message;  // the screen that mourns him would hide it
}
