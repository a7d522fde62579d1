/*
 * Brings a running game to a fixed state by replaying console lines through ConsoleWidget and by
 * calling the managers directly. CompletionCommand loads the asset with the ids and passes it a
 * callback, which writes a caption and the new percentage, so one sees what a step is worth.
 * UnlockBaseGame comes first and UnlockNGPlus builds on it. TestPlanCommand runs a list of lines
 * written into the code. Both commands ask for a player before they change the game.
 */
#include "console/PresetCommands.h"

#include <iterator>
#include <sstream>

#include "console/ConsoleWidget.h"
#include "core/LogicManager.h"
#include "inventory/InventoryManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "progression/GameModeManager.h"
#include "progression/PenitenceManager.h"

DESCRIBE(CompletionAssets, FIELDS(prayers, relics, swordHearts, collectibles, beads, teleports, bossDeadFlags,
                                  arenaFlags, endingAFlag, veduzorudeFlags))

static void RunCommand(const std::string& line, int times = 1) {
  while (times-- > 0) ConsoleWidget::Instance->ProcessCommand(line);
}

// An empty id is left out, as it would leave a command without its last word.
static void RunForEach(const std::string& command, const CompletionAssets::Ids& ids) {
  for (const std::string& id : ids)
    if (!id.empty()) RunCommand(command + " " + id);
}

// ---- completion

static void AddBaseObjects(const CompletionAssets::Ids& ids, ItemType type) {
  for (const std::string& id : ids) {
    BaseInventoryObject* item = Core::InventoryManager->GetBaseObject(id, type);
    if (!item) continue;
    // The && keeps AddBaseObject away from an item that is owned already. Ids without an item were
    // skipped above.
    const bool added = !Core::InventoryManager->IsOwned(item) && Core::InventoryManager->AddBaseObject(item);
    ConsoleWidget::Instance->Write(added ? "Added object: " + id : "Object " + id + " already owned, ignoring");
  }
}

// Ends at exactly amount upgrades whatever the stat had before: with 6 a second run gives 6 again,
// not 12. There must be a player, which RunUnlock has checked.
static void UpgradeStat(EntityStats::StatsTypes statType, int amount) {
  Attribute& stat = *Core::Logic->Zerizazu->Stats.GetByType(statType);
  stat.ResetUpgrades();
  while (amount-- > 0) stat.Upgrade();
}

void CompletionAssets::UnlockBaseGame(const StepDone& done) const {
  using Stat = EntityStats::StatsTypes;
  // The mode is set and the flags are cleared before the first step is measured, so the
  // percentages below belong to a base game even if the save was further on.
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::NEW_GAME);
  RunForEach("flag clear", veduzorudeFlags);
  // The comma runs the step to its end before done writes the percentage.
  AddBaseObjects(relics, ItemType::Relic), done("Added Relics");
  AddBaseObjects(beads, ItemType::Bead), done("Added Beads");
  AddBaseObjects(prayers, ItemType::Prayer), done("Added Prayers");
  AddBaseObjects(swordHearts, ItemType::Sword), done("Added Sword Hearts");
  AddBaseObjects(collectibles, ItemType::Collectible), done("Added Collectibles");
  RunForEach("teleport unlock", teleports), done("Added Teleports");
  RunCommand("map reveal all"), done("Added Full Map");
  UpgradeStat(Stat::Fervour, 6), done("Upgraded Fervour");
  UpgradeStat(Stat::Life, 6), done("Upgraded Health");
  UpgradeStat(Stat::SwordGrade, 7), done("Upgraded Dov Uzedi");
  // The single flag goes through a list of one so that an empty one is skipped.
  RunForEach("flag set", {endingAFlag}), done("Set Ending A");
  RunForEach("flag set", bossDeadFlags), done("Added Dead Bosses");
  RunForEach("flag set", arenaFlags), done("Added Arenas");
}

// Has to follow UnlockBaseGame, which sets the mode back to NEW_GAME and clears the flags that are
// set here.
void CompletionAssets::UnlockNGPlus(const StepDone& done) const {
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::NEW_GAME_PLUS);
  RunCommand("map reveal all"), done("Revealed NG+ map");
  RunForEach("flag set", veduzorudeFlags), done("Added Veduzorude bosses defeated");
  for (const std::string id : {"PE01", "PE02", "PE03"}) {
    Core::PenitenceManager->MarkPenitenceAsCompleted(id);
    // The joined string lives until the end of this statement, and done has written it by then.
    done(("Added Penitence " + id).c_str());
  }
}

void CompletionCommand::WriteCompletion() const {
  // At least six characters, filled with zeros: 7.5 becomes 07.500% and 100 becomes 100.000%.
  Write(Formatted("Current completion: %06.3f%%", Core::Persistence->PercentCompleted()));
}

void CompletionCommand::RunUnlock(bool isNGPlus) const {
  if (!ValidatePlayer()) return;
  const CompletionAssets* gameData = engine::Assets::Get<CompletionAssets>(RESOURCE_PATH);
  if (!gameData) return Write("There is no " + std::string(RESOURCE_PATH));
  const auto done = [this](const char* caption) { Write(caption), WriteCompletion(); };
  // Kept for the total at the end: going from 12.5 to 100 writes 87.500%.
  const float before = Core::Persistence->PercentCompleted();
  WriteCompletion();
  Write(isNGPlus ? "Unlocking NG+ game items..." : "Unlocking base game items...");
  gameData->UnlockBaseGame(done);
  if (isNGPlus) gameData->UnlockNGPlus(done);
  done("... DONE");
  Write(Formatted("TOTAL %% added: %06.3f%%", Core::Persistence->PercentCompleted() - before));
}

