/*
 * Drives level changes from request to arrival on small levels written for the purpose, and checks
 * scenes, player, input, camera and time scale on the way. A change is asked of the SpawnManager
 * or the LevelManager and then spreads over many frames, so the tests run frames until a condition
 * holds before they look at the result. Scenes, time and managers are shared by the whole process;
 * a test that alters one of them has to put it back or leave a state the next one can start from.
 */
#include "GameTest.h"
#include "console/NavigationWidget.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "engine/interface/Interface.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/FloorReflection.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Time.h"
#include "input/InputManager.h"
#include "levels/LevelInitializer.h"
#include "levels/LevelManager.h"
#include "levels/SpawnManager.h"
#include "player/PopZerizazuFromGeo.h"
#include "player/Zerizazu.h"
#include "ui/UIController.h"
#include "ui/UIManager.h"
#include "ui/overlays/FadeWidget.h"
#include "world/interactables/PrieDieu.h"

namespace {

// Writes down what is heard of a level change.
class Witness : public engine::Referable {
 public:
  Witness() {
    LevelManager::OnBeforeLevelLoad.Add(this, &Witness::Before);
    LevelManager::OnLevelPreLoaded.Add(this, &Witness::PreLoaded);
    SpawnManager::OnPlayerSpawn.Add(this, &Witness::Spawned);
    LevelManager::OnLevelLoaded.Add(this, &Witness::Loaded);
  }
  std::vector<std::string> heard;

 private:
  // The level left may be null and is then written as "nowhere"; the level entered must exist.
  void Note(const std::string& what, const Level* from, const Level* to) {
    heard.push_back(what + " " + (from ? from->LevelName : "nowhere") + " > " + to->LevelName);
  }
  void Before(Level* from, Level* to) { Note("before", from, to); }
  void PreLoaded(Level* from, Level* to) { Note("preloaded", from, to); }
  void Loaded(Level* from, Level* to) { Note("loaded", from, to); }
  void Spawned(Zerizazu*) { heard.push_back("player"); }
};

bool IsLoaded(const std::string& scene) { return engine::Scenes::Find(scene); }
// A scene can be in memory and still be switched off. The first root object stands for the whole
// scene, and a scene without roots counts as off.
bool IsOn(const std::string& scene) {
  const engine::Scene* found = engine::Scenes::Find(scene);
  return found && !found->Roots().empty() && found->Roots().front()->Active();
}

class LevelFlowTest : public GameTest {
 protected:
  static void SetUpTestSuite() {
    // The wall covers x from 6.5 to 7.5, between the door at 5 and the well at 9, so a player who
    // turns up at the well can't have walked there. The door hangs 1.5 above the floor to show
    // that arrival corrects the height.
    AddLevel("D98Z01S02", R"({
      "door": {"at": [5, 1.5], "Door": {"identificativeName": "W", "exitOrientation": "Left"}},
      "well": {"at": [9, 0], "Teleport": {"telportName": "well", "spawnOrientation": "Left"}},
      "wall": {"at": [7, 3], "layer": "Wall", "BoxCollider": {"size": [1, 6]}},
      "portal": {"at": [-8, 0], "VevidaPortal": {"orientation": "Left"}},
      "altar": {"at": [-5, 0], "PrieDieu": {}, "UniqueId": {"uniqueId": "altar"}}})");
    AddLevel("D98Z02S01", R"({
      "portal": {"at": [-8, 0], "VevidaPortal": {"orientation": "Left"}}, "challenge": {"at": [3, 0], "VevidaStart": {}}})");
    AddLevel("D19Z01S01");
    AddLevel("D19Z01S02");
    AddLevel("D98Z03S01");
    AddLevel("D98Z03S02");
  }
  // One unreadable scene is enough to make D98Z03S02 fail as a level, although AddLevel wrote it
  // properly.
  LevelFlowTest() { ContentFolder::Write("scenes/D98Z03S02_DECO.json", "no scene at all"); }
  // The budget is a global value. Putting it back here also covers a test that an ASSERT ends
  // early.
  ~LevelFlowTest() override { engine::Scenes::budget = 0; }

  static std::string Where() { return Core::LevelManager->GetCurrentLevelName(); }
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  // Both parts are needed: input can be blocked while no level change is running, and a player who
  // can't move has not yet arrived.
  static bool Arrived() { return !Core::LevelManager->InsideChangeLevel && !Core::Input->InputBlocked(); }
};

