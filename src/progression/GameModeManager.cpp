/*
 * Holds the running mode and lets other systems follow its changes. Each change, whether asked for
 * by value, by name, by a loaded save or by a reset, passes through ChangeMode(GAME_MODES), which
 * raises the exit event of the old mode and the enter event of the new one. The balance charts are
 * loaded once and then chosen by mode on request. The mode and the count of new game plus
 * conversions go into the save, and ConvertCurrentGameToPlus resets the other systems for another
 * round.
 */
#include "progression/GameModeManager.h"

#include <algorithm>

#include "core/EventManager.h"
#include "core/GameConstants.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "enemies/spawning/BalanceCharts.h"
#include "inventory/InventoryManager.h"
#include "levels/SpawnManager.h"
#include "map/NewMapManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "progression/AchievementsManager.h"
#include "progression/AlmsManager.h"
#include "progression/BossRushManager.h"
#include "progression/GuiltManager.h"
#include "progression/PenitenceManager.h"

using enum GameModeManager::GAME_MODES;

// The saved name is written out as text, so renaming the C++ type doesn't alter it, while editing
// the string does.
DESCRIBE(GameModeManager::GameModePersistenceData,
         FIELDS(gameMode, NewGamePlusUpgrades) SAVED_AS("Framework.Managers.GameModeManager+GameModePersistenceData"))

// ---- the strength of enemies

void GameModeManager::Initialize() {
  newGameEnemiesBalanceChart =
      engine::Assets::Get<EnemiesBalanceChart>("Enemies Balance Charts/EnemiesBalanceChartNewGame");
  newGamePlusEnemiesBalanceChart =
      engine::Assets::Get<EnemiesBalanceChart>("Enemies Balance Charts/EnemiesBalanceChartNewGamePlus");
  newGameBossesBalanceChart =
      engine::Assets::Get<BossesBalanceChart>("Bosses Balance Charts/BossesBalanceChartNewGame");
  newGamePlusBossesBalanceChart =
      engine::Assets::Get<BossesBalanceChart>("Bosses Balance Charts/BossesBalanceChartNewGamePlus");
  bossRushNormalBalanceChart =
      engine::Assets::Get<BossesBalanceChart>("Bosses Balance Charts/BossesBalanceChartBossRushNormal");
  bossRushHardBalanceChart =
      engine::Assets::Get<BossesBalanceChart>("Bosses Balance Charts/BossesBalanceChartBossRushHard");
  // Just the enemies' charts are prepared here. A chart whose asset is absent is passed over.
  for (const auto& chart : {newGameEnemiesBalanceChart, newGamePlusEnemiesBalanceChart})
    if (chart) chart->LoadBalanceChart();
}

// The menu, boss rush and arcade modes have no enemies' chart of their own: they get the one of
// the base game, with a note in the log.
const EnemiesBalanceChart* GameModeManager::GetCurrentEnemiesBalanceChart() const {
  if (currentMode == NEW_GAME_PLUS) return newGamePlusEnemiesBalanceChart;
  if (currentMode != NEW_GAME)
    engine::Note("GetCurrentEnemiesBalanceChart: current Game Mode is '" + GetCurrentGameModeName() +
                 "'! Returning base game Enemies Balance Chart by default");
  return newGameEnemiesBalanceChart;
}

const BossesBalanceChart* GameModeManager::GetCurrentBossesBalanceChart() const {
  if (currentMode == BOSS_RUSH) {
    // In a boss rush the course decides as well: HARD has its own chart, and any other course uses
    // the normal one.
    const bool hard = Core::BossRushManager->GetCurrentBossRushMode() == BossRushManager::BossRushCourseMode::HARD;
    return hard ? bossRushHardBalanceChart : bossRushNormalBalanceChart;
  }
  if (currentMode == NEW_GAME_PLUS) return newGamePlusBossesBalanceChart;
  if (currentMode != NEW_GAME)
    engine::Note("GetCurrentEnemiesBossesChart: current Game Mode is '" + GetCurrentGameModeName() +
                 "'! Returning base game Bosses Balance Chart by default");
  return newGameBossesBalanceChart;
}

// ---- the mode

std::vector<std::string> GameModeManager::GetAllGameModesNames() {
  std::vector<std::string> names;
  // The modes are written out by hand, so a new one must be added here too, and to RaiseEvent if
  // it has events.
  for (const GAME_MODES mode : {MENU, NEW_GAME, NEW_GAME_PLUS, BOSS_RUSH, DEMAKE})
    names.emplace_back(engine::NameOf(mode));
  return names;
}

bool GameModeManager::GameModeExists(std::string_view name) {
  GAME_MODES mode;
  // Names are compared in capitals, so "new_game" finds NEW_GAME. The parsed value itself isn't
  // needed.
  return engine::EnumFrom(UpperCase(name), mode);
}

