/*
 * Keeps the game's state and its pause flag, and owns services that Initialize creates and other
 * code reaches through the public fields. A state change runs through SetState, which informs the
 * listeners. Pausing is separate: it leaves the state alone and acts on the level's time scale and
 * a sound bus. The scene loaders hide the boss's health before they ask the level manager for the
 * change, and OnGUI prints the player's stats.
 */
#include "core/LogicManager.h"

#include "camera/CameraManager.h"
#include "camera/CameraShakeManager.h"
#include "core/util/Text.h"
#include "effects/PermaBlood.h"
#include "enemies/executions/Executions.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/scene/Time.h"
#include "engine/sound/Sounds.h"
#include "engine/tween/Tween.h"
#include "levels/LevelInitializer.h"
#include "levels/LevelManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuSpawner.h"
#include "progression/GameModeManager.h"
#include "screen/ScreenFreezeManager.h"
#include "ui/UIController.h"
#include "world/breakables/BreakableManager.h"

Core::SimpleEvent LogicManager::GoToMainMenu;

// Both are defined here because the unique_ptr members need the complete classes, which the header
// only declares.
LogicManager::LogicManager() = default;
LogicManager::~LogicManager() = default;

void LogicManager::Initialize() {
  PermaBloodStore = std::make_unique<PermaBloodStorage>();
  // The leading :: is needed, since inside LogicManager the plain name means the member and not
  // the class.
  BreakableManager = std::make_unique<::BreakableManager>();
  CameraShakeManager = std::make_unique<::CameraShakeManager>();
  EnemySpawner = std::make_unique<::EnemySpawner>();
  ExecutionController = std::make_unique<::ExecutionController>();
  ZerizazuSpawner = std::make_unique<::ZerizazuSpawner>();
}

ScreenFreezeManager* LogicManager::ScreenFreeze() {
  // The last find is kept and searched for again once it is gone or its object is inactive. While
  // there is none, every call searches.
  if (!screenFreeze || !screenFreeze->Host().Active()) screenFreeze = engine::Scene::FindAny<ScreenFreezeManager>();
  return screenFreeze;
}

CameraManager* LogicManager::CameraManager() const { return ::CameraManager::Instance; }

void LogicManager::SetState(LogicStates newState) {
  if (newState == currentState) return;
  // Only one step is remembered. After Playing and then Pause, SetPreviousState returns to
  // Playing, and a second call goes to Pause again. Both fields are set before the event, so a
  // listener that asks for CurrentState gets the new one.
  previousState = currentState;
  currentState = newState;
  OnStateChanged(newState);
  Log::Trace("Logic", "Game state has been set to " + UpperCase(engine::NameOf(newState)));
}

void LogicManager::PauseGame() {
  if (isPaused) return;
  isPaused = true;
  // ResumeGame applies this value, so a slow motion that ran before the pause does not come back.
  currentScale = 1;
  // Without a level there is no time scale to stop, and only the sound is paused.
  if (CurrentLevelConfig) CurrentLevelConfig->SetTimeScale(0);
  engine::Sounds::FindBus("bus:/ALLSFX/SFX").SetPaused(true);
}

void LogicManager::ResumeGame() {
  if (!isPaused) return;
  isPaused = false;
  engine::Sounds::FindBus("bus:/ALLSFX/SFX").SetPaused(false);
  // The scale goes to the level that is current now, which may differ from the one that was
  // paused.
  if (CurrentLevelConfig) CurrentLevelConfig->SetTimeScale(currentScale);
  // Tweens return to game time here, whoever switched them to real time during the pause.
  engine::Tween::byRealTime = false;
}

// True for any scale other than 1, so also for 0 and for a faster one.
bool LogicManager::IsSlowMode() const { return engine::Time::scale != 1; }
bool LogicManager::IsMenuScene() const { return Core::LevelManager->GetCurrentLevelName() == MENU_LEVEL_NAME; }
// This asks for the active scene, while the checks beside it ask for the level manager's current
// level.
bool LogicManager::IsAttrackScene() const { return engine::Scene::Active().name == ATTRACK_NAME; }
bool LogicManager::IsHuskPontiffScene() const {
  return Core::LevelManager->GetCurrentLevelName() == HUSK_PONTIFF_LEVEL_NAME;
}

