/*
 * Prepares a level when its scene wakes: effects, enemy stats, background, and the looks of the
 * player. If the game has not been started yet, Wake initializes the core and Begin then enters
 * the level named by the active scene, as a new game. The looks of the player wait for the spawn
 * event, since he may come later than the level. TimeScaleReal holds the speed of the game, and
 * Tick hands it to the engine in each frame.
 */
#include "levels/LevelInitializer.h"

#include <algorithm>

#include "camera/CameraManager.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "core/UpdateOrder.h"
#include "effects/BlobShadow.h"
#include "effects/MasterShaderEffects.h"
#include "enemies/spawning/BalanceCharts.h"
#include "engine/picture/Camera.h"
#include "engine/picture/FloorReflection.h"
#include "engine/scene/Time.h"
#include "levels/LevelMarkers.h"
#include "levels/SpawnManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "progression/GameModeManager.h"
#include "screen/ScreenMaterialEffectsManager.h"
#include "ui/UIController.h"

DESCRIBE(ReflectionConfig, FIELDS(groundLevel, LeftSideLimit, RightSideLimit))
// Updated before the rest of the level, which then runs with this frame's time scale.
DESCRIBE(LevelInitializer,
         FIELDS(EditorBackgroundColor, blobShadowManager, sleepTime, levelShadowColor, hideShadows,
                useLevelEffectsDatabase, levelEffectsTemplate, colorizeColor, colorizeAmount, colorizeMultColor,
                localReflectionConfig, hasReflections, screenEffect, DisplayZoneTitle, ignoreTitleIfComingFromScenes,
                GuiltConfiguration, guiltPositionOverrider) CALL(SleepTime, void()) UPDATES(UpdateOrder::Level))

void LevelInitializer::Wake() {
  // With the core ready the flag is set at once and Begin skips its start-up part. Otherwise it
  // stays false, which tells Begin that this level was started directly.
  if (!IsInitilizated) {
    if (Core::ready) {
      IsInitilizated = true;
    } else {
      Log::Raw("==============  LevelInitializer");
      Core::Instance()->Initialize();
    }
  }
  LevelEffectsStore = Host().GetBelow<::LevelEffectsStore>();
  // An authored manager wins over one found below.
  BlobShadowManager = blobShadowManager ? blobShadowManager.Get() : Host().GetBelow<::BlobShadowManager>();
  LevelDebug = !Core::Events->GetFlag("EXECUTED_FROM_MAINMENU");
  IsSleeping = false;
  Core::Logic->SetCurrentLevelConfig(this);
  // Overwrites the authored colours before any player is tinted with them.
  if (useLevelEffectsDatabase) SetLevelEffectsData(Core::LevelManager->GetLevelEffects(levelEffectsTemplate));
  SetEnemyStats();
}

void LevelInitializer::Begin() {
  SpawnManager::OnPlayerSpawn.Add(this, &LevelInitializer::OnPlayerSpawn);
  if (IsInitilizated || CameraManager::Instance)
    ApplyLooks();
  else  // the scene with the camera is still loading
    LevelManager::OnGenericsElementsLoaded.Add(this, &LevelInitializer::ApplyLooks);
  // What follows runs only for a direct start; in a running game somebody else has already changed
  // the level.
  if (std::exchange(IsInitilizated, true)) return;
  Core::SpawnManager->PrepareForSpawnFromMenu();
  // "D07Z01S04_LOGIC" gives "D07Z01S04". Without an underscore, find returns npos and the whole
  // name is kept.
  const std::string scene = engine::Scene::Active().name, level = scene.substr(0, scene.find('_'));
  if (level != LogicManager::MENU_LEVEL_NAME) {
    // A level started directly uses the scratch slot, so it doesn't write over a player's own one.
    PersistentManager::SetAutomaticSlot(PersistentManager::SCRATCH_SLOT);
    Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::NEW_GAME);
  }
  Core::LevelManager->ChangeLevel(level, true, true);
}

// Overwrites a scale set directly in engine::Time, so changes have to go through TimeScaleReal.
void LevelInitializer::Tick() { engine::Time::scale = TimeScaleReal; }

void LevelInitializer::ApplyLooks() {
  ApplyBackgroundColor();
  SetLevelScreenEffect(screenEffect);
}

void LevelInitializer::ApplyBackgroundColor() {
  engine::Object* main = engine::Scene::FindTagged("MainCamera");
  if (auto* camera = main ? main->Get<engine::Camera>() : nullptr)
    camera->background = EditorBackgroundColor;
  else
    engine::Warn("Imposible to change background color. Camera not found.");
}

void LevelInitializer::SetLevelScreenEffect(SCREEN_EFFECTS e) {
  const CameraManager* camera = CameraManager::Instance;
  // Without a camera or its effects manager the request is dropped, not kept for later.
  if (camera && camera->ScreenEffectsManager) camera->ScreenEffectsManager->SetEffect(e);
}

