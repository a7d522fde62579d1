/*
 * Moves the game from one level to another in coroutines that run on Core. A request passes
 * Refused and StartChange, then CarryOut, which switches the old level off if there is one to
 * leave and ends in LoadAndActivate: scenes up, enemies and player spawned, player set on the
 * floor, picture faded in. InsideChangeLevel holds from request to end and keeps a second request
 * out, while currentLevel, lastLevel and lastZoneName tell the later steps and the background
 * streaming what was left and entered. AllPreInitialized must run first, because it builds the
 * table that Find searches.
 */
#include "levels/LevelManager.h"

#include <algorithm>

#include "camera/CameraManager.h"
#include "core/Core.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "enemies/framework/Enemy.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/app/Application.h"
#include "engine/scene/Time.h"
#include "engine/scripts/LevelScript.h"
#include "entities/motion/PlatformCharacterController.h"
#include "input/InputManager.h"
#include "levels/LevelInitializer.h"
#include "levels/SpawnManager.h"
#include "map/NewMapManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "ui/UIController.h"
#include "ui/UIManager.h"
#include "ui/overlays/FadeWidget.h"
#include "world/interactables/Door.h"

DESCRIBE(LevelColorEffectData, FIELDS(colorizeColor, colorizeAmount, colorizeMultColor))
DESCRIBE(ScriptableLevelEffects, FIELDS(levelColorConfigs))

LevelManager::EmptyDelegate LevelManager::OnMenuLoaded;
LevelManager::EmptyDelegate LevelManager::OnGenericsElementsLoaded;
LevelManager::LevelDelegate LevelManager::OnBeforeLevelLoad;
LevelManager::LevelDelegate LevelManager::OnLevelPreLoaded;
LevelManager::LevelDelegate LevelManager::OnLevelLoaded;

namespace {
constexpr float kFadeInSeconds = 0.6f;
constexpr float kPlayerGravity = 3;
// Frames count as steady once the smoothed frame time is at most 1/50 = 0.02 s.
constexpr float kSteadyFramesPerSecond = 50;
constexpr float kLongestWaitForSteadyFrames = 3;

// Levels that neither stream their zone nor wait for a steady frame rate.
bool StandsAlone(const std::string& levelName) {
  return levelName == LogicManager::CREDITS_LEVEL_NAME || levelName.starts_with(LogicManager::ARENA_LEVELS_PREFIX);
}
}  // namespace

std::string LevelManager::PlatformName() {
#if defined(__APPLE__)
  return "OSX";
#elif defined(_WIN32)
  return "Windows";
#elif defined(__ANDROID__)
  return "Android";
#else
  return "Linux";
#endif
}

// ---- the table of levels

void LevelManager::AllPreInitialized() {
  LastSafePosition = LastSafeGuiltPosition = glm::vec3(0);
  LastSafeLevel = LastSafeGuiltLevel = "";
  LastSafeGuiltCellKey.reset();
  currentLevel = lastLevel = nullptr;
  // Kept outside the table of levels, so that neither Find nor Streaming ever meets it.
  preloadLevel = std::make_unique<Level>(std::string(PRELOAD_PLATFORM_PREFIX) + PlatformName(), false);
  mustWaitToCacheScene = false;
  levelEffectsDatabase = engine::Assets::Get<ScriptableLevelEffects>("LevelEffectsDatabase");

  // Subscribed before the load starts, so that the end of the load can't be missed.
  engine::Scenes::OnLoaded.Add(this, &LevelManager::SceneLoaded);
  genericElements = engine::Scenes::Load(GENERIC_ELEMENTS_SCENE_NAME, engine::Scenes::Mode::Add);

  levels.clear();
  for (const std::string& scene : engine::Scenes::Build()) {
    // The key is the part before the first underscore: "A1_X" and "A1_Y" both give "A1", and the
    // first of them creates the one Level, with bundle true. A name without an underscore is its
    // own key, since substr then takes all of it, and gets bundle false.
    const std::string key = scene.substr(0, scene.find('_'));
    if (Find(key) || key == GENERIC_ELEMENTS_SCENE_NAME || scene.starts_with(PRELOAD_PLATFORM_PREFIX)) continue;
    levels.push_back(std::make_unique<Level>(key, /*bundle=*/key != scene));
  }
  InCinematicsChangeLevel = CinematicsChangeLevel::No;
  InsideChangeLevel = false;
}

