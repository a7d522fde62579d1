// The courtyard, where a new player meets the first pit and the first nun.
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"
#include "engine/scene/Scene.h"
#include "input/InputIcon.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"
#include "trials/Trial.h"

namespace {

// Runs through the first courtyard as a new player would, with tutorials on. The objects are found
// by name in the scene, and places are taken from them, so the tests follow when the level is
// rearranged.
class CourtyardTest : public LevelTrial {
 protected:
  CourtyardTest() {
    // Tutorials are enabled and loaded before the level is entered. The destructor turns them off
    // again, because the manager is shared with other tests.
    Core::TutorialManager->TutorialsEnabled = true;
    Core::TutorialManager->LoadAllTutorials();
    Enter("D01Z01S01", "D17Z01S01");
  }
  ~CourtyardTest() override { Core::TutorialManager->TutorialsEnabled = false; }

  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  static engine::Object& Thing(std::string_view name) { return *engine::Scene::FindNamed(name); }
  static bool IsShown(glm::vec2 place) { return engine::Camera::Main()->ViewBounds().Contains(place); }
  void PutBeside(std::string_view name, float x) {
    Player().Teleport(Thing(name).Position() + glm::vec3(x, 0, 0));
    _fighter.RunFrames(60);
  }
  // The axis stays set until it is released, so he runs on during the waits that follow.
  static void Run(float way) { engine::Input::SetAxis(InputActions::Move_Horizontal, way); }

  Fighter _fighter;
};

TEST_F(CourtyardTest, WhoeverRunsOrLeapsOffTheTombHasSeenTheEmbersAndMissesThem) {
  const engine::Rect embers = Thing("bed of embers").NeedChild("heat").Need<engine::Collider>().WorldBounds();
  for (const int held : {0, 5, 20}) {  // frames for which he presses jump
    SCOPED_TRACE(held);
    PutBeside("brink", -2);
    const float height = Player().Position().y;
    Run(1);
    ASSERT_TRUE(_fighter.RunUntil([] { return Player().Position().x > Thing("brink").Position().x + 0.6f; }, 2));
    // Asked just past the brink and before the jump, while both corners of the embers must already
    // be in view.
    EXPECT_TRUE(IsShown(embers.low) && IsShown(embers.high));
    if (held > 0) engine::Input::Press(InputActions::Jump);
    _fighter.RunFrames(held);
    engine::Input::Release(InputActions::Jump);
    // He must be more than 1 below his starting height, so ground at the top does not count as the
    // landing.
    ASSERT_TRUE(_fighter.RunUntil([&] { return Player().Status.IsGrounded && Player().Position().y < height - 1; }, 3));
    engine::Input::ReleaseAll();
    _fighter.RunFrames(30);
    EXPECT_FALSE(Player().Status.Dead);
  }
}

TEST_F(CourtyardTest, WhoeverRunsIntoTheEmbersJumpsOutAlive) {
  const int wounds = _fighter.wounds;
  PutBeside("bed of embers", 0);
  const float behind = Thing("bed of embers").Position().x + 2;
  // Ten presses at most, each 20 frames held and 20 released. He is wounded on the way but must
  // come out by jumping alone.
  for (int press = 0; press < 10 && Player().Position().x < behind; ++press) {
    Run(1);
    engine::Input::Press(InputActions::Jump);
    _fighter.RunFrames(20);
    engine::Input::Release(InputActions::Jump);
    _fighter.RunFrames(20);
  }
  engine::Input::ReleaseAll();
  EXPECT_GT(Player().Position().x, behind);
  EXPECT_GT(_fighter.wounds, wounds);
}

TEST_F(CourtyardTest, WhoeverLeapsTooEarlyAtTheChasmLandsBeforeIt) {
  const float door = Thing("nave gate").Position().x;
  // Both stand in the way of the run and would stop him before the leap.
  for (const char* name : {"nave gate", "bier"}) Thing(name).Destroy();
  // How far before the door he jumps: with 1.6 he leaves the ground once he is past door - 1.6.
  // Each time he must land at the height of 7 from which he started.
  for (const float early : {0.f, 0.4f, 0.8f, 1.2f, 1.6f}) {
    SCOPED_TRACE(early);
    Player().Teleport({door - 3, 7});
    Run(1);
    ASSERT_TRUE(_fighter.RunUntil([&] { return Player().Position().x > door - early; }, 2));
    engine::Input::Press(InputActions::Jump);
    _fighter.RunFrames(25);
    engine::Input::ReleaseAll();
    _fighter.RunUntil([] { return Player().Status.IsGrounded; }, 2);
    EXPECT_NEAR(Player().Position().y, 7, 0.1f);
  }
}

TEST_F(CourtyardTest, WhoeverRunsToTheFirstNunSeesTheKeysToDefendHimself) {
  const auto icons = Thing("keys to defend").GetAllBelow<InputIcon>();
  PutBeside("how to defend", -2);
  Run(1);
  // He does not stop to read, so the icons are judged in the midst of the run, 8 beyond the sign.
  ASSERT_TRUE(_fighter.RunUntil([] { return Player().Position().x > Thing("how to defend").Position().x + 8; }, 5));
  EXPECT_EQ(icons.size(), 3u);
  for (const InputIcon* icon : icons)
    EXPECT_TRUE(icon->gpIcon->colour.a == 1 && IsShown(icon->Position())) << icon->Host().name;
}

TEST_F(CourtyardTest, WhoeverStopsBeforeTheFirstNunReadsAboutIt) {
  PutBeside("how to defend", 0);
  // The 60 frames of PutBeside have been enough for the tutorial to open. Back must then close it
  // and return control.
  EXPECT_TRUE(Core::TutorialManager->IsTutorialUnlocked("09_DEFENCE"));
  engine::Input::Press(InputActions::UI_Back);
  _fighter.RunFrames(3);
  engine::Input::ReleaseAll();
  EXPECT_TRUE(_fighter.RunUntil(Fighter::HasControl, 2));
}

}  // namespace
