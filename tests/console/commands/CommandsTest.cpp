/*
 * Types lines into the debug console and compares the printed text, and the state the game is then
 * in, with what is expected. Said carries this: it clears the console, runs one line and returns
 * the text then on show. The largest test walks a table of bad and good lines against the same
 * running game, so what one row changes is still there for the next. Further tests cover a
 * completion preset, the label that sums up damage, and the tools that export map zones and their
 * names.
 */
#include <filesystem>
#include <nlohmann/json.hpp>

#include "GameTest.h"
#include "audio/FMODAudioManager.h"
#include "console/ConsoleWidget.h"
#include "console/DebugComponents.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "engine/content/AuthoredFile.h"
#include "engine/interface/Text.h"
#include "engine/picture/Window.h"
#include "engine/texts/Texts.h"
#include "inventory/InventoryManager.h"
#include "levels/LevelInitializer.h"
#include "levels/LevelManager.h"
#include "levels/SpawnManager.h"
#include "map/NewMapManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "progression/AchievementsManager.h"
#include "progression/AlmsManager.h"
#include "progression/BossRushManager.h"
#include "progression/ColorPaletteManager.h"
#include "progression/GameModeManager.h"
#include "progression/GuiltManager.h"
#include "progression/PenitenceManager.h"
#include "progression/SkillManager.h"
#include "ui/UIManager.h"