void LevelManager::SceneLoaded(engine::Scene& scene) {
  if (scene.name != GENERIC_ELEMENTS_SCENE_NAME) return;
  engine::Scenes::OnLoaded.Remove(this, &LevelManager::SceneLoaded);
  OnGenericsElementsLoaded();
}

// Null if the name is unknown. The table owns its levels through pointers, so a result stays valid
// until AllPreInitialized builds the table again.
Level* LevelManager::Find(std::string_view levelName) const {
  const auto found =
      std::ranges::find(levels, levelName, [](const auto& level) -> const std::string& { return level->LevelName; });
  return found == levels.end() ? nullptr : found->get();
}

std::vector<std::string> LevelManager::DEBUG_GetAllLevelsName() const {
  std::vector<std::string> names;
  for (const auto& level : levels) names.push_back(level->LevelName);
  return names;
}

// ---- from one level to another

// The cutscene's level can't be entered, so the player must not stay hidden.
static void ForgetCutscene() {
  Core::LevelManager->InCinematicsChangeLevel = LevelManager::CinematicsChangeLevel::No;
  Core::SpawnManager->HidePlayerInNextSpawn = false;
}

bool LevelManager::Refused() const {
  if (InsideChangeLevel) Log::Error("Calling a ChangeLevel when a change level is in progress");
  return InsideChangeLevel;
}

void LevelManager::StartChange(Change change) {
  // Set here and not in the sequence, so that a second request is refused even before the sequence
  // has taken its first step.
  InsideChangeLevel = true;
  Core::Instance()->Start(ChangeLevelSequence(std::move(change)));
}

void LevelManager::ChangeLevel(const std::string& levelName, bool startFromEditor, bool useFade, bool forceDeactivate,
                               Background background) {
  if (Refused()) return;
  if (InCinematicsChangeLevel == CinematicsChangeLevel::Intro) ForgetCutscene();  // its level is left in another way
  StartChange({levelName, "", startFromEditor, useFade, forceDeactivate, background});
}

void LevelManager::ChangeLevelAndPlayEvent(const std::string& levelName, const std::string& eventName, bool hideplayer,
                                           bool useFade, bool forceDeactivate, Background background, bool Vevida) {
  if (Refused()) return;
  // Changed only after the request was accepted: a refused one must not disturb the spawn data and
  // cutscene state of the change that is running.
  InCinematicsChangeLevel = CinematicsChangeLevel::Intro;
  Core::SpawnManager->SetCurrentToCustomSpawnData(Vevida);
  Core::SpawnManager->HidePlayerInNextSpawn = hideplayer;
  StartChange({levelName, eventName, false, useFade, forceDeactivate, background});
}

void LevelManager::RestoreFromChangeLevelAndPlayEvent(bool useFade, Background background) {
  // Set first, because a ChangeLevel that finds Intro here takes the cutscene for abandoned and
  // forgets it. Outro lasts until ShowLevel, or until a failed load clears it.
  InCinematicsChangeLevel = CinematicsChangeLevel::Outro;
  Core::SpawnManager->SpawnFromCustom(useFade, background);
}

engine::Sequence LevelManager::ChangeLevelSequence(Change change) {
  // The first change of a run can come while the shared scene is still loading; later ones find it
  // done.
  co_await genericElements->End();
  try {
    co_await CarryOut(change);
  } catch (...) {  // InsideChangeLevel must be cleared, or no level could be entered any more
    engine::ReportException("LevelManager");
    if (UIController::instance) UIController::instance->ShowLoad(false);
  }
  InsideChangeLevel = false;
}

