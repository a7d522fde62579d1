#pragma once
#include <map>
#include <optional>

#include "core/GameSystem.h"
#include "engine/content/Assets.h"
#include "engine/math/Colour.h"
#include "levels/CellKey.h"
#include "levels/Level.h"

class Door;

enum class LEVEL_COLOR_CONFIGS { NONE, SNOW, LAKE, CHASM, BRONZE, DARKNESS };

// How a level tints its characters.
struct LevelColorEffectData {
  RECORD(LevelColorEffectData)
  engine::Colour colorizeColor = engine::Colour::Clear();
  float colorizeAmount = 0;
  engine::Colour colorizeMultColor = engine::Colour::Clear();
};

class ScriptableLevelEffects : public engine::DataAsset {
  DESCRIBED(ScriptableLevelEffects, engine::DataAsset)
  std::map<LEVEL_COLOR_CONFIGS, LevelColorEffectData> levelColorConfigs;
};

// Knows every level of the game and moves the player from one to another, behind the loading screen. Levels of the
// current zone are kept in memory, switched off.
class LevelManager : public GameSystem {
 public:
  using LevelStatus = ::LevelStatus;
  using EmptyDelegate = engine::Event<>;
  using LevelDelegate = engine::Event<Level*, Level*>;  // the old one, the new one
  using Background = std::optional<engine::Colour>;     // of the loading screen and the fade

  // Intro: the level was loaded for a cutscene. Outro: the player is on the way back from it.
  enum class CinematicsChangeLevel { No, Intro, Outro };

  static EmptyDelegate OnMenuLoaded;
  static EmptyDelegate OnGenericsElementsLoaded;  // the scene that all levels share is there
  static LevelDelegate OnBeforeLevelLoad;         // before the old level is touched
  static LevelDelegate OnLevelPreLoaded;          // the new level is active, before enemies and the player exist
  static LevelDelegate OnLevelLoaded;             // it is shown, and its saved objects are restored

  engine::Ref<Level> currentLevel, lastLevel;
  bool InsideChangeLevel = false;
  CinematicsChangeLevel InCinematicsChangeLevel = CinematicsChangeLevel::No;
  engine::Ref<Door> PendingrDoorToExit;  // the door that the player arrives through

  // Where the player last stood on safe ground.
  glm::vec3 LastSafePosition{0};
  std::string LastSafeLevel;
  glm::vec3 LastSafeGuiltPosition{0};
  std::string LastSafeGuiltLevel;
  std::optional<CellKey> LastSafeGuiltCellKey;  // of the world map

  void AllPreInitialized() override;

  void ChangeLevel(const std::string& levelName, bool startFromEditor = false, bool useFade = true,
                   bool forceDeactivate = false, Background background = {});
  // A cutscene that lives in another level; RestoreFrom… brings the player back.
  void ChangeLevelAndPlayEvent(const std::string& levelName, const std::string& eventName, bool hideplayer,
                               bool useFade = true, bool forceDeactivate = false, Background background = {},
                               bool Vevida = false);
  void RestoreFromChangeLevelAndPlayEvent(bool useFade = true, Background background = {});
  void ActivatePrecachedScene() { mustWaitToCacheScene = true; }
  void SetPlayerSafePosition(const glm::vec3& safePosition);
  LevelColorEffectData GetLevelEffects(LEVEL_COLOR_CONFIGS configType) const;
  bool HasLevel(std::string_view levelName) const { return Find(levelName); }
  std::string GetLastSceneName() const { return lastLevel ? lastLevel->LevelName : ""; }
  std::string GetCurrentLevelName() const { return currentLevel ? currentLevel->LevelName : ""; }
  std::vector<std::string> DEBUG_GetAllLevelsName() const;
  static std::string PlatformName();

 private:
  static constexpr std::string_view GENERIC_ELEMENTS_SCENE_NAME = "GenericElements";
  static constexpr std::string_view PRELOAD_PLATFORM_PREFIX = "Preload_";

  struct Change {  // a requested level change
    std::string levelName, eventName;
    bool startFromEditor, useFade, forceDeactivate;
    Background background;
  };
  bool Refused() const;
  void StartChange(Change change);
  engine::Sequence ChangeLevelSequence(Change change);
  engine::Sequence CarryOut(Change change);
  engine::Sequence DeactivateAndLoad(engine::Ref<Level> level, bool useFade, Background background);
  engine::Sequence LoadAndActivate(engine::Ref<Level> level, bool useFade, Background background);
  engine::Sequence BringUp(engine::Ref<Level> level);
  engine::Sequence StayInLastLevel();
  engine::Sequence WaitForSteadyFrames();
  engine::Sequence PutPlayerOnFloor();
  engine::Sequence Streaming();
  engine::Sequence Stream(Level& level);
  void InitializeLevel();
  void ShowLevel(bool useFade, const Background& background);
  void SceneLoaded(engine::Scene& scene);
  Level* Find(std::string_view levelName) const;

  std::vector<std::unique_ptr<Level>> levels;  // in the build's order
  std::unique_ptr<Level> preloadLevel;
  std::shared_ptr<engine::SceneLoad> genericElements;  // still loading when the first level change starts
  std::string lastZoneName;
  bool mustWaitToCacheScene = false;  // the platform's preload scene must be active first
  engine::Ref<ScriptableLevelEffects> levelEffectsDatabase;
};
