#pragma once
#include <string>
#include <vector>

#include "core/Core.h"
#include "engine/math/Colour.h"
#include "levels/LevelManager.h"

class BlobShadowManager;
class EnemyStatsImporter;
class LevelEffectsStore;
class MasterShaderEffects;
class Zerizazu;

// A full-screen effect that is on throughout a level.
enum class SCREEN_EFFECTS { NONE, BACKLIT };

// Where the player's reflection on the floor lies.
struct ReflectionConfig {
  RECORD(ReflectionConfig)
  float groundLevel = 0;
  float LeftSideLimit = 0, RightSideLimit = 0;
};

// A level's configuration, one in the logic section of each. The last one that woke is current and owns the game's
// time scale; the first one of a run also initializes Core and starts the first level change.
class LevelInitializer : public engine::Component {
  COMPONENT(LevelInitializer, engine::Component)
  enum class GuiltConfigurationEnum { Default, OverridePosition, NotInThisScene, DontGenerateGuilt };

  // Authored.
  engine::Colour EditorBackgroundColor = engine::Colour::Black();
  engine::Ref<::BlobShadowManager> blobShadowManager;  // none: the one below it
  engine::Colour levelShadowColor = engine::Colour::Black();
  bool hideShadows = false;
  bool useLevelEffectsDatabase = false;
  LEVEL_COLOR_CONFIGS levelEffectsTemplate = LEVEL_COLOR_CONFIGS::NONE;
  engine::Colour colorizeColor;
  float colorizeAmount = 0;
  engine::Colour colorizeMultColor = engine::Colour::White();
  ReflectionConfig localReflectionConfig;
  bool hasReflections = false;
  SCREEN_EFFECTS screenEffect = SCREEN_EFFECTS::NONE;
  bool DisplayZoneTitle = true;
  std::vector<std::string> ignoreTitleIfComingFromScenes;
  GuiltConfigurationEnum GuiltConfiguration = GuiltConfigurationEnum::Default;
  engine::Ref<engine::Object> guiltPositionOverrider;

  static inline bool IsInitilizated = false;  // the first level change of the run was started

  engine::Ref<::LevelEffectsStore> LevelEffectsStore;
  std::shared_ptr<const ::EnemyStatsImporter>
      EnemyStatsImporter;  // of the game mode; none: enemies keep their strength
  engine::Ref<::BlobShadowManager> BlobShadowManager;
  bool LevelDebug = false;  // started directly, not from the menu; unused so far
  bool IsSleeping = false;  // a hit-stop is running
  float sleepTime = 0;      // real seconds of the next hit-stop; set it before SleepTime()
  float TimeScaleReal = 1;

  // Copied to Time::scale in every frame, which overwrites what others set there.
  float TimeScale() const { return TimeScaleReal; }
  void SetTimeScale(float scale) { TimeScaleReal = scale; }
  void SleepTime();

  void SetEnemyStats();
  void SetLevelEffectsData(const LevelColorEffectData& levelEffectsData);
  void ApplyLevelColorEffects(MasterShaderEffects& effects) const;
  bool ShowZoneTitle(const Level* oldLevel) const;
  bool OverrideGuiltPosition() const;
  bool UseDefaultGuiltSystem() const;
  bool ShowPositionOverrider() const { return GuiltConfiguration == GuiltConfigurationEnum::OverridePosition; }
  void ApplyBackgroundColor();
  void ColorizePlayer();
  void ApplyReflectionConfig();
  void SetLevelScreenEffect(SCREEN_EFFECTS e);

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;

 private:
  static constexpr float SLEEP_TIMESCALE = 0.1f;
  void ApplyLooks();
  void OnPlayerSpawn(Zerizazu* zerizazu);
  engine::Sequence Sleep();

  engine::Ref<Zerizazu> _dressed;           // the player to whom the level's colours were applied
  engine::Ref<engine::Object> _reflection;  // that player's reflection, moved below this object
};

// Stands in the scene that opens first and loads MainMenu_LOGIC, whose LevelInitializer starts the game.
class MainMenuLoader : public engine::Component {
  COMPONENT(MainMenuLoader, engine::Component)
 protected:
  void Begin() override;
};