TEST_F(LevelFlowTest, ADoorLeadsToTheNextLevelAndBack) {
  Witness witness;
  // These references don't keep their targets alive; they turn false once the target is destroyed.
  // That is how the test tells that the old player is gone while the old layout stays in memory.
  const engine::Ref<Zerizazu> before = Core::Logic->Zerizazu;
  const engine::Ref<engine::Scene> layout = engine::Scenes::Find("D98Z01S01_LAYOUT");

  Core::SpawnManager->SpawnFromDoor("D98Z01S02", "W", true);
  RunFrames(1);
  EXPECT_TRUE(UIController::instance->loadWidget->Active());
  ASSERT_TRUE(RunUntil([] {
    // RunUntil calls this again and again during the change, so the rule is checked along the way
    // and not just at the end: while the old logic scene is loaded, the old layout must be on.
    EXPECT_TRUE(IsOn("D98Z01S01_LAYOUT") || !IsLoaded("D98Z01S01_LOGIC"));  // its enemies never lack a floor
    return Arrived();
  }));
  EXPECT_FALSE(UIController::instance->loadWidget->Active());
  EXPECT_EQ(witness.heard, (std::vector<std::string>{"before D98Z01S01 > D98Z01S02", "preloaded D98Z01S01 > D98Z01S02",
                                                     "player", "loaded D98Z01S01 > D98Z01S02"}));
  EXPECT_FALSE(before);
  EXPECT_EQ(Player().Position().x, Here({5, 0}).x);
  EXPECT_NEAR(Player().Position().y, 0, 0.02f);  // the door hangs in the air, but the player is put on the floor
  EXPECT_EQ(Player().Status.Orientation, EntityOrientation::Left);
  RunFrames(2);
  // The player stands at 5 and faces left, so the camera sits 1.5 further left, at 3.5.
  EXPECT_NEAR(engine::Camera::Main()->Position().x, Here({3.5f, 0}).x, 0.1f);  // it looks ahead
  EXPECT_TRUE(IsOn("D98Z01S02_LOGIC"));
  EXPECT_FALSE(IsOn("D98Z01S01_LAYOUT"));
  EXPECT_FALSE(IsLoaded("D98Z01S01_LOGIC"));

  Enter("D98Z01S01");
  EXPECT_TRUE(layout);  // it was kept in memory
  EXPECT_TRUE(IsOn("D98Z01S01_LAYOUT"));
}

TEST_F(LevelFlowTest, LevelsOfTheZoneAreLoadedAheadAndFarOnesLeave) {
  // With this budget, scenes of neighbouring levels are loaded while the game runs. They stay
  // switched off, and the logic scene is left out until the level is really entered.
  engine::Scenes::budget = 0.004f;
  EXPECT_TRUE(RunUntil([] { return IsLoaded("D98Z01S02_MAIN"); }));
  EXPECT_FALSE(IsOn("D98Z01S02_MAIN"));
  EXPECT_FALSE(IsLoaded("D98Z01S02_LOGIC"));
  Enter("D98Z02S01");
  RunSeconds(0.5f);
  EXPECT_TRUE(IsLoaded("D98Z01S01_MAIN"));
  // The first zone survived one change of zone and has to go with the second, while the zone just
  // left is still kept.
  Enter("D98Z03S01");
  EXPECT_TRUE(RunUntil([] { return !IsLoaded("D98Z01S01_MAIN") && !IsLoaded("D98Z01S02_LAYOUT"); }));
  EXPECT_TRUE(IsLoaded("D98Z02S01_MAIN"));
}

