#pragma once
#include "core/Core.h"
#include "core/PersistentInterface.h"

class BossesBalanceChart;
class EnemiesBalanceChart;
class SnapShot;

// Knows which mode is running (menu, story, new game plus, boss rush, arcade) and hands out that mode's balance charts.
class GameModeManager : public GameSystem, public PersistentInterface {
 public:
  enum class GAME_MODES { MENU, NEW_GAME, NEW_GAME_PLUS, BOSS_RUSH, DEMAKE };
  static constexpr std::string_view PERSITENT_ID = "ID_GAMEMMODE";
  static constexpr std::string_view SCENE_GAMEPLUS = "d07z01s03";  // the scene key of the story's last level

  struct GameModePersistenceData : PersistentData {
    DESCRIBED(GameModePersistenceData, PersistentData)
    GameModePersistenceData() : PersistentData(std::string(PERSITENT_ID)) {}
    GAME_MODES gameMode = GAME_MODES::NEW_GAME;
    int NewGamePlusUpgrades = 0;
  };

  // Exit events are raised before the mode changes, enter events after. BOSS_RUSH has none.
  Core::SimpleEvent OnEnterMenuMode, OnEnterNewGameMode, OnEnterNewGamePlusMode, OnEnterDemakeMode;
  Core::SimpleEvent OnExitMenuMode, OnExitNewGameMode, OnExitNewGamePlusMode, OnExitDemakeMode;

  GAME_MODES GetCurrentGameMode() const { return currentMode; }
  std::string GetCurrentGameModeName() const { return std::string(engine::NameOf(currentMode)); }
  bool IsCurrentMode(GAME_MODES mode) const { return mode == currentMode; }
  void ChangeMode(GAME_MODES newMode);
  void ChangeMode(const std::string& newMode);  // by its name, in any case of letters
  static std::vector<std::string> GetAllGameModesNames();
  static bool GameModeExists(std::string_view name);
  bool CheckGameModeActive(std::string_view name) const;
  int GetNewGamePlusUpgrades() const { return NewGamePlusUpgrades; }
  bool ShouldProgressAchievements() const;

  static bool CanConvertToNewGamePlus(const SnapShot& snapshot);  // true once the story's last level has been saved
  void ConvertCurrentGameToPlus();  // converts the game that is loaded; the caller saves it afterwards

  const EnemiesBalanceChart* GetCurrentEnemiesBalanceChart() const;
  const BossesBalanceChart* GetCurrentBossesBalanceChart() const;

  void Initialize() override;
  void AllInitialized() override;

  std::string GetPersistenID() const override { return std::string(PERSITENT_ID); }
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;
  void ResetPersistence() override;

 private:
  void OnEnterMenu() { OnEnterMenuMode(); }
  void OnEnterNewGame() { OnEnterNewGameMode(); }
  void OnEnterNewGamePlus() { OnEnterNewGamePlusMode(); }
  void OnEnterDemake() { OnEnterDemakeMode(); }
  void OnExitMenu() { OnExitMenuMode(); }
  void OnExitNewGame() { OnExitNewGameMode(); }
  void OnExitNewGamePlus() { OnExitNewGamePlusMode(); }
  void OnExitDemake() { OnExitDemakeMode(); }
  void RaiseEvent(bool entering);  // of currentMode

  GAME_MODES currentMode = GAME_MODES::MENU;
  int NewGamePlusUpgrades = 0;  // how often this save was turned into a new game plus
  engine::Ref<EnemiesBalanceChart> newGameEnemiesBalanceChart, newGamePlusEnemiesBalanceChart;
  engine::Ref<BossesBalanceChart> newGameBossesBalanceChart, newGamePlusBossesBalanceChart;
  engine::Ref<BossesBalanceChart> bossRushNormalBalanceChart, bossRushHardBalanceChart;
};