// OnPlayerSpawn is also raised when the player is only moved; the looks are applied once to each player.
void LevelInitializer::OnPlayerSpawn(Zerizazu* zerizazu) {
  if (_dressed.Get() == zerizazu) return;
  _dressed = zerizazu;
  // The reflection was moved from its player to this level, so it doesn't go away with him and has
  // to be destroyed before the next one arrives.
  if (_reflection) _reflection->Destroy();
  ColorizePlayer();
  ApplyReflectionConfig();
}

void LevelInitializer::ColorizePlayer() {
  auto* effects = Core::Logic->Zerizazu->Host().GetBelow<MasterShaderEffects>();
  if (!effects) return;
  // An amount of 0 turns the effect off instead of setting a tint without strength.
  if (colorizeAmount == 0)
    effects->DeactivateColorize();
  else
    ApplyLevelColorEffects(*effects);
}

// The player brings the reflection along, but it lies on the level's floor.
void LevelInitializer::ApplyReflectionConfig() {
  engine::FloorReflection* reflection = Core::Logic->Zerizazu->reflections;
  if (!reflection) return;
  reflection->SetEnabled(hasReflections);
  // A reflection that is not wanted stays with the player, merely disabled.
  if (!hasReflections) return;
  // Binds by the order of the fields in ReflectionConfig; reordering them there would silently
  // swap the values here.
  const auto [groundLevel, left, right] = localReflectionConfig;
  _reflection = &reflection->Host();
  _reflection->SetParent(&Host());
  // Centred between the limits: 10 and 50 put it at x = 30 with a width of 40.
  reflection->SetPosition({(left + right) / 2, groundLevel, 0});
  reflection->size.x = right - left;
}

void LevelInitializer::SetEnemyStats() {
  const EnemiesBalanceChart* chart = Core::GameModeManager->GetCurrentEnemiesBalanceChart();
  // Without a chart, or with an empty one, no importer is made.
  if (chart && !chart->EnemiesBalanceItems.empty())
    EnemyStatsImporter = std::make_shared<::EnemyStatsImporter>(chart->EnemiesBalanceItems);
}

void LevelInitializer::SetLevelEffectsData(const LevelColorEffectData& levelEffectsData) {
  colorizeColor = levelEffectsData.colorizeColor;
  colorizeAmount = levelEffectsData.colorizeAmount;
  colorizeMultColor = levelEffectsData.colorizeMultColor;
}

void LevelInitializer::ApplyLevelColorEffects(MasterShaderEffects& effects) const {
  effects.SetColorizeData(colorizeColor, colorizeMultColor, colorizeAmount);
}

void LevelInitializer::SleepTime() {
  // A request during a running sleep is ignored, not added to it, and a paused game keeps its own
  // time scale.
  if (IsSleeping || UIController::instance->Paused()) return;
  IsSleeping = true;
  Start(Sleep());
}

engine::Sequence LevelInitializer::Sleep() {
  SetTimeScale(SLEEP_TIMESCALE);
  // Counted in real seconds, since game time is slowed down by the line before.
  co_await engine::RealSeconds(sleepTime);
  IsSleeping = false;
  // Used up: whoever asks for the next sleep has to set its length again.
  sleepTime = 0;
  // If the game was paused meanwhile, setting 1 here would let it run behind the pause.
  if (!UIController::instance->Paused()) SetTimeScale(1);
}

bool LevelInitializer::ShowZoneTitle(const Level* oldLevel) const {
  // Coming from nowhere, with oldLevel null, always counts as worth a title; otherwise the old
  // level must not be in the ignore list.
  return DisplayZoneTitle && (!oldLevel || std::ranges::find(ignoreTitleIfComingFromScenes, oldLevel->LevelName) ==
                                               ignoreTitleIfComingFromScenes.end());
}

bool LevelInitializer::OverrideGuiltPosition() const {
  // An override without a position doesn't count, and UseDefaultGuiltSystem then takes over. The
  // two are never true together, and for other configurations both are false.
  return GuiltConfiguration == GuiltConfigurationEnum::OverridePosition && guiltPositionOverrider;
}

bool LevelInitializer::UseDefaultGuiltSystem() const {
  return GuiltConfiguration == GuiltConfigurationEnum::Default ||
         (GuiltConfiguration == GuiltConfigurationEnum::OverridePosition && !guiltPositionOverrider);
}

DESCRIBE(MainMenuLoader)

void MainMenuLoader::Begin() {
  // Only needed when the menu is the first scene to run; with the core ready nothing is added.
  if (!Core::ready) engine::Scenes::Load("MainMenu_LOGIC", engine::Scenes::Mode::Add);
}
