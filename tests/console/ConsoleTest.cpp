/*
 * Drives the developer console in a running game, either with key presses as a player would or by
 * handing it lines directly, and compares the text it shows and the state it leaves. Scripts and
 * two small levels are written once before the first test. Answer clears the log and returns what
 * a single line adds to it, while level changes are awaited with RunUntil and Settled. Console,
 * player and levels are shared between tests, so several of them end by undoing what they switched
 * on.
 */
#include "GameTest.h"
#include "console/ConsoleWidget.h"
#include "console/NavigationWidget.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "enemies/framework/Enemy.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/app/Application.h"
#include "engine/input/Input.h"
#include "engine/input/PressScript.h"
#include "engine/interface/Controls.h"
#include "engine/interface/ScrollView.h"
#include "engine/scene/Time.h"
#include "input/InputManager.h"
#include "levels/LevelManager.h"
#include "levels/SpawnManager.h"
#include "player/Zerizazu.h"
#include "story/DialogManager.h"
#include "ui/UIManager.h"
#include "ui/hud/DebugInformation.h"

namespace {

using Lines = std::vector<std::string>;

class ConsoleTest : public GameTest {
 protected:
  static constexpr const char *kChapel = "D98Z01S02", *kYard = "D98Z01S03";
  static constexpr const char* kNotFound = "Command not found. Use Help for more information.";

  static void SetUpTestSuite() {
    engine::Application::Arguments().push_back("--debug");  // or F2 doesn't open it in a release
    // The lines go into the JSON string as they are: a \r\n in a raw literal is still an escape
    // here and becomes a line break only when the JSON is read. A quotation mark in them would end
    // the string early.
    const auto script = [](const std::string& path, const std::string& lines) {
      ContentFolder::Write("data/" + path + ".json", R"({"SharedCommand": {"commands": ")" + lines + "\"}}");
    };
    // Four lines give two answers. The first comment and the empty line are passed over, the flag
    // line reports its state, and the last line is answered as an unknown command because a space
    // stands before its slashes.
    script("SharedCommands/goToBoss", R"(// a comment\r\n\r\nflag test boss\r\n // none)");
    script("SharedCommands/ouroboros", "ouroboros");
    // These two call each other, so running either must end with one message instead of going
    // round forever.
    script("SharedCommands/ping", "pong");
    script("SharedCommands/pong", "command ping");
    // Lies one folder above the scripts. Its flag HARMED must never be set, which the test of
    // wrong lines checks after each of them.
    script("outside", "flag set HARMED");
    AddLevel(kChapel, R"({"altar": {"like": "level/altar", "at": [-6, 0], "UniqueId": {"uniqueId": "D98Z01S02-altar"}},
                          "door": {"like": "level/door", "at": [7, 0]}})");
    // Has neither altar nor door, so there is nothing to list for a journey to it.
    AddLevel(kYard, R"({"nun": {"at": [12, 0], "EnemySpawnPoint": {"selectedEnemy": "Enemies/Nun"}},
                        "runner": {"at": [-14, 0], "EnemySpawnPoint": {"selectedEnemy": "Enemies/Runner"}}})");
  }

  static ConsoleWidget& Console() { return *ConsoleWidget::Instance; }
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  static bool Settled() { return !Core::LevelManager->InsideChangeLevel && !Core::Input->InputBlocked(); }
  // The key is held for one whole frame, and two more pass after it so that its effect is there
  // when the caller looks.
  static void Tap(engine::Key key) {
    engine::Input::PressKey(key);
    RunFrames(1);
    engine::Input::ReleaseKey(key);
    RunFrames(2);
  }
  static void Type(std::string_view line) {
    engine::Input::Type(line);
    RunFrames(1);
    Tap("Return");
  }
  static Lines Shown() {
    Lines lines;
    for (const engine::Object* line : Console().content->Host().Children())
      lines.push_back(line->Get<engine::Text>()->text);
    return lines;
  }
  // Clearing has to go through Submit, as ProcessCommand doesn't know cls. Submit also echoes a
  // line with "> " in front, which ProcessCommand doesn't, so the result holds answers only.
  static Lines Answer(const std::string& line) {
    Console().Submit("cls");
    Console().ProcessCommand(line);
    return Shown();
  }
};

