/*
 * Builds small levels as JSON, starts the real game with them once and then moves it on frame by
 * frame for the tests. AddLevel fills a list; StartGame trims it to the levels meant for the
 * running test's folder, writes them and the project's list of scenes, loads the menu and runs
 * until the game plays. What is added to the list after that isn't written any more. A level's
 * index in the list decides where it lies in the world, so the list has to be trimmed before any
 * place is worked out.
 */
#include "GameTest.h"

#include <fstream>
#include <nlohmann/json.hpp>
#include <thread>

#include "PictureSheet.h"
#include "TestPath.h"
#include "core/Core.h"
#include "core/LogicManager.h"
#include "engine/input/Input.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Time.h"
#include "input/InputManager.h"
#include "levels/LevelManager.h"
#include "levels/SpawnManager.h"
#include "player/Zerizazu.h"
#include "progression/GuiltManager.h"
#include "progression/TutorialManager.h"
#include "ui/overlays/FadeWidget.h"

using Json = nlohmann::ordered_json;

// Levels are added before main runs; they are written when the game starts.
struct TestLevel {
  std::string name, things, folder;
};
static std::vector<TestLevel>& Levels() {
  static std::vector<TestLevel> levels = {{GameTest::kFirstLevel, "{}", "tests"}};
  return levels;
}

// The program has the levels of all its folders. Of two with one name, the one that lies nearer to the tests counts.
static void KeepLevelsOf(const std::string& test) {
  std::vector<TestLevel> kept;
  for (const TestLevel& level : Levels()) {
    // The added slash makes whole folder names match: "tests/enemies" has
    // "tests/enemies/nun/NunTest.cpp" below it, but not "tests/enemies2/OtherTest.cpp".
    if (!test.starts_with(level.folder + '/')) continue;
    // Both folders lead to the same test, so the longer one is the nearer. At equal length the
    // level added later replaces the earlier one, in the earlier one's slot.
    const auto same = std::ranges::find(kept, level.name, &TestLevel::name);
    if (same == kept.end())
      kept.push_back(level);
    else if (same->folder.size() <= level.folder.size())
      *same = level;
  }
  Levels() = std::move(kept);
}

static constexpr float kBetweenLevels = 100;

// The third level of the list stands at x = 200. An unknown name is no error: it gives the place
// after the last level.
glm::vec3 GameTest::PlaceOf(const std::string& level) {
  const auto found = std::ranges::find(Levels(), level, &TestLevel::name);
  return {kBetweenLevels * float(found - Levels().begin()), 0, 0};
}

glm::vec3 GameTest::Here(glm::vec2 at) { return PlaceOf(Core::LevelManager->GetCurrentLevelName()) + glm::vec3(at, 0); }

static void WriteSection(const std::string& level, const std::string& section, const Json& things) {
  ContentFolder::Write("scenes/" + level + "_" + section + ".json", Json{{"children", things}}.dump());
}

bool GameTest::AddLevel(const std::string& name, const std::string& things, std::source_location caller) {
  // While a suite sets itself up, the folder comes from the file of its first test, so a base
  // class that lies elsewhere can add levels for it. During static initialisation no suite runs,
  // and the caller's file counts.
  const testing::TestSuite* running = testing::UnitTest::GetInstance()->current_test_suite();
  const std::string file = TestPath(running ? running->GetTestInfo(0)->file() : caller.file_name());
  Levels().push_back({name, things, file.substr(0, file.rfind('/'))});
  return true;
}

static void WriteLevel(const std::string& name, const std::string& things, float x) {
  // The box is 2 high around y = -1, so its top is at 0, where the player starts.
  const Json floor = {{"layer", "Floor"}, {"at", {x, -1}}, {"BoxCollider", {{"size", {40, 2}}}}};
  Json logic = {
      {"LEVEL",
       {{"LevelInitializer", Json::object()}, {"children", {{"effects", {{"LevelEffectsStore", Json::object()}}}}}}},
      {"start", {{"at", {x, 0}}, {"DebugSpawn", Json::object()}}}};
  // The things become children of an object at the level's place, which makes their own places
  // relative to it. Malformed text throws here, when the game starts, and not in AddLevel.
  Json placed = {{"at", {x, 0}}, {"children", Json::parse(things)}};
  logic["things"] = std::move(placed);
  WriteSection(name, "LAYOUT", {{"floor", floor}});
  WriteSection(name, "DECO", Json::object());
  WriteSection(name, "AUDIO", Json::object());
  WriteSection(name, "MAIN", Json::object());
  WriteSection(name, "LOGIC", logic);
}