TEST_F(LevelFlowTest, ALevelThatCannotBeLoadedLeavesThePlayerWhereHeWas) {
  Enter("D98Z03S01");
  // Empties the log, so that the message looked for below can only come from this attempt.
  ContentFolder::TakeLog();
  Core::SpawnManager->SpawnFromDoor("D98Z03S02", "W", true);
  ASSERT_TRUE(RunUntil(Arrived));
  EXPECT_EQ(Where(), "D98Z03S01");
  EXPECT_TRUE(IsOn("D98Z03S01_LAYOUT"));
  // The layout of the broken level must not stay behind, even though it was the decoration that
  // could not be read.
  EXPECT_FALSE(IsLoaded("D98Z03S02_LAYOUT"));
  EXPECT_EQ(Player().Position().x, Here().x);
  const auto log = ContentFolder::TakeLog();
  EXPECT_TRUE(std::ranges::find(log, "[ERROR]Level D98Z03S02 can't be loaded") != log.end());

  // Nor does it take him away for a cutscene.
  Core::LevelManager->ChangeLevelAndPlayEvent("D98Z03S02", "SCENE", true);
  ASSERT_TRUE(RunUntil(Arrived));
  // A change for a cutscene also concerns the player's sprite and the cinematic state, and both
  // must be back to normal when the level can't be loaded.
  EXPECT_TRUE(Player().SpriteRenderer->Enabled());
  EXPECT_EQ(Core::LevelManager->InCinematicsChangeLevel, LevelManager::CinematicsChangeLevel::No);
  Enter("D98Z02S01");
}

TEST_F(LevelFlowTest, ACutsceneInTheLevelItselfLeavesNoBlackScreen) {
  const std::string level = Where();
  Core::LevelManager->ChangeLevelAndPlayEvent(level, "SCENE", true);
  ASSERT_TRUE(RunUntil(Arrived));
  // Stands in for a cutscene that ends on black: the fade takes 0.1 seconds and is complete after
  // the 0.2 below. Returning has to lift it although the level never changed.
  FadeWidget::instance->Fade(true, 0.1f);
  RunSeconds(0.2f);
  Core::LevelManager->RestoreFromChangeLevelAndPlayEvent();
  EXPECT_TRUE(RunUntil([] { return Arrived() && !FadeWidget::instance->IsActive(); }));
  EXPECT_TRUE(Where() == level && Player().SpriteRenderer->Enabled());
}

TEST_F(LevelFlowTest, OnlyOneChangeAtATime) {
  Core::LevelManager->ChangeLevel("D98Z01S02");
  // The first change is still under way here. The second must be refused with an error and not
  // queued, so the player ends up in D98Z01S02.
  ContentFolder::TakeLog();
  Core::LevelManager->ChangeLevel("D98Z02S01");
  EXPECT_EQ(ContentFolder::TakeLog(),
            std::vector<std::string>{"[ERROR]Calling a ChangeLevel when a change level is in progress"});
  ASSERT_TRUE(RunUntil(Arrived));
  EXPECT_EQ(Where(), "D98Z01S02");

  // No level of this name was added. The request must end within a frame and leave neither a
  // change in progress nor blocked input.
  Core::LevelManager->ChangeLevel("D00Z00S00");
  RunFrames(1);
  EXPECT_TRUE(Arrived());
}

TEST_F(LevelFlowTest, WithoutAFadeThePlayerMovesAtOnce) {
  Core::Input->SetBlocker("CINEMATIC", true);
  Core::LevelManager->ChangeLevel("D98Z01S02", false, false);
  // Arrived is not used here because it would wait for the input too. The point is that input is
  // free at the very moment the change ends, even with a blocker set beforehand.
  ASSERT_TRUE(RunUntil([] { return !Core::LevelManager->InsideChangeLevel; }));
  EXPECT_FALSE(Core::Input->InputBlocked());
}

TEST_F(LevelFlowTest, ThePlayerComesBackAtTheAltarOrWhereHeStoodSafely) {
  Enter("D98Z01S02");
  Core::SpawnManager->SetActivePrieDieu(engine::Scene::FindAny<PrieDieu>());
  Core::LevelManager->SetPlayerSafePosition(Here({2, 0}));

  // The safe position lies in the current level, so the player is moved within it, and no second
  // player may appear.
  Core::SpawnManager->RespawnSafePosition();
  ASSERT_TRUE(RunUntil(Arrived));
  EXPECT_EQ(Player().Position().x, Here({2, 0}).x);
  EXPECT_EQ(engine::Scene::FindAll<Zerizazu>().size(), 1u);

  Enter("D98Z01S01");
  // The active altar is in the level that was left, so this respawn has to change the level as
  // well as the position.
  Core::SpawnManager->Respawn();
  ASSERT_TRUE(RunUntil(Arrived));
  EXPECT_EQ(Where(), "D98Z01S02");
  EXPECT_EQ(Player().Position().x, Here({-5, 0}).x);
}

