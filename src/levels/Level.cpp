/*
 * Moves a level and its sections through their states: loaded, activated, deactivated, unloaded.
 * Level drives the LevelScene objects one after another, and each step first asks May whether the
 * present status allows it. The operations are sequences that can last many frames, so the status
 * in between, such as Loading, keeps a second operation on the level from starting. A section
 * reports failure only by staying Unloaded, which Level checks after each load.
 */
#include "levels/Level.h"

#include <algorithm>
#include <ranges>

#include "core/Log.h"
#include "engine/classes/EnumNames.h"
#include "engine/content/Assets.h"

using enum LevelStatus;

namespace {
// Says from which statuses an operation may start, and the two pieces of text around the name in
// the error when it may not.
struct Operation {
  std::string_view head, middle;
  std::initializer_list<LevelStatus> allowed;
};
const Operation kLevelLoad{"Level LOAD, name: ", " -> Try to load with status ", {Unloaded}};
const Operation kLevelActivate{"Level ACTIVATE, name: ", " -> Try to activate with status ", {Loaded, Deactivated}};
const Operation kLevelDeActivate{"Level DEACTIVATE, name: ", " -> Try to deactivate with status ", {Activated}};
const Operation kLevelUnLoad{"Level UNLOAD, name: ", " -> Try to unload with status ", {Loaded, Deactivated}};
const Operation kSceneLoad{"Scene LOAD, name: ", " -> Try to load with status ", {Unloaded}};
const Operation kSceneActivate{"Scene ACTIVATE, name: ", " -> Try to activate with status ", {Loaded, Deactivated}};
// Loaded is allowed because Level::Load switches each section off right after loading it.
const Operation kSceneDeActivate{"Scene DEACTIVATE, name: ", " -> Try to deactivate with status ", {Loaded, Activated}};
// Lists every status but Unloaded, so that GiveUp can clear away a section in whatever state it
// is.
const Operation kSceneUnload{"Scene UNLOAD, name: ",
                             " -> Try to unload with status ",
                             {Unloading, Loaded, Loading, Activated, Activating, Deactivated, Deactivating}};

// A refused operation is logged and changes nothing; the caller returns with the status as it was.
bool May(const Operation& operation, const std::string& name, LevelStatus status) {
  if (std::ranges::find(operation.allowed, status) != operation.allowed.end()) return true;
  Log::Error(std::string(operation.head) + name + std::string(operation.middle) + std::string(engine::NameOf(status)));
  return false;
}
}  // namespace

// ---- one section

engine::Sequence LevelScene::Load() {
  if (!May(kSceneLoad, SceneName, CurrentStatus)) co_return;
  Scene = engine::Scenes::Find(SceneName);
  // A scene that is already present is adopted without loading it a second time.
  if (!Scene) {
    InOperation = true;
    operation = engine::Scenes::Load(SceneName, engine::Scenes::Mode::Add);
    co_await operation->End();
    InOperation = false;
    Scene = engine::Scenes::Find(SceneName);
    // The status stays Unloaded here, which is how Level learns of the failure.
    if (!Scene) co_return;
  }
  CurrentStatus = Loaded;
}

void LevelScene::SwitchRoots(bool on) {
  if (!Scene) return;
  // Works on a copy, since switching an object may run code that adds or destroys roots. Those
  // destroyed meanwhile are skipped in the loop.
  const std::vector<engine::Object*> roots(Scene->Roots().begin(), Scene->Roots().end());
  InOperation = true;
  try {
    for (engine::Object* root : roots)
      if (!root->Destroyed()) root->SetActive(on);
  } catch (const std::exception& failure) {
    // An exception ends the loop, so the roots after it are not switched.
    Log::Error(on ? "Error Activating level" : "Error Deactivating level");
    Log::Error(failure.what());
  }
  InOperation = false;
}

engine::Sequence LevelScene::Activate() {
  if (!May(kSceneActivate, SceneName, CurrentStatus)) co_return;
  SwitchRoots(true);
  CurrentStatus = Activated;
}

void LevelScene::DeActivate() {
  if (!May(kSceneDeActivate, SceneName, CurrentStatus)) return;
  SwitchRoots(false);
  CurrentStatus = Deactivated;
}