TEST_F(ConsoleTest, OneOpensItTypesAndGoesBackThroughTheHistory) {
  // The history belongs to the class and not to one console, so lines from an earlier test could
  // turn up under the arrow keys.
  ConsoleWidget::ResetPreviousCommands();
  Tap("F2");
  EXPECT_TRUE(Core::Input->HasBlocker("CONSOLE"));
  Type("Cls");
  Type("flag set Bell");
  Type("health set 12.5");
  EXPECT_EQ(Shown(), (Lines{"> flag set Bell", "Flag: bell set to true.", "> health set 12.5",
                            "The command health set executed successfully"}));
  EXPECT_TRUE(Core::Events->GetFlag("BELL"));
  EXPECT_EQ(Player().CurrentLife(), 12.5f);

  // With three lines in the history, Down has nothing to show at first. Up then walks to the
  // oldest and stays there at the fourth press; Down walks back and stops at the newest instead of
  // emptying the field.
  const std::pair<const char*, const char*> steps[] = {
      {"Down", ""},  {"Up", "health set 12.5"}, {"Up", "flag set Bell"},     {"Up", "Cls"},
      {"Up", "Cls"}, {"Down", "flag set Bell"}, {"Down", "health set 12.5"}, {"Down", "health set 12.5"}};
  for (const auto& [key, written] : steps) {
    Tap(key);
    EXPECT_EQ(Console().input->Value(), written) << key;
  }
  Tap("F2");
  Tap("F2");
  Type("exit");
  EXPECT_FALSE(Console().elements->Active());
  EXPECT_TRUE(Settled());
}

TEST_F(ConsoleTest, ItKeepsTheNewestLinesAndScrollsToThem) {
  for (int i = 1; i <= 300; ++i) Console().Write(std::to_string(i));
  EXPECT_EQ(Console().LineAmount(), 201);
  EXPECT_EQ(Shown().back(), "300");
  Tap("F2");
  Type("help");
  EXPECT_NEAR(Console().scrollRect->Vertical(), 0, 0.001f);
  Tap("PageUp");
  EXPECT_GT(Console().scrollRect->Vertical(), 0.01f);
  Tap("F2");
}

TEST_F(ConsoleTest, LinesGetTheirAnswers) {
  Enter(kFirstLevel);
  const Lines boss = {"Flag: boss is: false.", kNotFound};
  // The order matters, since each line acts on what the earlier ones left. The second ferv
  // switches off what the first switched on, strength reset reports the 7 just set, and the
  // permanent 2 from flask upgradeto 6 shows up again in flask current and bonus list. A part of a
  // script's name is enough to run it: gotob and toboss both reach goToBoss.
  const std::pair<const char*, Lines> cases[] = {
      {"fervour fill", {"The command fervour fill executed successfully"}},  // not "fervourrefill", which is earlier
      {"ferv", {"Fervour Refill: ENABLED"}},
      {"  FERV\r", {"Fervour Refill: DISABLED"}},
      {" ", {}},
      {"he help", {"Use help COMMAND to get help"}},
      {"help dialog",
       {"Available DIALOG commands:", "dialog list: List all dialogs", "dialog start IDDIALOG: Start a dialog"}},
      {"bonus", {"Available bonus commands:", "bonus help: Show this help", "bonus list: List all bonuses"}},
      {"strength set 7", {"The command strength set executed successfully"}},
      {"strength reset", {"Reset, new value: 7 (perma:0)"}},
      {"flask setmax 4", {"The command flask setmax executed successfully"}},
      {"flask set +3", {"The command flask set executed successfully"}},
      {"flask upgradeto 6", {"Upgraded, new value: 6 (perma:2)"}},
      {"FLASK CURRENT", {"Current: 3, ATTR_MAX:6 (perma:2), MAX:4"}},
      {"bonus list", {"Current bonuses:", "Flask stat, permanet 2"}},
      {"execution Y", {"Debug execution enabled."}},
      {"execution n", {"Debug execution disabled."}},
      {"graybox SHOW", {"Graybox is now showing."}},
      {"gotoboss", boss},
      {"gotob", boss},
      {"toboss", boss},
      {"command boss", {boss[0], boss[1], "The command Executing boss executed successfully"}},
      {"ping", {"The script PING is already running."}},
  };
  for (const auto& [line, answer] : cases) EXPECT_EQ(Answer(line), answer) << line;
  EXPECT_EQ(Answer("health").size(), Answer("strength").size() + 2);

  // The answer must name the value that was reached, 5, and not the 9 that was asked for.
  Player().Stats.Strength.Build(5, -1);
  EXPECT_EQ(Answer("strength upgradeto 9"), Lines{"Upgraded, new value: 5 (perma:0)"});
  EXPECT_EQ(Answer("dialog start dlg_0101"), Lines{"The command dialog start executed successfully"});
  Core::Dialog->EndDialog();
}