bool GameModeManager::CheckGameModeActive(std::string_view name) const {
  GAME_MODES mode;
  // An unknown name gives false, and the mode is compared just when parsing has filled it.
  return engine::EnumFrom(UpperCase(name), mode) && mode == currentMode;
}

bool GameModeManager::ShouldProgressAchievements() const {
  // Play in the menu, a boss rush or the arcade game doesn't count towards achievements.
  return currentMode == NEW_GAME || currentMode == NEW_GAME_PLUS;
}

// An unknown name leaves the mode as it is and is merely noted.
void GameModeManager::ChangeMode(const std::string& newMode) {
  GAME_MODES mode;
  if (engine::EnumFrom(UpperCase(newMode), mode)) return ChangeMode(mode);
  engine::Note("GameModeManager:: ChangeMode: A Game Mode with name: " + newMode + " doesn't exist!");
}

void GameModeManager::ChangeMode(GAME_MODES newMode) {
  const std::string newName(engine::NameOf(newMode));
  // Changing to the running mode raises no events, so listeners don't run twice for one entry.
  if (newMode == currentMode)
    return engine::Note(
        "GameModeManager:: ChangeMode: current game mode and new game mode are the same! Current game mode: " +
        newName);
  engine::Note("GameModeManager:: ChangeMode: changing current mode to " + newName +
               "! Old mode: " + GetCurrentGameModeName());
  // RaiseEvent goes by currentMode, so the assignment must stand between the two calls. From
  // DEMAKE to NEW_GAME, OnExitDemakeMode comes first, then OnEnterNewGameMode.
  RaiseEvent(false);
  currentMode = newMode;
  RaiseEvent(true);
}

// BOSS_RUSH matches no branch: going there from the menu raises OnExitMenuMode alone.
void GameModeManager::RaiseEvent(bool entering) {
  if (currentMode == MENU) return entering ? OnEnterMenu() : OnExitMenu();
  if (currentMode == NEW_GAME) return entering ? OnEnterNewGame() : OnExitNewGame();
  if (currentMode == NEW_GAME_PLUS) return entering ? OnEnterNewGamePlus() : OnExitNewGamePlus();
  if (currentMode == DEMAKE) return entering ? OnEnterDemake() : OnExitDemake();
}

// ---- new game plus

bool GameModeManager::CanConvertToNewGamePlus(const SnapShot& snapshot) {
  return snapshot.sceneElements.contains(std::string(SCENE_GAMEPLUS));
}

// Purge loses its current amount, the listed attributes their permanent bonus. Strength isn't
// listed and keeps what it has.
static void TakeTearsAndUpgrades(EntityStats& stats) {
  stats.Purge.SetCurrent(0);
  Attribute* const upgraded[] = {&stats.Flask, &stats.FlaskHealth, &stats.BeadSlots, &stats.Fervour, &stats.Life};
  for (Attribute* stat : upgraded) stat->SetPermanentBonus(0);
}

void GameModeManager::ConvertCurrentGameToPlus() {
  // The mode changes first, so the steps below already run under new game plus. In a game that is
  // there already this raises no events, but the count still goes up, for example from 1 to 2.
  ChangeMode(NEW_GAME_PLUS);
  ++NewGamePlusUpgrades;
  Core::SpawnManager->PrepareForNewGamePlus(std::string(GameConstants::NEWGAMEPLUS_SCENE));
  Core::Persistence->PrepareForNewGamePlus();
  Core::PenitenceManager->DeactivateCurrentPenitence();
  Core::Alms->ResetPersistence();
  Core::InventoryManager->PrepareForNewGamePlus();
  // With false, dropped tears aren't handed back; the next step empties the purge anyway.
  Core::GuiltManager->ResetGuilt(false);
  if (Core::Logic->Zerizazu) TakeTearsAndUpgrades(Core::Logic->Zerizazu->Stats);
  Core::Events->PrepareForNewGamePlus();
  Core::NewMapManager->ResetPersistence();
  Core::AchievementsManager->PrepareForNewGamePlus();
}

// ---- saving

void GameModeManager::AllInitialized() { Core::Persistence->AddPersistentManager(*this); }

std::unique_ptr<PersistentData> GameModeManager::GetCurrentPersistentState(const std::string&, bool) {
  auto data = std::make_unique<GameModePersistenceData>();
  data->gameMode = currentMode;
  data->NewGamePlusUpgrades = NewGamePlusUpgrades;
  return data;
}

// A record of another type makes the cast throw std::bad_cast. The count is set before the mode,
// so listeners to the enter event find the loaded value.
void GameModeManager::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  const auto& saved = dynamic_cast<const GameModePersistenceData&>(data);
  NewGamePlusUpgrades = saved.NewGamePlusUpgrades;
  ChangeMode(saved.gameMode);
}

void GameModeManager::ResetPersistence() {
  // A reset leads to NEW_GAME, not to MENU, the value the member starts with.
  ChangeMode(NEW_GAME);
  NewGamePlusUpgrades = 0;
}