TEST_F(LevelFlowTest, EachWayOfArrivingHasItsPlace) {
  using enum SpawnManager::PosibleSpawnPoints;
  using enum EntityOrientation;
  struct Case {
    std::string level;
    SpawnManager::PosibleSpawnPoints kind;
    std::string id;
    float x;
    EntityOrientation facing;
  };
  // The order matters, since each case starts where the one before it ended. The third and fourth
  // stay in the level the second has entered, which covers arrivals without a level change.
  const Case cases[] = {
      {"D98Z02S01", Vevida, "", 3, Right},            // the start of a challenge comes before a portal
      {"D98Z01S02", Vevida, "", -8, Left},            // the portal
      {"D98Z01S02", Teleport, "well", 9, Left},       // in the same level, through a wall
      {"D98Z01S02", Door, "W", 5, Left},              // and back
      {"D98Z01S01", Vevida, "", 0, Right},            // neither, and no altar
      {"D98Z01S02", Door, "no such door", -5, Right}  // the first altar
  };
  for (const Case& one : cases) {
    const bool stays = one.level == Where();
    const engine::Ref<Zerizazu> before = Core::Logic->Zerizazu;
    Core::SpawnManager->SpawnPlayer(one.level, one.kind, one.id);
    ASSERT_TRUE(RunUntil(Arrived));
    RunFrames(5);
    SCOPED_TRACE(one.level + " " + std::string(engine::NameOf(one.kind)));
    // Within one level the same player object is moved; a change of level destroys it and creates
    // another.
    EXPECT_EQ(bool(before), stays);
    EXPECT_NEAR(Player().Position().x, Here({one.x, 0}).x, 0.01f);
    EXPECT_EQ(Player().Status.Orientation, one.facing);
  }
}

TEST_F(LevelFlowTest, ALevelEnteredAnewHasOnePlayerWithOneReflection) {
  // The settings below are made on the loaded object and not in its scene file. They would be lost
  // if the level were read again, so this reference must stay valid through both rounds.
  const engine::Ref<LevelInitializer> level = Core::Logic->CurrentLevelConfig;
  level->hasReflections = true;
  level->localReflectionConfig = {0, Here({-4, 0}).x, Here({6, 0}).x};
  for (int time = 0; time < 2; ++time) {
    Enter(kFirstLevel);
    ASSERT_TRUE(level);  // it was not loaded again
    EXPECT_EQ(engine::Scene::FindAll<Zerizazu>().size(), 1u);
    EXPECT_EQ(engine::Scene::FindAll<engine::FloorReflection>().size(), 1u);
    EXPECT_TRUE(Player().reflections->Enabled());
    EXPECT_FLOAT_EQ(Player().reflections->Bounds().high.x, Here({6, 0}).x);
  }
  Enter("D98Z01S02");
  EXPECT_FALSE(Player().reflections->Enabled());
}

TEST_F(LevelFlowTest, ASlowMachineHoldsThePlayerForThreeSecondsButNotInAnArena) {
  const auto framesHeld = [](const std::string& level) {
    Core::SpawnManager->PrepareForSpawnFromEditor();
    Core::LevelManager->ChangeLevel(level);
    int frames = 0;
    while (Core::LevelManager->InsideChangeLevel) {
      // Frames of 0.04 seconds are 25 a second. The smoothed value is overwritten after each one,
      // so that the check for a stable rate keeps seeing a slow machine.
      engine::Frame::Run(0.04f);
      engine::Time::smoothed = 0.04f;
      frames += Core::Input->HasBlocker("BLOCK_UNTIL_FPS_STABLE");
    }
    engine::Time::smoothed = engine::Time::kFrame;
    return frames;
  };
  // Three seconds at 0.04 each are 75 frames, give or take one.
  EXPECT_NEAR(framesHeld("D98Z01S02"), 3 / 0.04f, 1);
  EXPECT_EQ(framesHeld("D19Z01S01"), 0);
  RunSeconds(1);
  EXPECT_FALSE(IsLoaded("D19Z01S02_LAYOUT"));  // nor is its zone loaded ahead
}