TEST_F(ConsoleTest, AWrongOrHostileLineGetsOneErrorAndChangesNothing) {
  const auto notAFloat = [](const std::string& word) {
    return std::pair("health set " + word, "The parameter " + word + " must be a float between 0 and 99999");
  };
  // 4294967496 is 2^32 + 200: cut down to 32 bits it would pass as a valid 200. The 400 nines fit
  // no built-in integer at all.
  const auto notAnInteger = [](const std::string& word) {
    return std::pair("health upgradeto " + word, "The parameter " + word + " must be an integer between 0 and 9999");
  };
  // Parameters are split at single spaces, so the two spaces in the second case make an empty
  // parameter and a count of 2, whereas one space at the end adds none. Among the floats, nan
  // would slip through a check that only asks whether a number is too small or too large, and
  // 1e999 overflows to infinity. A load without a name is treated as load help, hence the level
  // HELP.
  const std::pair<std::string, std::string> cases[] = {
      {"flag set", "The command flag set needs 1 params. You passed 0"},
      {"flag set  harmed", "The command flag set needs 1 params. You passed 2"},
      {"flag set ", "The command flag set needs 1 params. You passed 0"},
      {"swordgrade fill", "Command unknow, use swordgrade help"},
      notAFloat("nan"),
      notAFloat("inf"),
      notAFloat("1e999"),
      notAFloat("100000"),
      notAFloat("-1"),
      notAFloat("0x1"),
      notAFloat("1.2.3"),
      notAFloat(""),
      notAFloat("%s%n"),
      notAnInteger("10000"),
      notAnInteger("4294967496"),
      notAnInteger("150.5"),
      notAnInteger(std::string(400, '9')),
      {" kill nobody", "There is no entity named nobody"},
      {"kill floor", "There is no entity named floor"},
      {"execution y y", "Parameter must be Y/n"},
      {"load", "There is no level HELP"},
      {"loadnoui ../project", "There is no level ../PROJECT"},
      {"dialog start nothing", "The command dialog start has a problem and return false"},
      {"cls", kNotFound},
      {"\xff<color=red", kNotFound},
      {"ouroboros", "The script OUROBOROS is already running."},
      {"../outside", kNotFound},
      {"command ../outside", "The command Executing ../outside has a problem and return false"},
      {"command ", "The command Executing  has a problem and return false"},
  };
  // The tuple holds copies, so the state taken before the first line stays as it was while the
  // lines run.
  const auto state = [] {
    return std::tuple(Player().CurrentLife(), Player().Stats.Life.Final(), Core::Events->GetFlag("HARMED"),
                      Core::SpawnManager->GetActivePriedieuScene(), Core::SpawnManager->AutomaticRespawn,
                      Core::LevelManager->InsideChangeLevel, Core::Logic->DebugExecutionEnabled);
  };
  const auto before = state();
  Tap("F2");
  for (const auto& [line, error] : cases) {
    EXPECT_EQ(Answer(line), Lines{error}) << line;
    // Gives a line that sets something off for later, such as a level change, a frame in which to
    // show it.
    RunFrames(1);
    EXPECT_EQ(state(), before) << line;
  }
  Tap("F2");
}

