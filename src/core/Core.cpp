/*
 * Creates the game's systems and drives them through their life. PreInit makes them, publishes
 * each in its static property and initializes it; Initialize adds the two later phases and then
 * sets ready, without which Tick does nothing. Core's own callbacks are passed on by CallAll,
 * which guards each system's call separately. The order of the AddSystem lines is thus the order
 * of every phase, so moving one changes what already exists when a system initializes.
 */
#include "core/Core.h"

#include <algorithm>

#include "analytics/MetricManager.h"
#include "audio/FMODAudioManager.h"
#include "camera/CamerasManager.h"
#include "console/SharedCommands.h"
#include "core/EventManager.h"
#include "core/ExceptionHandler.h"
#include "core/LogicManager.h"
#include "core/UpdateOrder.h"
#include "core/util/Text.h"
#include "input/ControlRemapManager.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "levels/LevelManager.h"
#include "levels/SpawnManager.h"
#include "localization/LocalizationManager.h"
#include "map/NewMapManager.h"
#include "map/earlier/MapManager.h"
#include "persistence/PersistentManager.h"
#include "progression/AchievementsManager.h"
#include "progression/AlmsManager.h"
#include "progression/BossRushManager.h"
#include "progression/ColorPaletteManager.h"
#include "progression/DemakeManager.h"
#include "progression/GameModeManager.h"
#include "progression/GuiltManager.h"
#include "progression/PatchNotesManager.h"
#include "progression/PenitenceManager.h"
#include "progression/SkillManager.h"
#include "progression/TutorialManager.h"
#include "screen/ScreenManager.h"
#include "story/Cinematics.h"
#include "story/DialogManager.h"
#include "ui/UIManager.h"

DESCRIBE(Core, UPDATES(UpdateOrder::Systems))

template <class T>
void Core::AddSystem(engine::Ref<T>& property, std::string_view id) {
  auto made = std::make_unique<T>();
  // The property is set before Initialize runs, so a system can already be reached through Core
  // while it starts, as can those made before it. Later ones don't exist yet; work that needs them
  // belongs in AllPreInitialized or AllInitialized.
  property = made.get();
  systems.push_back({std::string(id), std::move(made)});
  // The system is in the list by now, so one that fails here still receives the later calls.
  engine::Guarded(id, [&] { property->Initialize(); });
}

void Core::PreInit() {
  // Initialize calls this as well, so without the check a game that came through the landing
  // screen would get a second set of systems.
  if (preinit) return;
  Log::Raw("============================================== (Initialization: Framework)");
  // Comes first so that debugMode is settled before any system initializes.
  ReadParameters();
  AddSystem(Events, "EventManager");
  AddSystem(GAManager, "GameAnalyticsManager");
  AddSystem(Metrics, "MetricManager");
  AddSystem(Logic, "LogicManager");
  AddSystem(LevelManager, "LevelManager");
  AddSystem(UI, "UIManager");
  AddSystem(Input, "InputManager");
  AddSystem(Audio, "FMODAudioManager");
  AddSystem(Persistence, "PersistentManager");
  AddSystem(Screen, "ScreenManager");
  AddSystem(InventoryManager, "InventoryManager");
  AddSystem(SpawnManager, "SpawnManager");
  AddSystem(Localization, "LocalizationManager");
  AddSystem(Dialog, "DialogManager");
  AddSystem(Cinematics, "Cinematics");
  AddSystem(ExceptionHandler, "ExceptionHandler");
  AddSystem(SkillManager, "SkillManager");
  AddSystem(MapManager, "MapManager");
  AddSystem(NewMapManager, "NewMapManager");
  AddSystem(CamerasManager, "CamerasManager");
  AddSystem(GuiltManager, "GuiltManager");
  AddSystem(AchievementsManager, "AchievementsManager");
  AddSystem(ColorPaletteManager, "ColorPaletteManager");
  AddSystem(TutorialManager, "TutorialManager");
  AddSystem(ControlRemapManager, "ControlRemapManager");
  AddSystem(GameModeManager, "GameModeManager");
  AddSystem(PatchNotesManager, "PatchNotesManager");
  AddSystem(PenitenceManager, "PenitenceManager");
  AddSystem(SharedCommands, "SharedCommands");
  AddSystem(Alms, "AlmsManager");
  AddSystem(BossRushManager, "BossRushManager");
  AddSystem(DemakeManager, "DemakeManager");
  preinit = true;
}

void Core::Initialize() {
  if (ready) return;
  PreInit();
  // This phase has gone through the whole list before the next one starts, so AllInitialized can
  // build on what other systems did here.
  CallAll(&GameSystem::AllPreInitialized);
  CallAll(&GameSystem::AllInitialized);
  Log::Raw("============================================== (Framework Ready)");
  ready = true;
}

void Core::ReadParameters() {
  for (const std::string& argument : engine::Application::Arguments())
    if (argument == "-console") debugMode = true;
}

// A system that fails doesn't hold up the others.
void Core::CallAll(void (GameSystem::*phase)()) {
  // An index stays usable if a call adds a system to the list, where an iterator could be
  // invalidated.
  for (size_t i = 0; i < systems.size(); ++i) engine::Guarded(systems[i].id, [&] { (*systems[i].system.*phase)(); });
}

// Neither this nor Begin waits for ready. Before PreInit the list is empty, and the call does
// nothing.
void Core::Wake() { CallAll(&GameSystem::Awake); }

void Core::Begin() { CallAll(&GameSystem::Start); }

void Core::Tick() {
  if (!ready) return;
  CallAll(&GameSystem::Update);
  // A second pass, so the debug display is drawn after all systems have had their update for this
  // frame.
  for (size_t i = 0; i < systems.size(); ++i)
    if (systems[i].system->ShowDebug) engine::Guarded(systems[i].id, [&] { systems[i].system->OnGUI(); });
}

void Core::Gone() { CallAll(&GameSystem::Dispose); }

void Core::SetDebug(std::string_view system, bool value) {
  // Both sides are compared in upper case, so "uimanager" finds UIManager. The id is the text
  // given to AddSystem, which can differ from the property: GameAnalyticsManager, not GAManager.
  // An unknown name changes nothing.
  const auto found = std::ranges::find(systems, UpperCase(system), [](const System& one) { return UpperCase(one.id); });
  if (found != systems.end()) found->system->ShowDebug = value;
}

std::vector<std::string> Core::GetSystemsId() const {
  std::vector<std::string> ids;
  for (const System& system : systems) ids.push_back(system.id);
  return ids;
}
