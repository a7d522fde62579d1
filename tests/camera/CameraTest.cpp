/*
 * Runs a room frame by frame and checks where the camera rests. The fixture enters the room before
 * a test's body starts. Tests of the view let it settle, disturb it with input, a turn, a wall or
 * a shift, wait again and compare position or offset with fixed numbers. Without the waits they
 * would read a value from the middle of a glide.
 */
#include "PresentationTest.h"
#include "camera/CameraManager.h"
#include "camera/CameraNumericBoundaries.h"
#include "camera/CameraPan.h"
#include "camera/CameraPlayerOffset.h"
#include "camera/CameraRumbler.h"
#include "core/LogicManager.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"

namespace {

class CameraTest : public PresentationTest {
 protected:
  CameraTest() { Enter(kRoom); }
  ~CameraTest() override { engine::Input::ReleaseAll(); }

  static engine::CameraRig& Rig() { return *CameraManager::Instance->CameraRig; }
  static float X() { return Rig().Position().x - Here().x; }
};

TEST_F(CameraTest, FollowsThePlayerInsideTheLevelsLimits) {
  RunFrames(1);
  EXPECT_NEAR(X(), 1.5f, 0.01f);  // it looks ahead at once, and has not come gliding from another level
  EXPECT_NEAR(Rig().Position().y, Here().y + 2.8f, 0.01f);  // the floor lies at three quarters of the picture's height
  RunSeconds(1.5f);
  engine::Input::PressKey("D");
  // The peak has to be taken frame by frame, because the camera passes 5 while he runs and then
  // sinks back to 3.
  float farthest = X();
  for (int frame = 0; frame < 240; ++frame) {
    RunFrames(1);
    farthest = std::max(farthest, X());
  }
  EXPECT_GT(farthest, 5);
  EXPECT_LT(farthest, 6.5f);  // the edge gives way a little
  engine::Input::ReleaseKey("D");
  RunSeconds(2);
  EXPECT_NEAR(X(), 3, 0.01f);  // in the corner
}

TEST_F(CameraTest, KeepsItsHeightInAJumpUntilHeLandsHigherOrFalls) {
  const auto y = [] { return Rig().Position().y - Here().y; };
  const auto jumpMovesIt = [&] {
    const float before = y();
    float most = 0;
    engine::Input::Press(InputActions::Jump);
    for (int frame = 0; frame < 90; ++frame, RunFrames(1)) most = std::max(most, std::abs(y() - before));
    engine::Input::Release(InputActions::Jump);
    return most;
  };
  RunSeconds(1.5f);
  EXPECT_LT(jumpMovesIt(), 0.02f);

  // Standing on the platform lifts him by two, so the camera's height goes from 2.8 to 4.8; once
  // it is gone he falls and the camera returns to 2.8.
  engine::Object& board = Spawn<engine::BoxCollider>("level/platform", {-2, 2}).Host();
  EXPECT_GT(jumpMovesIt(), 1.9f);
  EXPECT_NEAR(y(), 2 + 2.8f, 0.05f);
  board.Destroy();
  RunSeconds(1);
  EXPECT_NEAR(y(), 2.8f, 0.05f);
}

TEST_F(CameraTest, OnlyATurnThatLastsSwingsTheView) {
  struct Case {
    float seconds;  // that the player looks back
    float offset;   // a second later
  };
  RunSeconds(1.5f);
  // A look back of 0.4 seconds leaves the view at 1.5, one of 1.6 seconds takes it to -1.5. The
  // turn to the right then gets 1.6 seconds too, so that the second case starts from the same
  // view.
  for (const Case& one : {Case{0.4f, 1.5f}, Case{1.6f, -1.5f}}) {
    Core::Logic->Zerizazu->SetOrientation(EntityOrientation::Left);
    RunSeconds(one.seconds);
    EXPECT_NEAR(Rig().offset.x, one.offset, 0.01f) << one.seconds;
    Core::Logic->Zerizazu->SetOrientation(EntityOrientation::Right);
    RunSeconds(1.6f);
    EXPECT_NEAR(Rig().offset.x, 1.5f, 0.01f) << one.seconds;
  }
}

TEST_F(CameraTest, AStickThatIsHeldIntoALevelLeavesNoSluggishCamera) {
  engine::Input::SetAxis(InputActions::Move_RVertical, 1);
  RunSeconds(0.5f);
  Enter(kRoom);
  RunSeconds(1.5f);
  engine::Input::ReleaseAll();
  RunFrames(2);
  EXPECT_FLOAT_EQ(Rig().smoothness.y, CameraManager::VerticalFollowSmoothness);
}

TEST_F(CameraTest, AShiftedViewIsNotTheNextLevelsUsualOne) {
  engine::Object& shift = Spawn<CameraAssistedPan>("level/look-up").Host();
  // The second visit starts while the view is raised to 5. Were that height remembered as the
  // usual one, the offset wouldn't drop to 2.8 once the shift is gone.
  for (int visit = 0; visit < 2; ++visit) Enter(kRoom), RunFrames(1);
  EXPECT_NEAR(Rig().offset.y, 5, 0.01f);
  shift.Destroy();
  RunFrames(1);
  EXPECT_NEAR(Rig().offset.y, 2.8f, 0.01f);
}

TEST_F(CameraTest, AWallStopsTheCameraAndItsLookAhead) {
  // The box is 3 wide around -11, so its right edge lies at -9.5. A view 20 wide that stops there
  // has its middle at 0.5.
  auto& wall = Spawn<engine::BoxCollider>("level/camera-wall", {-11, 0});
  wall.SetSize({3, 60});
  RunSeconds(1.5f);
  Core::Logic->Zerizazu->SetOrientation(EntityOrientation::Left);
  RunSeconds(2);
  EXPECT_NEAR(X(), 0.5f, 0.001f);
  EXPECT_TRUE(CameraManager::Instance->CameraPlayerOffset->IsCameraForwardBlocked());
  EXPECT_GT(Rig().offset.x, -1);  // the swing ended at the wall
  wall.Host().Destroy();
}

TEST_F(CameraTest, ThePadShakesAsLongAsTheCamera) {
  Core::Input->StopAllRumbles();
  auto& rumbler = *CameraManager::Instance->Get<CameraRumbler>();
  // The longest shake comes last: half a second is enough for those of 0.2 and 0.3 seconds to end,
  // so each comparison finds a single rumble.
  for (const auto& [seconds, preset] : {std::pair(0.2f, "ShortShake"), {0.3f, "HardLanding"}, {2.f, "HeavyDamage"}}) {
    rumbler.OnShakeStarted(seconds);
    rumbler.OnShakeStarted(seconds);  // it does already
    EXPECT_EQ(Core::Input->AppliedRumbles(), std::vector<std::string>{preset});
    RunSeconds(0.5f);
  }
}

TEST_F(CameraTest, ARectangleGoesWithItsObject) {
  auto& bounds = *engine::Scene::FindNamed("corner")->Get<CameraNumericBoundaries>();
  bounds.SavePosition();
  bounds.Host().SetPosition(bounds.Position() + glm::vec3(5, -2, 0));
  bounds.CenterKeepSize();
  EXPECT_EQ(bounds.RightBoundary, 118);
  EXPECT_EQ(bounds.TopBoundary, 8);
  bounds.Host().SetPosition({100, 20, 0});
  // Half of 20 by 11.25 goes to each side of the object: 100 - 10 = 90 and 20 - 5.625 = 14.375.
  bounds.CenterHere();
  EXPECT_EQ(glm::vec4(bounds.LeftBoundary, bounds.BottomBoundary, bounds.RightBoundary, bounds.TopBoundary),
            glm::vec4(90, 14.375f, 110, 25.625f));
}

}  // namespace