TEST_F(ConsoleTest, ARefreshTakesScriptsAsTheyAreNow) {
  // The same file is written three times. The broken text comes first, to show that a script that
  // can't be read counts as unknown and that a later refresh still picks up the repaired one.
  const std::pair<const char*, const char*> versions[] = {
      {"{", kNotFound},
      {R"({"SharedCommand": {"commands": "flag set EARLIER"}})", "Flag: earlier set to true."},
      {R"({"SharedCommand": {"commands": "flag set LATER"}})", "Flag: later set to true."}};
  for (const auto& [text, answer] : versions) {
    ContentFolder::Write("data/SharedCommands/edited.json", text);
    Console().ProcessCommand("command refresh");
    EXPECT_EQ(Answer("edited").front(), answer);
  }
}

TEST_F(ConsoleTest, WithoutAPlayerOrBeforeTheFirstSpawnALineGetsOneError) {
  // No frame runs between the copy and its first command, so this console is asked before it has
  // been set up by one. Even kill all may then only write its single line.
  auto& early =
      *engine::Copy(*engine::Assets::Template("ui/widgets/96-console"), Console().Host().Parent()).Get<ConsoleWidget>();
  early.ProcessCommand("kill all");
  EXPECT_EQ(early.LineAmount(), 1);
  EXPECT_FALSE(Player().Status.Dead);
  early.Host().Destroy();

  Player().Host().Destroy();
  RunFrames(1);
  for (const char* line : {"kill player", "health fill", "maxfervour", "bonus list", "demake enter"})
    EXPECT_EQ(Answer(line), Lines{"There is no player."}) << line;
  for (const char* line : {"invtest", "relic unequip 0", "bead remove all", "sword remove all", "alms set 90000"})
    Answer(line);  // these need none
  Core::Logic->ResetAllData();
  Enter(kYard);
}

TEST_F(ConsoleTest, ThePlayersPlaceIsShownUnlessItIsSwitchedOff) {
  const auto* overlay = engine::Scene::FindAny<DebugInformation>();
  ASSERT_TRUE(overlay);
  const engine::Text& place = *overlay->currentCoordinatesLabel;
  // The label needs a few frames to follow the jump. Only its beginning is compared, the x with
  // one decimal, so the rest of the text may change freely.
  Player().Teleport(Here({3, 0}));
  RunFrames(10);
  EXPECT_TRUE(place.Enabled() && place.Host().Active());
  EXPECT_TRUE(place.text.starts_with(Formatted("(%.1f, ", Player().Position().x))) << place.text;
  Answer("show_debug_ui off");
  RunFrames(1);
  EXPECT_FALSE(place.Host().Active());
  Answer("show_debug_ui on");
}