static void WriteMenuAndProject() {
  for (const char* section : {"LAYOUT", "DECO", "AUDIO"}) WriteSection("MainMenu", section, Json::object());
  WriteSection("MainMenu", "MAIN", {{"loader", {{"MainMenuLoader", Json::object()}}}});
  WriteSection("MainMenu", "LOGIC", {{"LEVEL", {{"LevelInitializer", Json::object()}}}});

  std::ifstream file("content/project.json");
  // The last two arguments make broken text throw and let the file contain comments.
  Json project = Json::parse(file, nullptr, true, true);
  Json scenes = Json::array();
  for (const TestLevel& level : Levels())
    for (const std::string_view section : Level::sections) scenes.push_back(level.name + "_" + std::string(section));
  scenes.push_back("MainMenu_MAIN");
  scenes.push_back("GenericElements");
  project["scenes"] = scenes;
  ContentFolder::Write("project.json", project.dump());
}

void GameTest::StartGame() {
  ContentFolder::LinkGame();
  // This must come before the writing, because PlaceOf counts in the trimmed list.
  KeepLevelsOf(TestPath(testing::UnitTest::GetInstance()->current_test_info()->file()));
  for (const auto& [name, things, folder] : Levels())
    if (!things.empty()) WriteLevel(name, things, PlaceOf(name).x);  // else it is the shipped level of that name
  WriteMenuAndProject();
  engine::Scenes::Load("MainMenu_MAIN");
  if (!RunUntil([] { return Core::ready && Core::Logic->CurrentState() == LogicStates::Playing; }))
    throw std::runtime_error("the game doesn't reach its menu");
  RunUntil([] { return !Core::LevelManager->InsideChangeLevel; });
}

GameTest::GameTest() {
  // If StartGame throws, the static stays uninitialised, and the next test tries to start the game
  // again.
  static const bool started = (StartGame(), true);
  Core::TutorialManager->TutorialsEnabled = false;                                     // nobody would close them
  if (Core::GuiltManager->GetDropsCount() > 0) Core::GuiltManager->ResetGuilt(false);  // of the test before
  // A test that finds the game in the first level already gets it as the test before left it; only
  // another level is left by a fresh entry.
  if (started && Core::LevelManager->GetCurrentLevelName() != kFirstLevel) Enter(kFirstLevel);
}

GameTest::~GameTest() {
  engine::Frame::RemoveDestroyed();  // the last test has no frame after it
  const std::vector<std::string> log = ContentFolder::TakeLog();
  if (HasFailure())
    for (const std::string& line : log) std::printf("  %s\n", line.c_str());
}

bool GameTest::ComesBackAtAKey() {
  // The key stays down until he lives again or the time is up, and is released in both cases, so
  // that it isn't still held in the next test.
  engine::Input::Press(InputActions::Jump);
  const bool back = RunUntil([] { return Core::Logic->Zerizazu && !Core::Logic->Zerizazu->Status.Dead; });
  engine::Input::Release(InputActions::Jump);
  return back && RunUntil([] { return !Core::LevelManager->InsideChangeLevel && !Core::Input->InputBlocked(); });
}

void GameTest::Enter(const std::string& level) {
  Core::SpawnManager->PrepareForSpawnFromEditor();
  Core::LevelManager->ChangeLevel(level);
  if (!RunUntil([] { return !Core::LevelManager->InsideChangeLevel && !Core::Input->InputBlocked(); }))
    throw std::runtime_error("the level " + level + " can't be entered");
}

void GameTest::RunFrames(int count) {
  for (int i = 0; i < count; ++i) {
    PictureSheet::RunFrame();
    if (engine::Scenes::budget > 0) std::this_thread::sleep_for(std::chrono::milliseconds(1));  // for what reads files
  }
}

// Rounded to whole frames at 60 a second: 0.3 s are 18 frames, and less than half a frame runs
// none.
void GameTest::RunSeconds(float seconds) { RunFrames(int(std::lround(seconds * 60))); }