namespace {

class CommandsTest : public GameTest {
 protected:
  // Its lines, each ended by a line break.
  static std::string Said(const std::string& line) {
    ConsoleWidget& console = *ConsoleWidget::Instance;
    // Clears what earlier lines printed, so that the text gathered below belongs to this line
    // alone.
    console.Submit("cls");
    console.ProcessCommand(line);
    std::string said;
    // Each child of the content object is one printed line. Its Text is used without a check, so a
    // child that has none would crash here.
    for (const engine::Object* shown : console.content->Host().Children())
      said += shown->Get<engine::Text>()->text + '\n';
    return said;
  }
  static InventoryManager& Items() { return *Core::InventoryManager; }
  static EntityStats& Stats() { return Core::Logic->Zerizazu->Stats; }
  // The commands change the data of the running game, so it is reset after each test.
  void TearDown() override { Core::Logic->ResetAllData(); }
};

// For each row the bad line runs first and must leave the state as it was; then the good line must
// change it. That order shows that the good line made the change and that it was not there before.
TEST_F(CommandsTest, EachCommandRefusesABadLineAndCarriesOutAGoodOne) {
  struct Row {
    std::string bad, refusal, good, answer;  // of both answers, a part
    // Left empty where a command merely prints. Calling an empty std::function throws, so the loop
    // tests it before each call.
    std::function<bool()> changed = {};      // false after the bad line, true after the good one
  };
  // The order of rows matters. "timescale -3" ends at 0, which is why the next row can find its
  // "equals 1" false after its own bad line and true after "timescale 2", which ends at 1. Restart
  // comes last because it sets off a level change that the loop does not wait for.
  const Row rows[] = {
      {"gamemode set chess", "A Game Mode with name: CHESS doesn't exist!", "gamemode set new_game",
       "changed to: NEW_GAME",
       [] { return Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::NEW_GAME); }},
      {"relic equip re04 3", "between 0 and 2", "relic equip re04 2", "Equip relic executed",
       [] { return Items().IsRelicEquipped("RE04"); }},
      {"questitem add re04", "re04 is not a valid quest item ID", "questitem add QI01", "Add quest item executed",
       [] { return Items().IsQuestItemOwned("QI01"); }},
      {"collectible remove co01", "has a problem", "collectible add all", "Adding all collectibles",
       [] { return Items().IsCollectibleItemOwned("CO12"); }},
      {"bead setslots 8", "between 2 and 7", "bead setslots 2", "bead setslots executed",
       [] { return Items().GetRosaryBeadSlots() == 4; }},
      {"prayer equip pr99 0", "not a valid prayer ID", "prayer equip pr01 0", "prayer equip executed",
       [] { return Items().IsPrayerEquipped("PR01") && Items().IsPrayerOwned("PR01"); }},
      {"sword sharpen", "Command unknow, use sword help", "sword equiped", "Sword slots\nSlot 0: empty\n"},
      {"key add 4", "between 0 and 3", "key add 3", "BossKey added", [] { return Items().CheckBossKey(3); }},
      {"invtesting", "Command not found", "invtest help",
       "Adding all items:", [] { return Items().IsSwordOwned("HE10"); }},
      {"achievement grant ac99", "doesn't exist!", "achievement grant ac01", "ac01 has been granted.",
       [] { return Core::AchievementsManager->CheckAchievementGranted("AC01"); }},
      {"achievement addprogress ac02 nan", "must be a float", "achievement addprogress ac02 7.5", "progress of: 7.5",
       [] { return Core::AchievementsManager->CheckAchievementProgress("AC02") == 7.5f; }},
      {"alms consume 5", "Error can't consume 5 tears", "alms set 5", "Alms setted",
       [] { return Core::Alms->TearsGiven() == 5; }},
      {"guilt add 2", "needs 0 params", "guilt add", "Guilt added.",
       [] { return Core::GuiltManager->GetDropsCount() > 0; }},
      {"skill learn", "Command skill learn is unknow, use skill help", "skill unlock lunge_2", "executed",
       [] { return Core::SkillManager->IsSkillUnlocked("LUNGE_2"); }},
      {"skin set fur", "Skin ID 'FUR' doesn't exist.", "skin set zerizazu_alms", "",
       [] { return Core::ColorPaletteManager->GetCurrentColorPaletteId() == "ZERIZAZU_ALMS"; }},
      {"penitence pe02 now", "penitence pe02 needs 0 params", "penitence pe02", "'PE02' has been activated.",
       [] { return Core::PenitenceManager->GetCurrentPenitence(); }},
      {"vevida gotogoal", "has a problem", "vevida start", "vevida start executed",
       [] { return Core::Events->IsVevidaQuestStarted; }},
      {"bossrush start course_z easy", "There is no course course_z", "bossrush unlock course_b_1", "",
       [] { return Core::BossRushManager->IsAnyCourseUnlocked(); }},
      {"tutorial show zz", "Unknown tutorial: zz", "tutorial anything", "tutorial list: Show tutorials list"},
      {"savegame load 3", "Slot 3 not found", "savegame save 3", "", [] { return Core::Persistence->ExistSlot(3); }},
      {"audio sfx 1.5", "must be a float between 0 and 1", "audio sfx 0.25", "Sfx volume setted",
       [] { return Core::Audio->GetSfxVolume() == 0.25f; }},
      {"camera help", "USAGE: camera ARGUMENT", "camera game", "Camera pixelSize: (640, 360)"},
      {"language set", "The command set needs 1 params", "language set es", "Language setted",
       [] { return engine::Texts::Current().code == "es"; }},
      {"debug on", "needs 1 params", "debug on eventmanager", "Setting on eventmanager",
       [] { return Core::Events->ShowDebug; }},
      {"show_debug_ui off now", "needs 0 params", "show_debug_ui off", "",
       [] { return !Core::UI->ConsoleShowDebugUI; }},
      {"showui no", "Command unknow", "showui off", "", [] { return !Core::UI->MustShowGamePlayUI(); }},
      {"showcursor yes", "Parameter must be Y/n", "showcursor Y", "Show Cursor enabled."},
      {"cloudsave put", "Command unknown, use cloudsave help", "cloudsave get", "****** Cloud Save Games ****: "},
      {"metrics all", "Command unknow", "metrics current", "Metrics JYSTICK: "},
      {"sendevent", "", "sendevent boss dead", "Sending event: BOSS\n"},
      {"map LIST", "Command unknow, use map help", "map reveal D01 Z02", "",
       [] { return !Core::NewMapManager->GetAllRevealedCells().empty(); }},
      {"teleport there", "Command unknown", "teleport UNLOCK all", "",
       [] { return Core::SpawnManager->IsTeleportActive("TELEPORT_D07Z01S01"); }},
      {"testplan 2", "Command unknow", "testplan 1", "rb42 is not a valid",
       [] { return Core::Events->GetFlag("ZURADOVE_EGG_BROKEN") && Stats().Flask.GetUpgrades() == 4; }},
      {"completion", "completion get: Shows", "completion NG+", "TOTAL % added: ",
       [] { return Stats().Life.GetUpgrades() == 6 && Core::Persistence->PercentCompleted() == 150; }},
      {"demake enter now", "needs 0 params", "demake", "enter: enter the demake."},
      {"timescale inf", "must be a float number", "timescale -3", "",
       [] { return Core::Logic->CurrentLevelConfig->TimeScale() == 0; }},
      {"timescale 1 1", "must be invoked with 1 parameter", "timescale 2", "",
       [] { return Core::Logic->CurrentLevelConfig->TimeScale() == 1; }},
      {"restarts", "Command not found", "restart", "Reloading current level...",
       [] { return Core::LevelManager->InsideChangeLevel; }}};
  // Starts outside NEW_GAME. Otherwise the first row would already find its mode set after the bad
  // line.
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::MENU);
  const std::string help = Said("help");
  for (const auto& [bad, refusal, good, answer, changed] : rows) {
    // The first word of the good line must stand in the help text, followed by a comma and a
    // space: "relic equip re04 2" looks for "relic, ". A line without a space, such as "restart",
    // is taken whole, because substr with npos reaches to the end.
    EXPECT_NE(help.find(good.substr(0, good.find(' ')) + ", "), help.npos) << good;
    // IsSubstring wants the part first and the whole text second. On failure it prints both, which
    // a plain find would not.
    EXPECT_PRED_FORMAT2(testing::IsSubstring, refusal, Said(bad));
    EXPECT_FALSE(changed && changed()) << bad;
    EXPECT_PRED_FORMAT2(testing::IsSubstring, answer, Said(good));
    // Passes for a row without a state check; its printed answer has been compared already.
    EXPECT_TRUE(!changed || changed()) << good;
  }
  // The restart in the last row is still under way. Waiting here keeps the next test from starting
  // in the middle of a level change.
  EXPECT_TRUE(RunUntil([] { return !Core::LevelManager->InsideChangeLevel; }));
  // Takes back settings that the rows made: Spanish, the hidden interface and the debug output of
  // the event manager.
  for (const char* line : {"language set en", "showui on", "debug off eventmanager"}) Said(line);
}