TEST_F(LevelFlowTest, ALevelRefusesWhatItsStatusDoesNotAllow) {
  Level& level = *Core::LevelManager->currentLevel;
  ContentFolder::TakeLog();
  // The log is read without running a frame, so each refusal has to come as soon as the routine is
  // started.
  Core::Instance()->Start(level.Load(false));
  Core::Instance()->Start(level.UnLoad());
  Core::Instance()->Start(level.GetLogicScene()->Activate());
  EXPECT_EQ(ContentFolder::TakeLog(),
            (std::vector<std::string>{
                "[ERROR]Level LOAD, name: D98Z01S01 -> Try to load with status Activated",
                "[ERROR]Level UNLOAD, name: D98Z01S01 -> Try to unload with status Activated",
                "[ERROR]Scene ACTIVATE, name: D98Z01S01_LOGIC -> Try to activate with status Activated"}));
  EXPECT_EQ(level.CurrentStatus, LevelStatus::Activated);
}

TEST_F(LevelFlowTest, TheListOfAltarsAndDoorsStopsTheLevelUntilOneIsChosen) {
  Enter("D98Z01S02");
  NavigationWidget& navigation = *Core::UI->NavigationUI;
  navigation.Show(true);
  // Opening the list a second time must not double its entries: one altar and one door make two.
  navigation.Show(true);
  RunFrames(2);
  EXPECT_EQ(navigation.list->Children().size(), 2u);
  EXPECT_EQ(engine::Time::scale, 0);
  engine::Interface::Move(engine::MoveDirection::Down);  // from the altar to the door
  engine::Interface::Submit(*engine::Interface::Selected());
  RunFrames(2);
  EXPECT_EQ(Player().Position().x, Here({5, 0}).x);
  EXPECT_EQ(engine::Time::scale, 1);
  EXPECT_FALSE(navigation.list->Active());
}

TEST_F(LevelFlowTest, WhoIsStuckInAFloorComesOutOnTop) {
  engine::Object& block = engine::Object::Create("block");
  block.SetLayer(engine::Layers::Find("Floor"));
  block.SetPosition(Here({0, 1}));
  // The block is centred at height 1 and is 2 high, so it reaches from the floor to height 2
  // around the player's feet.
  block.Add<engine::BoxCollider>()->SetSize({4, 2});
  block.Add<PopZerizazuFromGeo>();
  // Being stuck is put up with for about five seconds: after 4.9 the player is still inside, after
  // 5.4 he stands on top, at height 2.
  RunSeconds(4.9f);
  EXPECT_LT(Player().Position().y, 1.9f);
  RunSeconds(0.5f);
  EXPECT_NEAR(Player().Position().y, 2, 0.1f);
  block.Destroy();
}

TEST_F(LevelFlowTest, PauseAndHitStopShareTheTimeScale) {
  LevelInitializer& level = *Core::Logic->CurrentLevelConfig;
  // Runs one frame before reading, so that a changed pause or hit-stop has reached the time scale.
  const auto scale = [] { return RunFrames(1), engine::Time::scale; };
  level.sleepTime = 0.2f;
  level.SleepTime();
  EXPECT_FLOAT_EQ(scale(), 0.1f);
  Core::Logic->PauseGame();
  EXPECT_EQ(scale(), 0);
  // Longer than the hit-stop of 0.2 seconds, so its end falls within the pause.
  RunSeconds(0.3f);
  EXPECT_EQ(scale(), 0);  // the end of the hit-stop doesn't wake the game behind the menu
  // This is the second pause in a row, and a single resume ends both: pauses are not counted.
  Core::Logic->PauseGame();
  Core::Logic->ResumeGame();
  EXPECT_EQ(scale(), 1);

  level.sleepTime = 0.2f;
  level.SleepTime();
  RunSeconds(0.25f);
  EXPECT_EQ(scale(), 1);
}

}  // namespace
