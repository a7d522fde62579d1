/*
 * Drives a character with the player's build through small worlds of boxes, frame by frame, and
 * compares where it ends up with exact numbers. Enter builds the character and stores the
 * reference that Hold, At, Put and JumpFor go through, so it has to be called before them. Input
 * arrives as controller actions rather than keys. Results are read from the position relative to
 * kHere and from the controller's flags and velocity. The scene is shared between tests and
 * emptied after each one.
 */
#include <gtest/gtest.h>

#include "engine/physics/Collider.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"
#include "entities/platform/PlatformCharacterController.h"

using enum eControllerActions;

namespace {

constexpr int kFloor = 1, kOneWay = 3, kLadder = 4;
// Near x = 700 neighbouring floats are about 0.00006 apart, so this leaves room for some three
// steps of rounding.
constexpr float kRest = 0.0002f;       // how exactly somebody stands
constexpr glm::vec3 kHere{700, 0, 0};  // levels lie far out in the world, where floats are coarse

// Somebody with the player's build in a small world of boxes.
class WalkerTest : public testing::Test {
 protected:
  ~WalkerTest() override {
    engine::Scene::Active().Clear();
    engine::Frame::Run(0);
  }

  // Takes two corners relative to kHere, while the engine wants centre and size. Box({-50, -1},
  // {50, 0}) becomes a box of 100 by 1 around (0, -0.5), with its top at y = 0.
  static engine::BoxCollider& Box(glm::vec2 low, glm::vec2 high, int layer = kFloor) {
    engine::Object& object = engine::Object::Create("box");
    object.SetLayer(layer);
    object.SetPosition(kHere + glm::vec3((low + high) / 2.f, 0));
    auto& box = *object.Add<engine::BoxCollider>();
    box.SetSize(high - low);
    return box;
  }

  // Ground that rises from x = 0 on, to the right.
  static void Slope(float degrees) {
    const float height = 10 * std::tan(glm::radians(degrees));
    engine::Object& object = engine::Object::Create("slope");
    object.SetLayer(kFloor);
    object.SetPosition(kHere);
    // The body reaches down to y = -1, like the floor boxes, so a floor that ends at x = 0 meets
    // the slope without a gap or a step.
    object.Add<engine::PolygonCollider>()->SetPoints({{0, 0}, {10, height}, {10, -1}, {0, -1}});
  }

  // May be called again after the scene has been cleared; the reference then points to the new
  // walker.
  PlatformCharacterController& Enter(glm::vec2 at) {
    engine::Object& object = engine::Object::Create("walker");
    object.SetPosition(kHere + glm::vec3(at, 0));
    auto& collider = *object.Add<SmartPlatformCollider>();
    collider.LayerCollision = engine::LayerMask::Only(kFloor);
    collider.OneWayCollisionDown = engine::LayerMask::Only(kOneWay);
    collider.MovingPlatformCollisionDown = engine::LayerMask::Only(kFloor);
    // With the size below, the rectangle spans 0.1 to 1.7 above the position. The gap of 0.1 under
    // it equals the skin in the wall test, so a walker standing on y = 0 has its position at 0.
    collider.SetCenter({0, 0.9f});
    collider.SetSize({0.5f, 1.6f});
    walker = object.Add<PlatformCharacterController>();
    walker->ClimbingLayers = engine::LayerMask::Only(kLadder);
    walker->ClimbingLadderWidthFactor = 3;
    walker->MaxWalkingSpeed = 6;
    walker->WalkingAcc = walker->AirborneAcc = 150;
    walker->WalkingDrag = 12;
    walker->PlatformCharacterPhysics.GravityScale = 3;
    walker->JumpingSpeed = 9.5f;
    walker->JumpingAcc = 18;
    walker->JumpingAccTime = 0.3f;
    // Some frames to settle, so that tests begin with somebody who stands.
    Run(10);
    return *walker;
  }

  static void Run(int frames) {
    for (int i = 0; i < frames; ++i) engine::Frame::Run();
  }
  template <class F>
  static int FramesUntil(F holds) {
    // The condition is checked before the first frame, so one that holds already costs none. After
    // 600 frames, ten seconds, it gives up without failing; callers have to check the state
    // themselves.
    int frames = 0;
    for (; frames < 600 && !holds(); ++frames) engine::Frame::Run();
    return frames;
  }
  void Hold(eControllerActions action, bool down = true) { walker->SetActionState(action, down); }
  glm::vec2 At() const { return walker->Position() - kHere; }
  // Velocity is a separate matter: callers that need a certain one set it after this call.
  void Put(glm::vec2 at) {
    walker->SmartPlatformCollider->TeleportTo(kHere + glm::vec3(at, 0));
    walker->ResetPreviousPosition();
  }