TEST_F(CommandsTest, TheBasePresetCompletesTheGame) {
  Said("completion base");
  // A lower bound is enough here, unlike the table's "completion NG+", which must come to exactly
  // 150.
  EXPECT_GE(Core::Persistence->PercentCompleted(), 100);
}

// The label shows two lines: the latest hit, rounded to four digits, and in red the sum of the
// burst with its number of hits.
TEST_F(CommandsTest, TheDamageLabelAddsUpABurstAndThenBeginsAnew) {
  engine::Object& label = engine::Object::Create("label");
  label.Add<engine::ScreenRect>();
  const engine::Text& shown = *label.Add<engine::Text>();
  DisplayDamage& display = *label.Add<DisplayDamage>();
  // Each hit is 7.6. The first shows 0008 (1). The second comes 1.9 seconds later and still
  // belongs to the burst: 7.6 + 7.6 = 15.2 gives 0015, where adding rounded hits would give 0016.
  // After a further 2.1 seconds the sum starts over at 0008 (1).
  for (const auto& [seconds, burst] : {std::pair(0.f, "0008 (1)"), {1.9f, "0015 (2)"}, {2.1f, "0008 (1)"}}) {
    RunSeconds(seconds);
    display.Entity_OnDamaged(7.6f);
    EXPECT_EQ(shown.text, "0008\n<color=red>" + std::string(burst) + "</color>");
  }
  label.Destroy();
}