TEST_F(ConsoleTest, LoadOpensTheListOnceAndOneTravelsByIt) {
  Tap("F2");
  Type("load d98z01s02");
  const engine::Object& list = *Core::UI->NavigationUI->list;
  ASSERT_TRUE(RunUntil([&] { return list.Active(); }));
  EXPECT_FALSE(Console().IsEnabled());
  RunSeconds(2);
  EXPECT_EQ(engine::Time::scale, 0);
  Tap("F2");  // a visit to the console leaves the keys working
  Tap("F2");
  Tap("Down");
  Tap("Return");
  ASSERT_TRUE(RunUntil(Settled));
  EXPECT_NEAR(Player().Position().x, Here({7, 0}).x, 0.1f);
  EXPECT_EQ(engine::Time::scale, 1);

  // Both lines are due at time 0, but the second has to wait for the journey to end. Were it run
  // at once, it would reach the player before he has arrived, and the life checked below could be
  // lost.
  engine::PressScript::FromText(
      "0 console loadnoui D98Z01S02  # to its altar\n"
      "0 console health set 12.5     # waits until he is there",
      "presses")
      .Play(0);
  ASSERT_TRUE(RunUntil([] { return engine::PressScript::linesForConsole.empty() && Settled(); }));
  EXPECT_NEAR(Player().Position().x, Here({-6, 0}).x, 0.1f);
  EXPECT_EQ(Player().CurrentLife(), 12.5f);
  EXPECT_FALSE(list.Active());
}

TEST_F(ConsoleTest, TheListGoesWithItsLevelAndStaysShutWhereItWouldBeEmpty) {
  const engine::Object& list = *Core::UI->NavigationUI->list;
  // The first line travels without a list to the level whose list is open, the second to a level
  // with nothing to list. Either way the open list must close and time must run again.
  for (const char* line : {"loadnoui d98z01s02", "load d98z01s03"}) {
    Answer("load d98z01s02");
    ASSERT_TRUE(RunUntil([&] { return list.Active() && !Core::LevelManager->InsideChangeLevel; }));
    Answer(line);
    EXPECT_TRUE(RunUntil(Settled)) << line;
    EXPECT_FALSE(list.Active()) << line;
    EXPECT_EQ(engine::Time::scale, 1) << line;
  }
}

TEST_F(ConsoleTest, AfterAFallLoadStillLeadsToTheStartOfALevel) {
  // Brings the player back at a safe position first; the load after it must lead to the start of
  // the yard, at 0, and not to that position.
  Core::SpawnManager->RespawnSafePosition();
  ASSERT_TRUE(RunUntil(Settled));
  Answer("load d98z01s03");
  ASSERT_TRUE(RunUntil(Settled));
  EXPECT_NEAR(Player().Position().x, Here({0, 0}).x, 0.1f);
}

TEST_F(ConsoleTest, KillAllKillsEverybodyAndTheInvinciblePlayerComesBack) {
  Enter(kYard);
  const auto found = engine::Scene::FindAll<Enemy>();
  // References are kept from before the kill, because a search afterwards might miss the dead.
  // Their life is read before another frame runs, while the enemies still exist.
  const std::vector<engine::Ref<Enemy>> enemies(found.begin(), found.end());
  ASSERT_EQ(enemies.size(), 2u);
  const engine::Ref<Zerizazu> first = &Player();
  Answer("invincible");
  Answer("kill all");
  EXPECT_TRUE(first->Status.Dead);
  for (const auto& enemy : enemies) EXPECT_EQ(enemy->CurrentLife(), 0);
  EXPECT_TRUE(std::isfinite(first->Stats.Purge.Current()));

  ASSERT_TRUE(RunUntil([&] { return Core::Logic->Zerizazu && !Player().Status.Dead && Settled(); }));
  EXPECT_EQ(Core::LevelManager->GetCurrentLevelName(), kYard);
  // A life of 1 that is full again a frame later shows that the invincibility has passed to the
  // new player.
  Answer("health set 1");
  RunFrames(1);
  EXPECT_EQ(Player().CurrentLife(), Player().Stats.Life.CurrentMax());

  // Unlike after kill all, he doesn't return by himself: four seconds later he is still dead, and
  // only a key brings him back.
  Answer("kill player prieudieu");
  RunSeconds(4);
  EXPECT_TRUE(Player().Status.Dead);  // he waits for a key
  EXPECT_TRUE(ComesBackAtAKey());
  Answer("invincible");
}

}  // namespace
