/*
 * Registers the script calls that read and change a playthrough's progress: flags, achievements,
 * penitences, game modes, skills, alms, the arcade run and the ossuary. A row joins a call's name,
 * its description and its field names to the function that runs it. Functions that take plain
 * values just do their work or return a result, while those that take a ScriptAction decide
 * themselves when, and with which event, it finishes. The progress itself is kept by the managers
 * behind Core. Four tables share one group name and differ in their kind: current, older,
 * condition and deprecated.
 */
#include "actions/Actions.h"
#include "analytics/MetricManager.h"
#include "core/EventManager.h"
#include "core/util/Text.h"
#include "progression/AchievementsManager.h"
#include "progression/AlmsManager.h"
#include "progression/DemakeManager.h"
#include "progression/GameModeManager.h"
#include "progression/PenitenceManager.h"
#include "progression/SkillManager.h"
#include "world/quests/OssuaryManager.h"

namespace actions {
namespace {

constexpr const char* kProgress = "Flags and progress";

// Serves both the counting helpers below and, by its address, the FlagExists and CheckFlag rows,
// so a change here reaches scripts directly.
bool IsFlagSet(Text flag) { return Core::Events->GetFlag(flag); }
// Leaves out the third argument of Core::Events->SetFlag, which MarkCourseAsUnlocked passes as
// true to keep its flag for a new game plus.
void SetFlag(Text flag, bool state) { Core::Events->SetFlag(flag, state); }

// Asks for the flags numbered 1 to last, both included, and adds them up. Gaps do no harm: with
// last = 3 and only the first and third flag set the result is 2. A last of 0 or less gives 0.
int CountRescuedCherubs(int last) {
  int count = 0;
  // The number is padded to two digits, so 7 asks for RESCUED_CHERUB_07. A set flag adds 1 and an
  // unset one 0, as a bool converts to int.
  for (int number = 1; number <= last; ++number) count += IsFlagSet(Formatted("RESCUED_CHERUB_%02d", number));
  return count;
}

// Works like CountRescuedCherubs, but the script can't choose the range.
int CountFallenPilgrims() {
  int count = 0;
  // The upper bound is the achievement's own constant, so this count covers the number of bodies
  // that AC14 is about. Numbering starts at 1 here too.
  for (int number = 1; number <= AchievementsManager::TOTAL_NUMBER_OF_BODIES_FOR_AC14; ++number)
    count += IsFlagSet(Formatted("CORPSES_%02d_FINISHED", number));
  return count;
}

// Joins each id to the suffix, looks the flag up and grants AC36 if none is missing. With no ids
// to check, the loop does not run and the achievement is granted.
void CheckFlagsToGrantAC36(Text suffix, Field<std::vector<Text>> itemsIds) {
  // Built once, at the first call, and used when the script leaves the list out. A list that is
  // given replaces these ids and is not added to them.
  static const std::vector<Text> kUsualIds = {"QI58", "RB05", "RB09", "QI11", "RB37", "RB02", "QI71", "RB12", "QI49"};
  const Text prefix = "CheckFlagsToGrantAchievementAC36: ";
  bool all = true;
  for (const Text& id : itemsIds.Given() ? itemsIds.Get() : kUsualIds) {
    // Nothing is put between id and suffix: QI58 with the suffix _USED asks for QI58_USED, so the
    // script has to supply the underscore.
    const bool raised = IsFlagSet(id + suffix);
    Log::Raw(prefix + "flag with id: '" + id + suffix +
             (raised ? "' has already been raised!" : "' hasn't been raised!"));
    // The loop goes on after a missing flag, so the log shows the state of each id and not just
    // the first gap.
    all &= raised;
  }
  if (!all) return;
  Log::Raw(prefix + "GrantAchievement!");
  Core::AchievementsManager->GrantAchievement("AC36");
}

// The four events arrive in the order of the row's fields. Each path finishes the action exactly
// once, and the returns keep the later tests from finishing it again.
void BranchOnPenitence(ScriptAction& action, Event none, Event first, Event second, Event third) {
  const IPenitence* current = Core::PenitenceManager->GetCurrentPenitence();
  if (!current) return action.Finish(none);
  // The test goes by the object's run-time type, so a class derived from this one would take the
  // same branch.
  if (dynamic_cast<const PenitencePE01*>(current)) return action.Finish(first);
  if (dynamic_cast<const PenitencePE02*>(current)) return action.Finish(second);
  if (dynamic_cast<const PenitencePE03*>(current)) return action.Finish(third);
  // A penitence of another class logs an error and finishes without an event, so the script goes
  // on instead of hanging here.
  engine::Error("Current active penitence is not one of the first three!");
  action.Finish();
}

// Field names are matched to the function's parameters by position, and a name inside Unread has
// no parameter. The names left over take the result: one name stores it, as "output" does, and a
// pair of events branches on a bool. Reordering the names or the parameters on one side alone
// would therefore mix up values that scripts pass.
const ScriptCall kProgressRows[] = {
    {"FlagModification", "Sets a flag.", {"flagName", "state", Unread("category"), Unread("runtimeFlag")}, &SetFlag},
    {"MarkCourseAsUnlocked",
     "Sets the flag courseId_UNLOCKED, which a new game plus keeps.",
     {"courseId"},
     [](Text course) { Core::Events->SetFlag(course + "_UNLOCKED", true, true); }},
    {"CheckRescuedCherubs",
     "Stores how many of the first cherubs are rescued.",
     {"maxCherubs", "output"},
     &CountRescuedCherubs},
    {"CountFallenPilgrims", "Stores how many fallen pilgrims were heard.", {"output"}, &CountFallenPilgrims},

    {"GrantAchievement",
     "Grants an achievement.",
     {"achievementId"},
     [](Text id) { Core::AchievementsManager->GrantAchievement(id); }},
    {"AddAchievementProgress",
     "Adds to an achievement; 100 grants it.",
     {"achievementId", "achievementProgress"},
     [](Text id, float progress) { Core::AchievementsManager->AddAchievementProgress(id, progress); }},
    {"CheckAchievement",
     "Branches on an achievement.",
     {"achievementId", "achievementGranted", "achievementNotGranted"},
     [](Text id) { return Core::AchievementsManager->CheckAchievementGranted(id); }},
    {"CheckAchievementProgress",
     "Stores an achievement's progress.",
     {"achievementId", "achievementProgress"},
     [](Text id) { return Core::AchievementsManager->CheckAchievementProgress(id); }},
    {"AddCorpseAchievementProgressAC14", "Grants AC14 if all fallen pilgrims were heard.",
     &AchievementsManager::CheckFlagsToGrantAC14},
    {"CheckFlagsToGrantAchievementAC36",
     "Grants AC36 if each id plus the suffix is a set flag. Without a list it takes the nine usual items.",
     {"achievementFlagSuffix", "itemsIds"},
     &CheckFlagsToGrantAC36},

    {"PenitenceCheckCurrent",
     "Branches on the penitence that the player bears.",
     {"noPenitenceActive", "penitencePE01Active", "penitencePE02Active", "penitencePE03Active"},
     &BranchOnPenitence},
    {"PenitenceCompleteCurrent", "Marks that penitence as completed.",
     [] { Core::PenitenceManager->MarkCurrentPenitenceAsCompleted(); }},
    {"CheckGameModeActive",
     "Branches on the mode: MENU, NEW_GAME, NEW_GAME_PLUS, BOSS_RUSH or DEMAKE.",
     {"mode", "modeIsActive", "modeIsInactive"},
     [](Text mode) { return Core::GameModeManager->CheckGameModeActive(mode); }},
    {"CheckPurchasedSkills",
     "Branches, in its first update, on whether all skills are bought.",
     {"notPurchased", "allPurchased"},
     [](ScriptAction& action, Event some, Event all) {
       // The lambda runs after this function has returned and holds the action and both events by
       // reference, so they have to outlive the call. No locked skill left raises allPurchased; a
       // single one is enough for notPurchased.
       action.EachFrame([&] { action.Finish(Core::SkillManager->GetLockedSkillsNumber() == 0 ? all : some); });
     }},
    {"SendMetric",
     "Reports a design event.",
     {"metricId", "metricDefinition"},
     [](Text id, Text definition) { Core::Metrics->CustomEvent(id, definition, -1); }},
    {"EndDemakeRun",
     "Completes the arcade run.",
     {"numSpecialItems"},
     [](int numSpecialItems) { Core::DemakeManager->EndDemakeRun(true, numSpecialItems); }},
    {"CountRetrievedCollectibles",
     "Stores how many bones the ossuary has.",
     {"output"},
     &OssuaryManager::CountAlreadyRetrievedCollectibles},
    {"ResetRetrievedCollectibles", "Gives the ossuary's bones back.",
     &OssuaryManager::ResetAlreadyRetrievedCollectibles},
};
// Has to stay below its rows: objects at namespace scope in one source file are initialized in the
// order in which they are written, and the table is handed the rows while it is being built.
const ScriptTable kProgressTable(kProgress, kAction, kProgressRows);

// The first row accepts a ScriptAction and leaves it unfinished, so the script stays in this call.
// The second takes no action and has an empty body, so a script passes through it.
const ScriptCall kOlderProgressRows[] = {
    {"NotifyDemakeLevelVictory", "An arcade level is won. Never finishes.",
     [](ScriptAction&) { Core::DemakeManager->DemakeLevelVictory(); }},
    {"CompletitionPercentageAdd", "Does nothing.", {Unread("percentageType"), Unread("CustomValue")}, [] {}},
};
const ScriptTable kOlderProgressTable(kProgress, kOlderAction, kOlderProgressRows);

// These functions return a bool that picks the event. FlagExists has a third name after its two
// events, outValue, which receives the same bool; CheckFlag among the deprecated rows branches
// without storing.
const ScriptCall kProgressConditionRows[] = {
    {"FlagExists",
     "Stores a flag and branches on it.",
     {"flagName", "flagAvailable", "flagUnavailable", "outValue", Unread("category"), Unread("runtimeFlag")},
     &IsFlagSet},
    {"IsAltarTierGreaterOrEqual",
     "Branches on the level that alms have raised the altars to.",
     {"tierToCheck", "currentIsGreaterOrEqual", "currentIsLower"},
     [](int tier) { return Core::Alms->GetAltarLevel() >= tier; }},
};
const ScriptTable kProgressConditionTable(kProgress, kCondition, kProgressConditionRows);

// CheckFlag and SetFlag run the same functions as FlagExists and FlagModification above, so old
// and new scripts work on the same flags.
const ScriptCall kDeprecatedProgressRows[] = {
    {"CheckFlag", "Branches on a flag.", {"flagName", "flagAvailable", "flagUnavailable"}, &IsFlagSet},
    {"SetFlag", "Sets a flag.", {"flagName", "state", Unread("runtimeFlag")}, &SetFlag},
    {"LaunchEvent",
     "Launches a named event of the game, which an EventListener hears.",
     {"eventName"},
     [](Text name) { Core::Events->LaunchEvent(name); }},
};
const ScriptTable kDeprecatedProgressTable(kProgress, kDeprecated, kDeprecatedProgressRows);

}  // namespace
}  // namespace actions