// The window is opened before the tool and closed after it. The zone exporter runs first, then the
// generator of zone names, and the files they write are read back from disk.
TEST_F(CommandsTest, TheExporterWritesAZonesPictureAndRecordAndKeepsTheOthers) {
  ASSERT_TRUE(engine::Window::OpenOffscreen({640, 360}));
  // Running a tool before "tool open" must be refused with a hint, so this has to come before the
  // tool is opened.
  EXPECT_PRED_FORMAT2(testing::IsSubstring, "use tool open", Said("tool run MapGenerator SaveZone"));
  Said("tool open");
  RunFrames(5);
  // Saves once with the zone that is chosen at the start, then picks D02 Z01 and saves again. The
  // second save must leave the record of D01_Z02 in place.
  for (const char* operation : {"SaveZone", "ChooseZone D02 Z01", "SaveZone", "TestInUI"})
    EXPECT_PRED_FORMAT2(testing::IsSubstring, "executed", Said("tool run MapGenerator " + std::string(operation)));

  const engine::AuthoredFile file(engine::Assets::File("data", "Maps/MapData", ".json"));
  // Takes the first top-level value whatever its key is, then the records beneath it, which are
  // keyed by domain and zone.
  const engine::Json& records = file.json().front().at("data");
  EXPECT_EQ(records.size(), 2u);
  // The record holds the picture's path with a single backslash, although the file itself is
  // opened below with a forward slash.
  EXPECT_EQ(records.at("D01_Z02").at("mapImage"), "Maps\\D01_Z02");
  EXPECT_EQ(records.at("D01_Z02").at("cells").size(), 3u);
  const auto picture = engine::Pixels::Read(engine::Assets::File("pictures", "Maps/D02_Z01", ".png"));
  // An assertion that ends the test, because the loops below read rows up to 209 and need a
  // picture at least that high.
  ASSERT_EQ(picture.size, glm::ivec2(640, 360));
  // Returns the highest alpha in the rows from top up to, but not including, bottom. A result of 0
  // means that these rows are wholly transparent; 255 means that at least one pixel is opaque.
  const auto mostAlpha = [&picture](int top, int bottom) {
    int most = 0;
    for (int y = top; y < bottom; ++y)
      for (int x = 0; x < picture.size.x; ++x) most = std::max<int>(most, picture.At(x, y)[3]);
    return most;
  };
  EXPECT_EQ(mostAlpha(150, 210), 255) << "its cells, undimmed";
  EXPECT_EQ(mostAlpha(0, 150), 0) << "neither its label nor the zone above";

  ContentFolder::Write("texts/MapNames.json", R"({"Map": {"D88": {"es": "Por mano"}}})");
  // The generator splits the object's name: "D88" becomes the key and "New Land" the English term.
  // The file written above has just the Spanish one, so the checks show that the missing term is
  // added and the handwritten one kept.
  engine::Scene::FindNamed("D02 - The Cellars")->name = "D88 - New Land";
  Said("tool run ZonesLocalization GenerateLocalization");
  // Opened after the tool has run, so that it holds what the tool wrote.
  const engine::AuthoredFile terms(engine::Assets::File("texts", "MapNames", ".json"));
  EXPECT_EQ(terms.json()["Map"].size(), 2u) << "the town has its terms already";
  EXPECT_EQ(terms.json()["Map"]["D88"]["en"], "New Land");
  EXPECT_EQ(terms.json()["Map"]["D88"]["es"], "Por mano");
  Said("tool close");
  engine::Window::Close();
}

}  // namespace
