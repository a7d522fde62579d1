#pragma once
#include <algorithm>
#include <memory>

#include "core/Core.h"

class BreakableManager;
class CameraManager;
class CameraShakeManager;
class EnemySpawner;
class ExecutionController;
class LevelInitializer;
class PermaBloodStorage;
class ScreenFreezeManager;
class Zerizazu;
class ZerizazuSpawner;

enum class LogicStates { Unresponsive, Playing, PlayerDead, Console, Pause, PopUp };

// The game's overall state, and what the whole game needs during play: the player, the current level, and some services
// that live as long as the run.
class LogicManager : public GameSystem {
 public:
  using StateEvent = engine::Event<LogicStates>;

  static constexpr std::string_view MENU_LEVEL_NAME = "MainMenu", ATTRACK_NAME = "AttrackMode";
  static constexpr std::string_view CREDITS_LEVEL_NAME = "D07Z01S04", HUSK_PONTIFF_LEVEL_NAME = "D24Z01S01";
  static constexpr std::string_view ARENA_LEVELS_PREFIX = "D19Z01", LAKE_LEVEL_PREFIX = "D13Z01";
  static constexpr std::string_view PAINTING_LEVEL_PREFIX = "D18Z01",
                                    HW_LEVEL_PREFIX = "D24Z01";  // the last one is unused so far

  StateEvent OnStateChanged;
  Core::SimpleEvent OnUsePrieDieu;
  static Core::SimpleEvent GoToMainMenu;

  engine::Ref<::Zerizazu> Zerizazu;
  engine::Ref<LevelInitializer> CurrentLevelConfig;
  std::unique_ptr<PermaBloodStorage> PermaBloodStore;
  std::unique_ptr<::BreakableManager> BreakableManager;
  std::unique_ptr<::CameraShakeManager> CameraShakeManager;
  std::unique_ptr<::EnemySpawner> EnemySpawner;
  std::unique_ptr<::ExecutionController> ExecutionController;
  std::unique_ptr<::ZerizazuSpawner> ZerizazuSpawner;

  float PlayerCurrentLife = -1, FXVolumen = -1;
  int CurrentLevelDifficult = 0, CurrentLevelNumber = 0;
  bool DebugExecutionEnabled = false;

  LogicManager();
  ~LogicManager() override;
  void Initialize() override;
  void OnGUI() override;

  LogicStates CurrentState() const { return currentState; }
  void SetState(LogicStates newState);
  void SetPreviousState() { SetState(previousState); }

  bool IsPaused() const { return isPaused; }
  void PauseGame();
  void ResumeGame();  // sets the time scale to 1
  bool IsSlowMode() const;
  bool IsMenuScene() const;
  bool IsAttrackScene() const;
  bool IsHuskPontiffScene() const;  // where the player can't die: his life stops at 1

  void LoadMenuScene(bool useFade = true);
  void LoadAttrackScene();
  void LoadCreditsScene(bool useFade = true);

  void ResetAllData();
  void SetCurrentLevelConfig(LevelInitializer* newLevel);
  void UsePrieDieu() { OnUsePrieDieu(); }
  ScreenFreezeManager* ScreenFreeze();  // found in the loaded scenes; may be null
  ::CameraManager* CameraManager() const;
  static float MaxFloat(float value) { return std::min(value, 999999.f); }

 private:
  LogicStates currentState = LogicStates::Unresponsive, previousState = LogicStates::Unresponsive;
  bool isPaused = false;
  float currentScale = 1;
  engine::Ref<ScreenFreezeManager> screenFreeze;
};
