/*
 * Keeps named flags in a map under their formatted ids, relays named events, and carries flags and
 * portal quest state in and out of saves. ResetPersistence fills the map from the authored lists;
 * SetFlag and SetCurrentPersistentState add entries for ids that no list defines. AllInitialized
 * registers the manager for saving and subscribes it to level changes, which it passes to the
 * level scripts. Start resets everything, so flags set before it don't last.
 */
#include "core/EventManager.h"

#include <algorithm>

#include "core/Core.h"
#include "core/GameConstants.h"
#include "core/Log.h"
#include "core/util/Text.h"
#include "engine/base/Log.h"
#include "engine/scripts/LevelScript.h"
#include "levels/LevelManager.h"
#include "persistence/PersistentManager.h"
#include "progression/AchievementsManager.h"

DESCRIBE(FlagObject, FIELDS(id, shortDescription, description, value, preserveInNewGamePlus, sourceList,
                            addToPercentage, percentageType))
DESCRIBE(FlagObjectList, FIELDS(flagList))
DESCRIBE(VevidasConfig,
         FIELDS(PortalSceneName, PortalScriptEventName, CutsceneFlag, PortalFlagPrefix, PortalFlagSufix, Scenes))
DESCRIBE(EventManager::FlagPersistenceData,
         FIELDS(flags, flagsPreserve, IsVevidaQuestStarted, IsVevidaQuestFinished, VevidaClosedPortals)
             SAVED_AS("Framework.Managers.EventManager+FlagPersistenceData"))

std::string EventManager::GetFormattedId(std::string_view id) { return FormattedId(id); }

void EventManager::SetFlag(std::string_view id, bool b, bool forcePreserve) {
  if (id.empty()) return;
  const std::string key = FormattedId(id);
  auto found = flags.find(key);
  // An id that no list defines gets a bare entry, which has no source list and doesn't count
  // towards the percentage.
  if (found == flags.end()) {
    FlagObject flag;
    flag.id = key;
    flag.preserveInNewGamePlus = forcePreserve;
    found = flags.emplace(key, flag).first;
    engine::Note("-- Create flag " + std::string(id));
    if (id == "COURSE_D_1_UNLOCKED") Core::Persistence->cloudSaveEnabled = true;
  }
  FlagObject& flag = found->second;
  flag.value = b;
  // The mark only goes from false to true here; a later call without forcePreserve doesn't take it
  // away.
  if (forcePreserve && !flag.preserveInNewGamePlus) {
    engine::Warn("-- Created flag " + std::string(id) + " set force to preserve");
    flag.preserveInNewGamePlus = true;
  }
  Log::Trace("Events", {"Flag ", key, " has been set to ", b ? "TRUE" : "FALSE", "."});
  const bool counts = b && flag.addToPercentage;  // read now: a listener of OnFlagChanged may reset all flags
  OnFlagChanged(key, b);
  if (counts) Core::AchievementsManager->CheckProgressToAC46();
}

bool EventManager::GetFlag(std::string_view id) const {
  // An id such as BOSS_DEAD passes this test and goes to find as a string_view, which the map
  // accepts because it compares with std::less<>.
  const auto unformatted = [](char letter) { return letter == ' ' || (letter >= 'a' && letter <= 'z'); };
  // GetFlag is called in every frame, so an id that is already formatted is looked up without a copy.
  const auto found = std::ranges::any_of(id, unformatted) ? flags.find(FormattedId(id)) : flags.find(id);
  return found != flags.end() && found->second.value;
}

void EventManager::LaunchEvent(std::string_view id, std::string_view parameter) {
  // With no listeners it stops before the trace, so such an event doesn't show in the log either.
  if (IsBlank(id) || !OnEventLaunched.Count()) return;
  const std::string event = FormattedId(id);
  // LaunchEvent("boss dead") raises BOSS_DEAD with NO_PARAMS, so listeners don't get an empty
  // parameter.
  const std::string with = IsBlank(parameter) ? "NO_PARAMS" : FormattedId(parameter);
  Log::Trace("Events", {"Event ", event, " with parameter ", with, " has been raised."});
  OnEventLaunched(event, with);
}

float EventManager::GetPercentageCompletition() const {
  // Each flag that is set and counts adds the value of its type, so two flags of one type add it
  // twice.
  float sum = 0;
  for (const auto& [key, flag] : flags)
    if (flag.value && flag.addToPercentage) sum += GameConstants::PercentageValues.at(flag.percentageType);
  return sum;
}

void EventManager::PrepareForNewGamePlus() {
  for (auto& [key, flag] : flags) {
    if (!flag.value) continue;
    engine::Note((flag.preserveInNewGamePlus ? "Preserve flag for ng+ " : "Reset flag for ng+ ") + key);
    // A set flag stays set only if it is marked. Its entry and its mark remain in the map either
    // way.
    flag.value = flag.preserveInNewGamePlus;
  }
  IsVevidaQuestStarted = IsVevidaQuestFinished = false;
  VevidaClosedPortals.clear();
  VevidaCurrentScenePortal = VevidaCurrentScenePortalToReturn = VevidaCurrentSceneDestination = "";
}