engine::Sequence LevelScene::Unload() {
  if (!May(kSceneUnload, SceneName, CurrentStatus)) co_return;
  InOperation = true;
  operation = engine::Scenes::Unload(SceneName);
  co_await operation->End();
  Scene = nullptr;
  CurrentStatus = Unloaded;
  InOperation = false;
}

// ---- the level

LevelScene& Level::AddSection(std::string_view section, std::string sceneName) {
  return *scenes.emplace_back(std::make_unique<LevelScene>(std::move(sceneName), std::string(section)));
}

// Returns null until Load has filled the list. In a level of one scene, that scene is the logic.
LevelScene* Level::GetLogicScene() {
  for (const auto& scene : scenes)
    if (scene->Section == LOGIC_SECTION) return scene.get();
  return nullptr;
}

static std::string SceneOf(const std::string& level, std::string_view section) {
  // "D07Z01S04" and "DECO" give "D07Z01S04_DECO".
  return level + "_" + std::string(section);
}

void Level::ReadAhead() const {
  if (!IsBundle) return;
  // An unloaded level needs all its sections; in another status only LOGIC is still to come.
  for (const std::string_view section : sections)
    if (CurrentStatus == Unloaded || section == LOGIC_SECTION) engine::Scenes::ReadAhead(SceneOf(LevelName, section));
}

engine::Sequence Level::Load(bool) {
  if (!May(kLevelLoad, LevelName, CurrentStatus)) co_return;
  CurrentStatus = Loading;
  // Destroys the section objects of an earlier load, so pointers from GetLogicScene don't outlast
  // this.
  scenes.clear();
  if (IsBundle)
    for (const std::string_view section : sections) AddSection(section, SceneOf(LevelName, section));
  else
    AddSection(LOGIC_SECTION, LevelName);

  for (const auto& scene : scenes) {
    if (IsBundle && scene->Section == LOGIC_SECTION) continue;  // comes when the level is entered
    co_await scene->Load();
    if (scene->CurrentStatus != Loaded) {
      co_await GiveUp();
      co_return;
    }
    // Leaves the section Deactivated while the level itself becomes Loaded.
    scene->DeActivate();
  }
  CurrentStatus = Loaded;
}

engine::Sequence Level::Activate() {
  if (!May(kLevelActivate, LevelName, CurrentStatus)) co_return;
  CurrentStatus = Activating;
  for (const auto& scene : scenes) {
    // Loads LOGIC, which Load left out or DeActivate unloaded. It is last in the list, so the
    // other sections are already on when it starts.
    if (scene->CurrentStatus == Unloaded) co_await scene->Load();
    if (scene->CurrentStatus == Unloaded) {
      // Sections that were already activated are unloaded again as well.
      co_await GiveUp();
      co_return;
    }
    co_await scene->Activate();
  }
  engine::Assets::ReleaseUnused();
  CurrentStatus = Activated;
}

// The logic goes first and the layout last, so that no enemy acts for some frames without a floor.
engine::Sequence Level::DeActivate() {
  if (!May(kLevelDeActivate, LevelName, CurrentStatus)) co_return;
  CurrentStatus = Deactivating;
  for (const auto& scene : scenes | std::views::reverse) {
    if (scene->Section == LOGIC_SECTION) {
      co_await scene->Unload();
      continue;
    }
    scene->DeActivate();
    // Gives each section a frame of its own, to spread the work of switching off.
    co_await engine::NextFrame();
  }
  CurrentStatus = Deactivated;
}

engine::Sequence Level::UnLoad() {
  if (!May(kLevelUnLoad, LevelName, CurrentStatus)) co_return;
  CurrentStatus = Unloading;
  for (const auto& scene : scenes)
    if (scene->Section != LOGIC_SECTION || scene->CurrentStatus == Activated) co_await scene->Unload();
  CurrentStatus = Unloaded;
}

// A section is missing: nothing of the level stays behind.
engine::Sequence Level::GiveUp() {
  for (const auto& scene : scenes)
    if (scene->CurrentStatus != Unloaded) co_await scene->Unload();
  // Back to Unloaded, so that Load may be tried again.
  CurrentStatus = Unloaded;
  Log::Error("Level " + LevelName + " can't be loaded");
}