engine::Sequence LevelManager::CarryOut(Change change) {
  Level* found = Find(change.levelName);
  if (!found) {
    Log::Error("LevelManager: Try to load level '" + change.levelName + "' that it's not in build");
    ForgetCutscene();
    co_return;
  }
  const engine::Ref<Level> newLevel = found;
  OnBeforeLevelLoad(currentLevel, newLevel);
  Core::Persistence->OnBeforeLevelLoad(currentLevel, newLevel);

  // If the current level is asked for again, it is not switched off: BringUp finds it activated
  // and returns at once, so that only spawning, placing and the fade are repeated. forceDeactivate
  // makes it go through DeActivate as well.
  if (!currentLevel || (newLevel == currentLevel && !change.forceDeactivate))
    co_await LoadAndActivate(newLevel, change.useFade, change.background);
  else if (currentLevel->CurrentStatus == LevelStatus::Activated)
    co_await DeactivateAndLoad(newLevel, change.useFade, change.background);
  else
    Log::Error("LevelManager: Load new level and current status is " +
               std::string(engine::NameOf(currentLevel->CurrentStatus)));

  if (!change.eventName.empty()) engine::LevelScript::Broadcast(change.eventName);
}

engine::Sequence LevelManager::DeactivateAndLoad(engine::Ref<Level> level, bool useFade, Background background) {
  UIController::instance->ShowLoad(true, background);
  level->ReadAhead();
  co_await engine::EndOfFrame();  // the loading screen has been drawn
  // Lives until this sequence ends, so it covers LoadAndActivate too and is undone even by an
  // exception.
  const engine::Application::FastLoading fastLoading;
  co_await currentLevel->DeActivate();
  if (PoolManager* pools = PoolManager::Instance()) pools->TakeAllBack();
  co_await LoadAndActivate(level, useFade, background);
}

engine::Sequence LevelManager::LoadAndActivate(engine::Ref<Level> level, bool useFade, Background background) {
  Log::Raw("---> LevelManager:  Load and activate level " + level->LevelName);
  co_await engine::EndOfFrame();
  if (CameraManager* camera = CameraManager::Instance) camera->ReleaseLimits();
  Core::Logic->SetState(LogicStates::Unresponsive);
  // Both name the same level when one is entered again. They change before anything is loaded,
  // which is why StayInLastLevel has to put currentLevel back after a failure.
  lastLevel = currentLevel;
  currentLevel = level;
  if (lastLevel) lastZoneName = lastLevel->ZoneName();
  // The flag stays set, but once the preload level is active BringUp returns without doing
  // anything.
  if (mustWaitToCacheScene) co_await BringUp(preloadLevel.get());
  Core::UI->ShowGamePlayUI = true;

  co_await BringUp(level);
  // BringUp reports failure only through the status. From here on use currentLevel, not level: it
  // may be the last level again, or null if there was none to return to.
  if (level->CurrentStatus != LevelStatus::Activated) co_await StayInLastLevel();
  if (!currentLevel) co_return;
  InitializeLevel();
  if (!StandsAlone(currentLevel->LevelName)) co_await WaitForSteadyFrames();
  co_await PutPlayerOnFloor();
  ShowLevel(useFade, background);
}

// Loads and activates the level; gives up if one of its scenes is missing.
engine::Sequence LevelManager::BringUp(engine::Ref<Level> level) {
  // Each pass takes one step, from Unloaded through Loaded to Activated; a Deactivated level needs
  // only the last. In any other status it waits a frame, as when Streaming is still busy with this
  // level.
  for (bool tried = false; level->CurrentStatus != LevelStatus::Activated;) {
    switch (level->CurrentStatus) {
      case LevelStatus::Unloaded:
        // The first time, this notes the attempt and loads. Finding the level Unloaded a second
        // time means that loading failed, and without this exit the loop would try forever.
        if (std::exchange(tried, true)) co_return;
        co_await level->Load(false);
        break;
      case LevelStatus::Loaded:
      case LevelStatus::Deactivated:
        co_await level->Activate();
        break;
      default:
        co_await engine::NextFrame();
    }
  }
}