bool EventManager::FlagNeedToBePersistent(std::string_view id) {
  using namespace GameConstants;
  // Both conditions must hold: a listed ending, and no place of its own on the ignore list.
  return std::ranges::any_of(FLAGS_ENDINGS_NEED_TO_BE_PERSISTENT, [&](auto ending) { return id.ends_with(ending); }) &&
         std::ranges::find(IGNORE_FLAG_TO_BE_PERSISTENT, id) == IGNORE_FLAG_TO_BE_PERSISTENT.end();
}

void EventManager::AllInitialized() {
  // All systems have been made by this phase, so Persistence can be used although it is created
  // after this one.
  Core::Persistence->AddPersistentManager(*this);
  LevelManager::OnBeforeLevelLoad.Add(this, &EventManager::OnBeforeLevelLoad);
  LevelManager::OnLevelPreLoaded.Add(this, &EventManager::OnLevelPreLoaded);
  LevelManager::OnLevelLoaded.Add(this, &EventManager::OnLevelLoaded);
}

void EventManager::Start() { ResetPersistence(); }

using Change = LevelManager::CinematicsChangeLevel;

// A level that is opened directly has its scripts already, and none is left.
void EventManager::OnBeforeLevelLoad(Level* oldLevel, Level*) {
  if (oldLevel && Core::LevelManager->InCinematicsChangeLevel == Change::No)
    engine::LevelScript::Broadcast("ON LEVEL UNLOAD");
}

void EventManager::OnLevelPreLoaded(Level*, Level*) {
  if (Core::LevelManager->InCinematicsChangeLevel == Change::No) engine::LevelScript::Broadcast("ON LEVEL LOADED");
}

void EventManager::OnLevelLoaded(Level*, Level*) {
  // After an outro the scripts get POST CUTSCENE in place of ON LEVEL READY; in states other than
  // these two, nothing is broadcast.
  if (Core::LevelManager->InCinematicsChangeLevel == Change::Outro) engine::LevelScript::Broadcast("POST CUTSCENE");
  if (Core::LevelManager->InCinematicsChangeLevel == Change::No) engine::LevelScript::Broadcast("ON LEVEL READY");
}

void EventManager::ResetPersistence() {
  // Flags created during play vanish here; only those of the lists come back, with their authored
  // values.
  flags.clear();
  Log::Trace("Events", "The event manager has been reseted sucessfully.");
  for (const FlagObjectList* list : engine::Assets::All<FlagObjectList>("Dialog/"))
    for (FlagObject flag : list->flagList) {
      // The loop works on a copy, so the asset keeps the spelling of its author.
      flag.id = FormattedId(flag.id);
      if (flag.sourceList.empty()) flag.sourceList = list->Name();
      // The first definition of an id wins. A later one is dropped, and the error names the lists
      // of both.
      const auto [entry, added] = flags.emplace(flag.id, flag);
      if (!added)
        engine::Error("Duplicate Flag " + flag.id + " List:" + entry->second.sourceList + ", " + list->Name());
    }

  VevidaQuest = engine::Assets::Get<VevidasConfig>(VEVIDA_QUEST_CONFIG);
  if (VevidaQuest) engine::Note(" Vevida Quest scenes " + std::to_string(VevidaQuest->Scenes.size()));
  IsVevidaQuestStarted = IsVevidaQuestFinished = false;
  VevidaClosedPortals.clear();
  Log::Debug("EventManager", std::to_string(flags.size()) + " initial flags loaded succesfully.");
}

std::unique_ptr<PersistentData> EventManager::GetCurrentPersistentState(const std::string&, bool) {
  auto data = std::make_unique<FlagPersistenceData>();
  // Only values and marks are saved. Descriptions and percentage settings come from the lists, so
  // edits to them also apply to older saves.
  for (const auto& [key, flag] : flags) {
    data->flags[key] = flag.value;
    data->flagsPreserve[key] = flag.preserveInNewGamePlus;
  }
  data->IsVevidaQuestStarted = IsVevidaQuestStarted;
  data->IsVevidaQuestFinished = IsVevidaQuestFinished;
  data->VevidaClosedPortals = VevidaClosedPortals;
  return data;
}

void EventManager::SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string&) {
  // Data of another type makes this cast throw before any flag has changed.
  const auto& saved = dynamic_cast<const FlagPersistenceData&>(data);
  // A flag that the save doesn't mention must end up off rather than keep its value from before.
  for (auto& [key, flag] : flags) flag.value = false;
  for (const auto& [key, value] : saved.flags) {
    // A flag already in the map keeps its definition and mark and takes only the saved value. One
    // that is new here gets its mark from the save or, failing that, from the ending of its id.
    const auto [entry, added] = flags.try_emplace(key);
    FlagObject& flag = entry->second;
    flag.value = value;
    if (!added) continue;
    flag.id = key;
    const auto preserve = saved.flagsPreserve.find(key);
    flag.preserveInNewGamePlus =
        (preserve != saved.flagsPreserve.end() && preserve->second) || FlagNeedToBePersistent(key);
  }
  // Otherwise only the flags are restored, and the quest's progress in memory stays as it is.
  if (!isloading) return;
  IsVevidaQuestStarted = saved.IsVevidaQuestStarted;
  IsVevidaQuestFinished = saved.IsVevidaQuestFinished;
  VevidaClosedPortals = saved.VevidaClosedPortals;
}