void CompletionCommand::Execute(const std::string& command, const Words& parameters) {
  Words ignored;
  // Further words are ignored. Another first word, or none, leads to the help at the end.
  const std::string word = GetSubcommand(parameters, ignored);
  if (word == "get" || word == "show") return WriteCompletion();
  if (word == "base" || word == "ng+") return RunUnlock(word == "ng+");
  Write("Available " + command + " commands:");
  WriteEach(command, {" get: Shows current completion %", " base: Unlocks 100% base game",
                      " ng+: Unlocks 150%: 100% base game + 50% NG+"});
}

// ---- testplan

static CompletionAssets::Ids WordsIn(const char* text) {
  // Splits at white space, so a blank at the end gives no empty word. Where a list runs over
  // several literals, the blank at the end of a literal keeps two ids from growing together.
  std::istringstream words(text);
  return {std::istream_iterator<std::string>(words), {}};
}

static void RunFirstTestPlan() {
  const std::map<std::string, std::string> kinds = {
      {"pr", "prayer"}, {"rb", "bead"}, {"re", "relic"}, {"he", "sword"}, {"qi", "questitem"}};
  // The first two letters choose the command: pr14 runs "prayer add pr14". An id with a prefix
  // missing from kinds would make at() throw.
  for (const std::string& id :
       WordsIn("pr14 rb01 rb42 re04 re07 re01 he02 he03 he06 he10 pr01 pr15 rb04 rb05 rb07 rb08 rb09 rb13 "
               "rb15 rb17 rb22 rb24 rb32 rb37 rb38 re10 he05 he11 pr03 pr04 pr10 pr16 rb02 rb06 rb10 rb20 "
               "rb28 qi63 qi75"))
    RunCommand(kinds.at(id.substr(0, 2)) + " add " + id);
  RunCommand("flask upgrade", 4);
  for (const char* line : {"health upgrade", "fervour upgrade", "swordgrade upgrade"}) RunCommand(line, 3);
  RunCommand("bead setslots 3");
  RunForEach("skill unlock",
             WordsIn("combo_1 combo_2 charged_1 charged_2 ranged_1 vertical_1 vertical_2 lunge_1 lunge_2"));
  RunForEach("flag set",
             WordsIn("D17Z01_BOSSDEAD D01Z06S01_BOSSDEAD D02Z05S01_BOSSDEAD D03Z04S01_BOSSDEAD "
                     "D08Z01S01_BOSSDEAD CONFESSOR_1_DESTROYED CONFESSOR_1_ARENACOMPLETED CONFESSOR_2_DESTROYED "
                     "CONFESSOR_2_ARENACOMPLETED CONFESSOR_3_DESTROYED CONFESSOR_3_ARENACOMPLETED "
                     "CONFESSOR_4_DESTROYED CONFESSOR_4_ARENACOMPLETED ATTRITION_ALTAR_DONE "
                     "COMPUNCTION_ALTAR_DONE CONTRITION_ALTAR_DONE RODUZAVE_CUTSCENE_PLAYED RODUZAVE_KEY_DONE "
                     "RODUZAVE_ATTRITION_DONE RODUZAVE_CONTRITION_DONE RODUZAVE_COMPUNCTION_DONE "
                     "RUVEVAR_LOCATION_4 VURAZ_PIETY_FILTERED VURAZ_ANGUISH_FILTERED VURAZ_ZADUDIDEV_FILTERED "
                     "VURAZ_ITEMS_USED_3 VURAZ_QI19_DELIVERED VURAZ_QI20_DELIVERED VURAZ_QI37_DELIVERED "
                     "VURAZ_FIRSTCONVERSATION_DONE ZODAVURO_QUEST_DONE ZERIZAZU_MET_ZODAVURO "
                     "DAGGER_ENCOUNTER_1_DONE DAGGER_ENCOUNTER_2_DONE DAGGER_ENCOUNTER_3_DONE DAVUREZA_DEAD "
                     "DAVUREZA_DEAD_BOSS02 DUZUZI_ENTRANCE_OPEN DUZUZI_TOMB_OPEN BROTHERS_EVENT1_COMPLETED "
                     "BROTHERS_EVENT2_COMPLETED BROTHERS_EVENTVEDORUZA_COMPLETED "
                     "REVODAZA_FIRST_CONVERSATION_DONE REVODAZA_FAKEITEM_DONE LOTL_1OFFERING_DONE "
                     "LOTL_2OFFERING_DONE "));
  // The numbers stay text, so 07 keeps its zero: RESCUED_CHERUB_07.
  for (const std::string& number : WordsIn("16 17 07 08 27 10 30 23 31 26 25 09 11 14 12 15 18 37 19"))
    RunCommand("flag set RESCUED_CHERUB_" + number);
  // Health and flasks are filled after the upgrades above, so that the fill can reach the raised
  // amounts.
  for (const char* line : {"flag set ZURADOVE_EGG_BROKEN", "health fill", "flask fill", "purge set 0"})
    RunCommand(line);
}

void TestPlanCommand::Execute(const std::string& command, const Words& parameters) {
  const auto run = [this](const Call&) {
    if (ValidatePlayer()) RunFirstTestPlan();
  };
  Dispatch(command, parameters, {"TESTPLAN", Manner::kBareHelp},
           {{"1", Exactly(), ": Test plan command macro that includes progression tiers 1, 2 and 3", run}});
}