// A scene of the new level is missing: the last level is entered again, at the last safe position.
engine::Sequence LevelManager::StayInLastLevel() {
  ForgetCutscene();
  // Null if the run's first level failed. Then the loading screen is taken away below and
  // LoadAndActivate stops, with no current level.
  currentLevel = lastLevel;
  if (currentLevel) co_await BringUp(currentLevel);
  if (currentLevel && currentLevel->CurrentStatus == LevelStatus::Activated) {
    Core::SpawnManager->PrepareForSpawnAtSafePosition();
    co_return;
  }
  currentLevel = nullptr;
  UIController::instance->ShowLoad(false);
}

void LevelManager::InitializeLevel() {
  if (LevelScene* logic = currentLevel->GetLogicScene(); logic && logic->Scene) engine::Scene::SetActive(*logic->Scene);
  OnLevelPreLoaded(lastLevel, currentLevel);
  Core::Logic->EnemySpawner->SpawnEnemiesOnLoad();
  if (Core::Logic->DebugExecutionEnabled)  // after SpawnEnemiesOnLoad, since it concerns those enemies
    for (Enemy* enemy : engine::Scene::FindAll<Enemy>()) enemy->DebugExecutionActive = true;
  Core::SpawnManager->SpawnPlayerOnLevelLoad(true);
}

engine::Sequence LevelManager::WaitForSteadyFrames() {
  // Started here, but it does its work only after this change has cleared InsideChangeLevel.
  Core::Instance()->Start(Streaming());
  Core::Input->SetBlocker("BLOCK_UNTIL_FPS_STABLE", true);
  // At 0.04 s a frame, 0.04 * 50 = 2 is above 1, so it waits, for about 75 frames until 3 s are
  // over. At 0.01 s the product is 0.5 and it doesn't wait at all.
  for (float waited = 0; engine::Time::smoothed * kSteadyFramesPerSecond > 1 && waited < kLongestWaitForSteadyFrames;
       waited += engine::Time::smoothed)
    co_await engine::NextFrame();
  Core::Input->SetBlocker("BLOCK_UNTIL_FPS_STABLE", false);
}

// Snaps the player to the ground before the fade-in, so that he is not seen falling.
engine::Sequence LevelManager::PutPlayerOnFloor() {
  constexpr int kFramesToSettle = 5;
  const engine::Ref<Zerizazu> player = Core::Logic->Zerizazu;
  const engine::Ref<PlatformCharacterController> controller = player->PlatformCharacterController;
  // Without gravity the player hangs still during the frames below, until the distance to the
  // ground is read.
  if (controller) controller->PlatformCharacterPhysics().SetGravityScale(0);
  Core::Input->SetBlocker("BLOCK_UNTIL_ON_FLOOR", true);
  for (int frame = 0; frame < kFramesToSettle; ++frame) co_await engine::EndOfFrame();
  Core::Input->SetBlocker("BLOCK_UNTIL_ON_FLOOR", false);
  // Comes after the blocker is lifted, or a player without a controller would never get input
  // back.
  if (!controller) co_return;
  // A distance of 0.4 puts him 0.4 lower. With no ground beneath he stays where he is, and falls
  // once gravity is back.
  if (controller->GroundDist() != PlatformCharacterController::kNoGround)
    player->Teleport(player->Position() - glm::vec3(0, controller->GroundDist(), 0));
  if (player->Animator) player->Animator->Play("Idle");
  controller->PlatformCharacterPhysics().SetGravityScale(kPlayerGravity);
}