// The menu, the attract mode and the credits can be opened during a boss fight.
static void HideBossHealth() {
  if (UIController::instance) UIController::instance->HideBossHealth();
}

void LogicManager::LoadMenuScene(bool useFade) {
  // Raised first, so that listeners are called before the level change is requested.
  GoToMainMenu();
  HideBossHealth();
  Core::LevelManager->ChangeLevel(std::string(MENU_LEVEL_NAME), false, useFade);
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::MENU);
}

void LogicManager::LoadAttrackScene() {
  HideBossHealth();
  Core::LevelManager->ChangeLevel(std::string(ATTRACK_NAME));
}

void LogicManager::LoadCreditsScene(bool useFade) {
  HideBossHealth();
  Core::LevelManager->ChangeLevel(std::string(CREDITS_LEVEL_NAME), false, useFade);
}

void LogicManager::SetCurrentLevelConfig(LevelInitializer* newLevel) { CurrentLevelConfig = newLevel; }

// Initialize must have run, since it creates the three services that are emptied here.
void LogicManager::ResetAllData() {
  Core::Persistence->ResetAll();
  EnemySpawner->Reset();
  BreakableManager->Reset();
  PermaBloodStore->RemoveGeneralStore();
  Core::LevelManager->LastSafeLevel = Core::LevelManager->LastSafeGuiltLevel = "";  // where another pilgrim stood
}

// ---- a table of the player's stats

void LogicManager::OnGUI() {
  if (!Zerizazu) return;
  constexpr int kBonusColumn = 600;
  EntityStats& stats = Zerizazu->Stats;
  const auto nameOf = [](int type) { return std::string(engine::NameOf(EntityStats::StatsTypes(type))); };

  DebugResetLine();
  DebugDrawTextLine("******    Stats");
  DebugDrawTextLine(Formatted("%-25s %10s %10s %10s %10s", "Variable", "Base", "Current", "Bonus", "Final"));
  DebugDrawTextLine(std::string(78, '-'));
  for (int type = 0; type < EntityStats::kStatsCount; ++type) {
    const Attribute& stat = *stats.GetByType(EntityStats::StatsTypes(type));
    // Only a variable attribute has a current value, and the cast is valid for no other. The rest
    // show 0.
    const float current = stat.IsVariable() ? static_cast<const VariableAttribute&>(stat).Current() : 0;
    // MaxFloat caps base and final at 999999, which prints as 999999.00 and so fits the column of
    // 10 characters.
    DebugDrawTextLine(Formatted("%-25s %10.2f %10.2f %10.2f %10.2f", nameOf(type).c_str(), MaxFloat(stat.Base), current,
                                stat.Bonus(), MaxFloat(stat.Final())));
  }

  // The cursor returns to the top, so that the second table stands beside the first and not below
  // it.
  DebugResetLine();
  DebugDrawTextLine("******    Bonus", kBonusColumn);
  for (int type = 0; type < EntityStats::kStatsCount; ++type) {
    const Attribute& stat = *stats.GetByType(EntityStats::StatsTypes(type));
    // Stats without any bonus are left out. A negative permanent bonus alone doesn't list a stat,
    // but it is shown if raw bonuses exist.
    if (stat.GetRawBonus().empty() && stat.PermanetBonus <= 0) continue;
    DebugDrawTextLine(nameOf(type) + " stat, permanet " + Formatted("%g", stat.PermanetBonus), kBonusColumn);
    for (const RawBonus* bonus : stat.GetRawBonus())
      if (bonus)
        DebugDrawTextLine(Formatted("...Base:%g  Multyplier:%g", bonus->Base, bonus->Multiplier), kBonusColumn);
  }
}