  // The path of one jump, from take-off to landing.
  std::vector<float> JumpFor(int framesHeld) {
    std::vector<float> path;
    Hold(Jump);
    Run(1);
    do {
      // The take-off frame isn't in the path, so JumpFor(1) keeps the button down for two frames:
      // that one and the first recorded.
      if (int(path.size()) == framesHeld) Hold(Jump, false);
      Run(1);
      path.push_back(At().y);
    } while (!walker->IsGrounded && path.size() < 300);
    // A jump that lands before framesHeld is reached still has the button down. The next jump
    // needs a fresh press, so it is let go here and two frames pass.
    Hold(Jump, false);
    Run(2);
    return path;
  }

  static float HighestOf(const std::vector<float>& path) { return *std::ranges::max_element(path); }

  engine::Ref<PlatformCharacterController> walker;
};

TEST_F(WalkerTest, TheSameJumpEveryTime) {
  Box({-50, -1}, {50, 0});
  Enter({0, 0});
  const std::vector<float> first = JumpFor(60);
  const float highest = HighestOf(first);
  // The arguments repeat the jump settings from Enter; change both together.
  EXPECT_NEAR(highest, walker->PlatformCharacterPhysics.SolveMaxJumpHeight(9.5f, 18, 0.3f), 0.1f);
  // The places fall differently on the grid of floats, yet the height in every frame must stay the
  // same.
  for (const float x : {-20.3f, 7.77f, 31.f}) {
    Put({x, 0});
    Run(5);
    const std::vector<float> next = JumpFor(60);
    // The lengths are compared first because the loop indexes both paths with the same i.
    ASSERT_EQ(next.size(), first.size());
    for (size_t i = 0; i < next.size(); ++i) ASSERT_NEAR(next[i], first[i], kRest) << "frame " << i;
  }
  EXPECT_LT(HighestOf(JumpFor(1)), highest * 0.6f);  // a tap
  EXPECT_NEAR(At().y, 0, kRest);
}

TEST_F(WalkerTest, HoldingTheButtonJumpsOnce) {
  Box({-50, -1}, {50, 0});
  Enter({0, 0});
  // It stays down to the end of the test, so the grounded frames after the landing show that a
  // held button starts no second jump.
  Hold(Jump);
  Run(2);
  EXPECT_FALSE(walker->IsGrounded);
  FramesUntil([&] { return walker->IsGrounded; });
  for (int i = 0; i < 30; ++i) {
    Run(1);
    ASSERT_TRUE(walker->IsGrounded);
  }
}

TEST_F(WalkerTest, RunsAtFullSpeedAtOnceAndStopsShort) {
  Box({-50, -1}, {50, 0});
  Enter({0, 0});
  Hold(Right);
  // An acceleration of 150 adds 2.5 per frame, so without drag the limit of 6 is reached in the
  // third frame.
  Run(4);
  for (int i = 0; i < 30; ++i) {
    const float before = At().x;
    Run(1);
    ASSERT_NEAR(At().x - before, 6 / 60.f, kRest);
    ASSERT_NEAR(At().y, 0, kRest);
  }
  Hold(Right, false);
  const float released = At().x;
  Run(30);
  const float stopped = At().x;
  EXPECT_LT(stopped - released, 0.7f);
  Run(60);
  EXPECT_NEAR(At().x, stopped, 0.01f);
  EXPECT_NEAR(At().y, 0, kRest);
}

TEST_F(WalkerTest, AMomentAfterAnEdgeItStillJumps) {
  struct {
    int frames;  // in the air before the button
    bool jumps;
  } const cases[] = {{1, true}, {4, true}, {8, false}};
  Box({-10, -1}, {0, 0});
  Enter({-1, 0});
  for (const auto& one : cases) {
    Put({-1, 0});
    // The case before ended in a fall off the edge, and its speed must not carry over.
    walker->PlatformCharacterPhysics.Velocity = {};
    Run(5);
    Hold(Right);
    FramesUntil([&] { return !walker->IsGrounded; });
    // FramesUntil has already run the first frame in the air, so for 4 frames only 3 are left to
    // run.
    Run(one.frames - 1);
    Hold(Jump);
    Run(2);
    // Without a jump it is falling by now, so the sign of the speed tells the two apart.
    EXPECT_EQ(walker->PlatformCharacterPhysics.Velocity.y > 0, one.jumps) << one.frames;
    Hold(Jump, false);
    Hold(Right, false);
  }
}

TEST_F(WalkerTest, FollowsSlopesUpAndDown) {
  struct {
    float degrees;
    bool climbs;
  } const cases[] = {{15, true}, {30, true}, {45, true}, {50, false}, {70, false}};
  for (const auto& one : cases) {
    SCOPED_TRACE(one.degrees);
    Box({-20, -1}, {0, 0});
    Slope(one.degrees);
    Enter({-3, 0});
    Hold(Right);
    Run(90);
    if (!one.climbs) {
      // A slope of 50 degrees is 0.6 high at x = 0.5, so both limits keep it at the very foot.
      EXPECT_LT(At().x, 0.5f);
      EXPECT_LT(At().y, 0.6f);
    } else {
      // In steps of the same size, with its feet on the ground, and without a pause.
      const glm::vec2 up = At();
      // On level ground 90 frames from x = -3 would lead to about 6. Past 3 it is well up the
      // slope, which goes on to 10.
      EXPECT_GT(up.x, 3);
      for (int i = 0; i < 10; ++i) {
        const glm::vec2 before = At();
        Run(1);
        ASSERT_TRUE(walker->IsGrounded);
        // Rise over run within one frame: 1 for 45 degrees, whatever the speed.
        ASSERT_NEAR((At() - before).y / (At() - before).x, std::tan(glm::radians(one.degrees)), 0.01f);
      }
      Hold(Right, false);
      Run(60);
      const glm::vec2 resting = At();
      Run(60);
      EXPECT_NEAR(At().x, resting.x, 0.001f);  // it doesn't slide
      EXPECT_NEAR(At().y, resting.y, 0.001f);
      Hold(Left);
      Run(4);
      for (int i = 0; i < 30; ++i) {
        const float before = At().x;
        Run(1);
        ASSERT_TRUE(walker->IsGrounded) << "on the way down, frame " << i;
        // The speed is measured along x, so going downhill must not change the 0.1 per frame.
        ASSERT_NEAR(before - At().x, 6 / 60.f, kRest) << "on the way down, frame " << i;
      }
      Hold(Left, false);
    }
    // The next case builds at the same place, so floor, slope and walker have to go first.
    engine::Scene::Active().Clear();
    Run(1);
  }
}

TEST_F(WalkerTest, WallsStopItAndLetItGo) {
  Box({-50, -1}, {50, 0});
  Box({5, 0}, {6, 10});
  Enter({0, 0});
  // Taken away from the wall, as the measure for the jump along it further down.
  const std::vector<float> free = JumpFor(60);
  Hold(Right);
  Run(120);
  const glm::vec2 stopped = At();
  EXPECT_NEAR(stopped.x, 5 - 0.25f - 0.1f, kRest);  // half its rectangle, and the skin
  for (int i = 0; i < 30; ++i) {
    Run(1);
    ASSERT_NEAR(At().x, stopped.x, kRest);
    ASSERT_NEAR(At().y, 0, kRest);
  }
  // Right is still held, so it presses against the wall all the way; that must neither slow the
  // rise nor hold up the fall.
  const std::vector<float> along = JumpFor(60);
  ASSERT_EQ(along.size(), free.size());
  for (size_t i = 0; i < along.size(); ++i) ASSERT_NEAR(along[i], free[i], kRest) << "frame " << i;
  Hold(Right, false);
  Hold(Left);
  Run(10);
  EXPECT_LT(At().x, stopped.x - 0.5f);
}

TEST_F(WalkerTest, NothingIsPassedHoweverFast) {
  Box({-50, -1}, {50, 0});
  // A speed of 500 is 8.3 units per frame, over eighty times the thickness of this wall. Looking
  // only at where a frame ends would miss it.
  Box({3, 0}, {3.1f, 10});
  Enter({0, 0});
  // Raised along with the speed, so that the usual limit of 6 doesn't apply.
  walker->MaxWalkingSpeed = 500;
  walker->PlatformCharacterPhysics.Velocity.x = 500;
  Run(5);
  EXPECT_LT(At().x, 3);
  Put({0, 40});
  walker->PlatformCharacterPhysics.Velocity = {0, -900, 0};
  Run(10);
  EXPECT_NEAR(At().y, 0, kRest);
}

// Blows, bodies and platforms push it, too; from any distance, by any way.
TEST_F(WalkerTest, WhateverPushesItItStaysOutOfWalls) {
  Box({-50, -1}, {50, 0});
  Box({3, 0}, {9, 10});
  const float stopped = 3 - 0.25f - 0.1f;
  Enter({stopped, 0});
  // Many of the pushes lie close to the skin of 0.1, where the rectangle just touches the wall.
  // 0.35 puts the position on the wall's face, and 2 puts the whole rectangle inside.
  for (const float push : {0.001f, 0.05f, 0.0999f, 0.099995f, 0.1f, 0.100001f, 0.12f, 0.144f, 0.35f, 2.f}) {
    // Three in a row, so that a small error left by one push would add up.
    for (int i = 0; i < 3; ++i) {
      walker->SetPosition(walker->Position() + glm::vec3(push, 0, 0));
      Run(1);
    }
    EXPECT_NEAR(At().x, stopped, kRest) << push;
  }
}

TEST_F(WalkerTest, AOneWayFloorIsSolidFromAboveAlone) {
  Box({-50, -1}, {50, 0});
  // Standing, the rectangle ends at 1.7, so there is just room below the underside at 1.75.
  Box({-2, 1.75f}, {2, 2}, kOneWay);
  Enter({0, 0});
  const std::vector<float> path = JumpFor(60);
  EXPECT_GT(HighestOf(path), 2.5f);  // not held up on its way
  EXPECT_NEAR(At().y, 2, kRest);
  Run(30);
  EXPECT_NEAR(At().y, 2, kRest);

  Hold(PlatformDropDown);
  Run(3);
  Hold(PlatformDropDown, false);
  FramesUntil([&] { return At().y < 0.01f; });
  EXPECT_NEAR(At().y, 0, 0.01f);
  // Starts from the ground again, so it has to pass the floor from below once more before landing
  // on it.
  JumpFor(60);
  EXPECT_NEAR(At().y, 2, kRest);  // it holds again
}

TEST_F(WalkerTest, RidesOnWhatMoves) {
  engine::BoxCollider& lift = Box({-2, -1}, {2, 0});
  Enter({0.5f, 0});
  for (int i = 0; i < 240; ++i) {
    // Twice as fast as the frames' own 1/60, which moves the lift sideways by up to 6 per second.
    const float time = float(i) / 30;
    // Set before the frame runs, so the walker has to catch up within that same frame. The -0.5 is
    // the centre of a box whose top is at 0, hence the 0.5 between the two heights below.
    lift.Host().SetPosition(kHere + glm::vec3(3 * std::sin(time), -0.5f + 2 * std::sin(time * 1.3f), 0));
    Run(1);
    ASSERT_TRUE(walker->IsGrounded) << "frame " << i;
    ASSERT_NEAR(walker->Position().x - lift.Host().Position().x, 0.5f, 0.001f) << "frame " << i;
    ASSERT_NEAR(At().y - lift.Host().Position().y, 0.5f, 0.001f) << "frame " << i;
  }
}

TEST_F(WalkerTest, ClimbsALadderAndJumpsOff) {
  Box({-50, -1}, {50, 0});
  // As a trigger it doesn't block the way; the walker knows it by its layer.
  Box({-0.5f, 0}, {0.5f, 8}, kLadder).SetTrigger(true);
  Enter({0.3f, 0});
  walker->ClimbingSpeed = 2;
  Hold(Up);
  Run(20);
  ASSERT_TRUE(walker->IsClimbing);
  EXPECT_NEAR(At().x, 0, 0.01f);  // drawn to the middle
  const float before = At().y;
  Run(30);
  // 30 frames at a climbing speed of 2 make 1 unit.
  EXPECT_NEAR(At().y - before, 1, 0.05f);
  Hold(Up, false);
  Run(30);
  EXPECT_TRUE(walker->IsClimbing);
  EXPECT_NEAR(At().y - before, 1, 0.1f);

  walker->ResetLadderJumpTimeThreshold();
  Hold(Jump);
  // Up is held as well, so the jump must win over climbing on.
  Hold(Up);
  Run(10);
  EXPECT_FALSE(walker->IsClimbing);
  EXPECT_GT(walker->PlatformCharacterPhysics.Velocity.y, 0);
}

}  // namespace