void LevelManager::ShowLevel(bool useFade, const Background& background) {
  if (CameraManager* camera = CameraManager::Instance) camera->FollowPlayerInNewLevel();
  Core::Logic->SetState(LogicStates::Playing);
  UIController::instance->ShowLoad(false);
  Core::Input->ResetManager();  // the end of the fade then gives the player control, also if that comes at once
  const engine::Colour dark = background.value_or(engine::Colour::Black());
  Core::UI->Fade->StartEasyFade(dark, engine::Colour::Clear(), useFade ? kFadeInSeconds : 0, false);
  // Before OnLevelLoaded, whose listeners may count on the saved objects being restored.
  Core::Persistence->OnLevelLoaded(lastLevel, currentLevel);
  OnLevelLoaded(lastLevel, currentLevel);
  // Intro is kept, since the cutscene has yet to bring the player back.
  if (InCinematicsChangeLevel == CinematicsChangeLevel::Outro) InCinematicsChangeLevel = CinematicsChangeLevel::No;
  // Emptied as it is read, so that a door serves one arrival and the next change doesn't use it
  // again.
  if (const engine::Ref<Door> door = std::exchange(PendingrDoorToExit, nullptr)) door->ExitFromThisDoor();
}

// Loads the other levels of this zone in the background, and unloads those that belong neither to this zone nor to the
// last one. It pauses while a level change is under way, and ends once another level is current, which starts its own.
engine::Sequence LevelManager::Streaming() {
  const engine::Ref<Level> entered = currentLevel;
  for (size_t i = 0; i < levels.size(); ++i) {
    while (InsideChangeLevel) co_await engine::NextFrame();
    if (currentLevel != entered) co_return;
    // A level that fails is reported, and the loop goes on with the next.
    try {
      co_await Stream(*levels[i]);
    } catch (...) {
      engine::ReportException(levels[i]->LevelName);
    }
  }
}

engine::Sequence LevelManager::Stream(Level& level) {
  const std::string zone = level.ZoneName();
  const bool here = currentLevel && zone == currentLevel->ZoneName();
  // Until a zone has been left, lastZoneName is empty and every level counts as known, so nothing
  // is unloaded.
  const bool known = here || lastZoneName.empty() || zone == lastZoneName;
  // Read once, before either step. On the way from zone A to zone B, unloaded levels of B are
  // loaded, those in memory from A stay, and those of a third zone are unloaded. An activated
  // level is left alone.
  const LevelStatus status = level.CurrentStatus;
  if (status == LevelStatus::Unloaded && here) co_await level.Load(true);
  if ((status == LevelStatus::Loaded || status == LevelStatus::Deactivated) && !known) co_await level.UnLoad();
}

// ---- safe places and colours

void LevelManager::SetPlayerSafePosition(const glm::vec3& safePosition) {
  LastSafePosition = safePosition;
  LastSafeLevel = GetCurrentLevelName();
  const LevelInitializer* level = Core::Logic->CurrentLevelConfig;
  // The safe position itself is already stored; only the guilt place depends on the configuration.
  if (!level) return;
  if (level->UseDefaultGuiltSystem()) {
    LastSafeGuiltPosition = safePosition;
    LastSafeGuiltCellKey = Core::NewMapManager->GetPlayerCell();
  } else if (level->OverrideGuiltPosition()) {
    LastSafeGuiltPosition = level->guiltPositionOverrider->Position();
    LastSafeGuiltCellKey = Core::NewMapManager->GetCellKeyFromPosition(LastSafeLevel, LastSafeGuiltPosition);
  } else {
    // Guilt position, cell and level all keep their earlier values, so that the three still belong
    // together.
    return;
  }
  LastSafeGuiltLevel = LastSafeLevel;
}

LevelColorEffectData LevelManager::GetLevelEffects(LEVEL_COLOR_CONFIGS configType) const {
  if (!levelEffectsDatabase) return {};
  const auto& configs = levelEffectsDatabase->levelColorConfigs;
  auto found = configs.find(configType);
  // A type without an entry uses that of NONE. If this is missing too, the result is default data,
  // whose colorizeAmount is 0.
  if (found == configs.end()) found = configs.find(LEVEL_COLOR_CONFIGS::NONE);
  return found == configs.end() ? LevelColorEffectData() : found->second;
}
