/*
 * Walks, drops, jumps and climbs a character controller through small worlds of boxes, frame by
 * frame, and checks where it ends up. Box and Slope build the ground; Make gives a bare
 * controller, and Enter one with the player's speeds. A test then holds or releases wishes, runs
 * frames and reads the place, mostly relative to kHere. Ground is built before Enter, whose ten
 * frames would otherwise be a fall. Everything lives in one active scene, which has to be cleared
 * between worlds.
 */
#include <gtest/gtest.h>

#include "Allocations.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Time.h"
#include "entities/motion/CharacterMotionProfile.h"

using enum eControllerActions;

namespace {

constexpr int kFloor = 1, kOneWay = 3, kLadder = 4;
constexpr float kRest = 0.0002f;       // how exactly somebody stands
constexpr glm::vec3 kHere{700, 0, 0};  // levels lie far out in the world, where floats are coarse

// Somebody with the player's build in a small world of boxes.
class WalkerTest : public testing::Test {
 protected:
  // The scene outlives the fixture, so boxes left in it would stand in the next test's way.
  ~WalkerTest() override {
    engine::Scene::Active().Clear();
    engine::Frame::Run(0);
  }

  // Corners are relative to kHere. From {-50, -1} to {50, 0} makes a box of 100 by 1 around y =
  // -0.5, so the surface of the ground lies at y = 0.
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
    object.Add<engine::PolygonCollider>()->SetPoints({{0, 0}, {10, height}, {10, -1}, {0, -1}});
  }

  // With the numbers that a controller has when nobody gives it any.
  void Make(glm::vec2 at) {
    engine::Object& object = engine::Object::Create("walker");
    object.SetPosition(kHere + glm::vec3(at, 0));
    auto& collider = *object.Add<SmartPlatformCollider>();
    collider.LayerCollision = engine::LayerMask::Only(kFloor);
    collider.OneWayCollisionDown = engine::LayerMask::Only(kOneWay);
    collider.MovingPlatformCollisionDown = engine::LayerMask::Only(kFloor);
    // The rectangle spans y from 0.1 to 1.7; with a skin of 0.1 around it the feet rest at y = 0
    // and the body needs 1.8 of height. Sideways it reaches 0.25 + 0.1 = 0.35 from its middle.
    collider.SetCenter({0, 0.9f});
    collider.SetSize({0.5f, 1.6f});
    walker = object.Add<PlatformCharacterController>();
  }

  // The ten frames let it come to rest on ground beneath it; entered high up, it is already
  // falling when the test begins.
  PlatformCharacterController& Enter(glm::vec2 at) {
    Make(at);
    walker->SetClimbingLayers(engine::LayerMask::Only(kLadder));
    walker->SetMaxWalkingSpeed(6);
    walker->SetWalkingAcc(150);
    walker->SetAirborneAcc(150);
    walker->SetWalkingDrag(12);
    walker->PlatformCharacterPhysics().SetGravityScale(3);
    walker->SetJumpingSpeed(9.5f);
    walker->SetJumpingAcc(18);
    walker->SetJumpingAccTime(0.3f);
    Run(10);
    return *walker;
  }

  static void Run(int frames) {
    for (int i = 0; i < frames; ++i) engine::Frame::Run();
  }
  template <class F>
  static int FramesUntil(F holds) {
    // A condition that never holds ends the wait after 600 frames, without failing the test.
    int frames = 0;
    for (; frames < 600 && !holds(); ++frames) engine::Frame::Run();
    return frames;
  }
  void Hold(eControllerActions action, bool down = true) { walker->SetActionState(action, down); }
  glm::vec2 At() const { return walker->Position() - kHere; }
  // The previous place is reset as well, or the next frame could take the leap for a push and let
  // walls on the way stop it.
  void Put(glm::vec2 at) {
    walker->SmartPlatformCollider()->TeleportTo(kHere + glm::vec3(at, 0));
    walker->ResetPreviousPosition();
  }

  // The path of one jump, from take-off to landing.
  std::vector<float> JumpFor(int framesHeld) {
    // The first frame only takes the wish and isn't recorded, so the button is down for framesHeld
    // + 1 frames: JumpFor(1) runs two frames with it and lets go before the third. The limit of
    // 300 ends a jump that never lands. The last two frames let the release take effect, so that
    // the next call begins with a fresh press.
    std::vector<float> path;
    Hold(Jump);
    Run(1);
    do {
      if (int(path.size()) == framesHeld) Hold(Jump, false);
      Run(1);
      path.push_back(At().y);
    } while (!walker->IsGrounded() && path.size() < 300);
    Hold(Jump, false);
    Run(2);
    return path;
  }

  static float HighestOf(const std::vector<float>& path) { return *std::ranges::max_element(path); }

  engine::Ref<PlatformCharacterController> walker;
};

// Worked out apart from the code, for sixtieths of a second: a step is speed * t + acceleration * t * t / 2; then speed
// is gained, limited and dragged. It gains 12 on the ground and 8 in the air, against a drag of 8, up to 1.26; it jumps
// off at 2, and is pushed on by 5 against a gravity of 9.8. Frame 1 only takes the wishes.
TEST_F(WalkerTest, MovesByItsNumbersFrameByFrame) {
  struct Place {
    int frame;
    float x, y;
  };
  // With t = 1 / 60, t * t / 2 is 1 / 7200. Walking, frame 2 moves 12 / 7200 = 0.00167; the speed
  // is then 0.2, dragged to 0.2 * (1 - 8 / 60) = 0.1733, so frame 3 moves 0.1733 / 60 + 0.00167 =
  // 0.00456, to 0.00622. In a jump, frame 3 rises by 1.92 / 60 - 4.8 / 7200 = 0.03133 with the
  // button held, but by 1.92 / 60 - 9.8 / 7200 = 0.03064 after a tap.
  struct {
    const char* name;
    std::array<eControllerActions, 2> wishes;
    int framesHeld;
    float height, terminalSpeed, stick;
    std::vector<Place> path;
  } const cases[] = {
      {"walking off and coming to rest",
       {Right, None},
       20,
       0,
       0,
       1,
       {{1, 0, 0},
        {2, 0.00167f, 0},
        {3, 0.00622f, 0},
        {4, 0.01328f, 0},
        {5, 0.02251f, 0},
        {10, 0.09233f, 0},
        {15, 0.18599f, 0},
        {21, 0.30519f, 0},
        {22, 0.32339f, 0},
        {23, 0.33916f, 0},
        {30, 0.40404f, 0},
        {90, 0.44168f, 0}}},
      {"half the stick",
       {Right, None},
       20,
       0,
       0,
       0.5f,
       {{2, 0.00083f, 0}, {3, 0.00311f, 0}, {4, 0.00664f, 0}, {10, 0.04616f, 0}, {21, 0.15259f, 0}}},
      {"no stick", {Right, None}, 20, 0, 0, 0, {{2, 0, 0}, {21, 0, 0}}},
      {"a tap",
       {Jump, None},
       1,
       0,
       0,
       1,
       {{1, 0, 0},
        {2, 0, 0.03267f},
        {3, 0, 0.06331f},
        {4, 0, 0.09122f},
        {14, 0, 0.22067f},
        {26, 0, 0.01667f},
        {27, 0, 0},
        {28, 0, 0}}},
      {"the button let go half way",
       {Jump, None},
       15,
       0,
       0,
       1,
       {{2, 0, 0.03267f},
        {3, 0, 0.064f},
        {16, 0, 0.35f},
        {17, 0, 0.36197f},
        {18, 0, 0.37122f},
        {22, 0, 0.381f},
        {38, 0, 0},
        {41, 0, 0}}},
      {"a leap",
       {Jump, Right},
       28,
       0,
       0,
       1,
       {{2, 0.00111f, 0.03267f},
        {3, 0.00415f, 0.064f},
        {4, 0.00885f, 0.094f},
        {10, 0.06155f, 0.246f},
        {26, 0.28358f, 0.41667f},
        {29, 0.32919f, 0.41067f},
        {30, 0.34337f, 0.40531f},
        {45, 0.42478f, 0},
        {60, 0.4343f, 0}}},
      {"a fall",
       {None, None},
       0,
       5,
       0,
       1,
       {{1, 0, 4.99864f}, {2, 0, 4.99456f}, {3, 0, 4.98775f}, {30, 0, 3.775f}, {60, 0, 0.1f}, {61, 0, 0}, {62, 0, 0}}},
      {"a fall that gets no faster",
       {None, None},
       0,
       5,
       3,
       1,
       {{18, 0, 4.559f}, {19, 0, 4.50864f}, {20, 0, 4.45728f}, {21, 0, 4.40592f}, {60, 0, 2.40283f}}}};
  // Box and Make add kHere, so -700 cancels it and the world lies around 0. At 700 neighbouring
  // floats are 0.00006 apart, twice the tolerance allowed below.
  const float origin = -kHere.x;  // where floats are fine
  for (const auto& one : cases) {
    Box({origin - 10, -1}, {origin + 10, 0});
    Make({origin, one.height});
    walker->SetMaxWalkingSpeed(PlatformCharacterPhysics::SolveMaxSpeedWithAccAndDrag(12, 8));
    // In the last case, from frame 20 on, each frame drops 3 / 60 + 9.8 / 7200 = 0.05136: the
    // speed is limited, yet gravity still adds its share to the step.
    walker->PlatformCharacterPhysics().SetTerminalVelocity(one.terminalSpeed);
    walker->SetHorizontalSpeedScale(one.stick);
    // On the ground it settles first; a fall is counted from its first frame, so nothing may run
    // before.
    if (one.height == 0) Run(5);
    int frame = 0;
    for (const Place& place : one.path) {
      for (; frame < place.frame; ++frame) {
        for (const eControllerActions wish : one.wishes) Hold(wish, frame < one.framesHeld);
        Run(1);
      }
      EXPECT_NEAR(walker->Position().x, place.x, 0.00003f) << one.name << ", frame " << frame;
      EXPECT_NEAR(walker->Position().y, place.y, 0.00003f) << one.name << ", frame " << frame;
    }
    engine::Scene::Active().Clear();
    Run(1);
  }
}

TEST_F(WalkerTest, AProfileGivesItsSpeed) {
  Box({-50, -1}, {50, 0});
  Enter({0, 0});
  CharacterMotionProfile profile;
  profile.walkingAcc = 50;
  profile.walkingDrag = 10;
  profile.Init(*walker);
  // The balance lies below 50 / 10 = 5, because speed is gained and dragged in steps: both this 4
  // and the 1.26 for 12 and 8 above fit acc / drag - acc * 0.02.
  EXPECT_FLOAT_EQ(walker->MaxWalkingSpeed(), 4);
  // Init replaces Enter's jump as well, which would rise above 2.5: 0.417 is the top of the leap
  // above.
  EXPECT_NEAR(HighestOf(JumpFor(29)), 0.417f, 0.002f);
}

TEST_F(WalkerTest, APauseInMidAirChangesNothing) {
  Box({-50, -1}, {50, 0});
  Enter({0, 20});
  // Entered at 20, it has been falling for ten frames and has a speed to lose.
  const glm::vec3 place = walker->Position(), speed = walker->InstantVelocity();
  engine::Time::scale = 0;
  Run(5);
  engine::Time::scale = 1;
  EXPECT_EQ(walker->Position(), place);
  EXPECT_EQ(walker->InstantVelocity(), speed);
  Run(120);
  EXPECT_NEAR(At().y, 0, kRest);
}

TEST_F(WalkerTest, TheSameJumpEveryTime) {
  Box({-50, -1}, {50, 0});
  Enter({0, 0});
  const std::vector<float> first = JumpFor(30);
  const float highest = HighestOf(first);
  EXPECT_NEAR(highest, walker->PlatformCharacterPhysics().SolveMaxJumpHeight(9.5f, 18, 0.3f), 0.1f);
  for (const float x : {-20.3f, 7.77f, 31.f}) {
    Put({x, 0});
    Run(5);
    const std::vector<float> next = JumpFor(30);
    ASSERT_EQ(next.size(), first.size());
    for (size_t i = 0; i < next.size(); ++i) ASSERT_NEAR(next[i], first[i], kRest) << "frame " << i;
  }
  EXPECT_LT(HighestOf(JumpFor(1)), highest * 0.6f);  // a tap
  EXPECT_NEAR(At().y, 0, kRest);
}

TEST_F(WalkerTest, HoldingTheButtonJumpsAgainOnlyFromTheGround) {
  Box({-50, -1}, {50, 0});
  Enter({0, 0});
  const std::vector<float> once = JumpFor(30);
  Hold(Jump);
  float highest = 0;
  // Runs ten frames beyond one jump, with the button down throughout. The same top shows that
  // nothing was added in the air, and the upward speed at the end that it took off again after
  // landing.
  for (size_t i = 0; i < once.size() + 10; ++i) {
    Run(1);
    highest = std::max(highest, At().y);
  }
  EXPECT_NEAR(highest, HighestOf(once), kRest);
  EXPECT_GT(walker->PlatformCharacterPhysics().VSpeed(), 0);
}

TEST_F(WalkerTest, RunsAtFullSpeedAtOnceAndStopsShort) {
  Box({-50, -1}, {50, 0});
  Enter({0, 0});
  Hold(Right);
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
    walker->PlatformCharacterPhysics().SetVelocity({});
    Run(5);
    Hold(Right);
    FramesUntil([&] { return !walker->IsGrounded(); });
    // The wait above ends on the first frame in the air, so one.frames - 1 more make up the
    // number. Of the two frames after the press, one takes the wish and the other takes off.
    Run(one.frames - 1);
    Hold(Jump);
    Run(2);
    EXPECT_EQ(walker->PlatformCharacterPhysics().VSpeed() > 0, one.jumps) << one.frames;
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
      EXPECT_LT(At().x, 0.5f);
      EXPECT_LT(At().y, 0.6f);
    } else {
      // In steps of the same size, with its feet on the ground, and without a pause.
      const glm::vec2 up = At();
      EXPECT_GT(up.x, 3);
      for (int i = 0; i < 10; ++i) {
        const glm::vec2 before = At();
        Run(1);
        ASSERT_TRUE(walker->IsGrounded());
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
        ASSERT_TRUE(walker->IsGrounded()) << "on the way down, frame " << i;
        // Downhill it has to be kept on the ground: going 0.1 sideways each frame, it would
        // otherwise leave the surface and fall after it.
        ASSERT_NEAR(before - At().x, 6 / 60.f, kRest) << "on the way down, frame " << i;
      }
      Hold(Left, false);
    }
    engine::Scene::Active().Clear();
    Run(1);
  }
}

TEST_F(WalkerTest, WallsStopItAndLetItGo) {
  Box({-50, -1}, {50, 0});
  Box({5, 0}, {6, 10});
  Enter({0, 0});
  const std::vector<float> free = JumpFor(30);
  Hold(Right);
  Run(120);
  const glm::vec2 stopped = At();
  EXPECT_NEAR(stopped.x, 5 - 0.25f - 0.1f, kRest);  // half its rectangle, and the skin
  for (int i = 0; i < 30; ++i) {
    Run(1);
    ASSERT_NEAR(At().x, stopped.x, kRest);
    ASSERT_NEAR(At().y, 0, kRest);
  }
  // Still pressed against the wall, it must rise and fall as in the open; the wall neither brakes
  // nor holds it.
  const std::vector<float> along = JumpFor(30);
  ASSERT_EQ(along.size(), free.size());
  for (size_t i = 0; i < along.size(); ++i) ASSERT_NEAR(along[i], free[i], kRest) << "frame " << i;
  Hold(Right, false);
  Hold(Left);
  Run(10);
  EXPECT_LT(At().x, stopped.x - 0.5f);
}

TEST_F(WalkerTest, NothingIsPassedHoweverFast) {
  Box({-50, -1}, {50, 0});
  Box({3, 0}, {3.1f, 10});
  Enter({0, 0});
  // At 500 / 60 it would go over 8 in a frame, past a wall 0.1 thick at x = 3. Further down, 900 /
  // 60 = 15 a frame leads from 40 over 25 and 10 to -5, below the floor. Looking only at where a
  // step ends would miss both.
  walker->SetMaxWalkingSpeed(500);
  walker->PlatformCharacterPhysics().SetHSpeed(500);
  Run(5);
  EXPECT_LT(At().x, 3);
  Put({0, 40});
  walker->PlatformCharacterPhysics().SetVelocity({0, -900, 0});
  Run(10);
  EXPECT_NEAR(At().y, 0, kRest);
}

// Blows, bodies and platforms push it, too; from any distance, by any way.
TEST_F(WalkerTest, WhateverPushesItItStaysOutOfWalls) {
  Box({-50, -1}, {50, 0});
  Box({3, 0}, {9, 10});
  const float stopped = 3 - 0.25f - 0.1f;
  Enter({stopped, 0});
  // Many of these lie around the skin of 0.1, where the rectangle just reaches the wall and
  // rounding matters most; 0.35 brings its middle to the wall's face, and 2 puts it wholly inside.
  // Each is given three times, so that small gains would add up.
  for (const float push : {0.001f, 0.05f, 0.0999f, 0.099995f, 0.1f, 0.100001f, 0.12f, 0.144f, 0.35f, 2.f}) {
    for (int i = 0; i < 3; ++i) {
      walker->SetPosition(walker->Position() + glm::vec3(push, 0, 0));
      Run(1);
    }
    EXPECT_NEAR(At().x, stopped, kRest) << push;
  }
}

TEST_F(WalkerTest, AOneWayFloorIsSolidFromAboveAlone) {
  Box({-50, -1}, {50, 0});
  Box({-2, 1.75f}, {2, 2}, kOneWay);
  Enter({0, 0});
  const std::vector<float> path = JumpFor(30);
  EXPECT_GT(HighestOf(path), 2.5f);  // not held up on its way
  EXPECT_NEAR(At().y, 2, kRest);
  Run(30);
  EXPECT_NEAR(At().y, 2, kRest);

  // Three frames of the wish are enough: after the release it has to fall on through rather than
  // be caught halfway.
  Hold(PlatformDropDown);
  Run(3);
  Hold(PlatformDropDown, false);
  FramesUntil([&] { return At().y < 0.01f; });
  EXPECT_NEAR(At().y, 0, 0.01f);
  JumpFor(30);
  EXPECT_NEAR(At().y, 2, kRest);  // it holds again
}

TEST_F(WalkerTest, RidesOnWhatMoves) {
  engine::BoxCollider& lift = Box({-2, -1}, {2, 0});
  Enter({0.5f, 0});
  for (int i = 0; i < 240; ++i) {
    // The lift moves by up to 3 / 30 = 0.1 sideways and 2 * 1.3 / 30 = 0.087 up or down in a
    // frame. Its top lies 0.5 above its middle, hence the 0.5 in height below; the 0.5 in x is
    // where the walker entered.
    const float time = float(i) / 30;
    lift.Host().SetPosition(kHere + glm::vec3(3 * std::sin(time), -0.5f + 2 * std::sin(time * 1.3f), 0));
    Run(1);
    ASSERT_TRUE(walker->IsGrounded()) << "frame " << i;
    ASSERT_NEAR(walker->Position().x - lift.Host().Position().x, 0.5f, 0.001f) << "frame " << i;
    ASSERT_NEAR(At().y - lift.Host().Position().y, 0.5f, 0.001f) << "frame " << i;
  }
}

TEST_F(WalkerTest, SqueezedItStaysWhereItWas) {
  Box({-50, -1}, {50, 0});
  Enter({0, 0});
  // The ceiling leaves 1.75 for somebody who needs 1.8. The missing 0.05 is as far as it may be
  // shifted.
  Box({-50, 1.75f}, {50, 3});
  bool stuck = false;
  walker->SmartPlatformCollider()->OnCollision.Add(walker.Get(),
                                                   [&](glm::vec2, bool, bool vertically) { stuck = vertically; });
  Run(1);
  EXPECT_TRUE(stuck);
  EXPECT_NEAR(At().y, 0, 0.051f);
}

// Hears who stands on what lies below it, and whose rays reach a trigger there.
class Listener : public engine::Component {
  COMPONENT(Listener, engine::Component)
  int collisions = 0, triggers = 0;
  SmartCollision2D last;
  void OnSmartCollisionStay2D(const SmartCollision2D& collision) { ++collisions, last = collision; }
  void OnSmartTriggerStay2D(const SmartContactPoint& contact) { triggers += bool(contact.otherCollider); }
};
DESCRIBE(Listener, CALLS(OnSmartCollisionStay2D, OnSmartTriggerStay2D))

TEST_F(WalkerTest, WhatItTouchesHearsOfIt) {
  // The listener sits on the parent of both boxes and hears what happens to its children.
  const Listener& listener = *engine::Object::Create("room").Add<Listener>();
  Box({-50, -1}, {50, 0}).Host().SetParent(&listener.Host());
  engine::BoxCollider& curtain = Box({2, 0}, {2.2f, 3});
  curtain.SetTrigger(true);
  curtain.Host().SetParent(&listener.Host());
  Enter({0, 0});
  const int before = listener.collisions;
  // Begun after Enter, so that the first frames may allocate; standing still must not.
  const Allocations allocations;
  Run(10);
  EXPECT_EQ(allocations.Count(), 0);
  EXPECT_EQ(listener.collisions, before + 10);
  EXPECT_EQ(listener.last.gameObject.Get(), &walker->Host());
  EXPECT_EQ(listener.last.contacts[0].normal, glm::vec2(0, 1));
  EXPECT_GT(listener.last.impulse.y, 0);
  EXPECT_EQ(listener.triggers, 0);
  Hold(Right);
  Run(40);
  EXPECT_GT(listener.triggers, 0);
  EXPECT_GT(At().x, 3.5f);  // a trigger holds nobody
}

TEST_F(WalkerTest, IsDrawnOnWholePixelsWhereItWasSolved) {
  struct {
    bool snaps;
    float pixels, pushedLater, shown;
  } const cases[] = {{true, 3.2f, 0, 3}, {true, 2.5f, 0, 2}, {true, 3.5f, 0, 4}, {false, 2.5f, 9, 2.5f}};
  Box({-50, -1}, {50, 0});
  auto& camera = *engine::Object::Create("camera").Add<engine::Camera>();
  SmartPlatformCollider& collider = *Enter({0, 0}).SmartPlatformCollider();
  collider.m_pixelToUnits = 32;
  // Halves go to the even pixel: 2.5 to 2, but 3.5 to 4. In the last case it is pushed by 9 pixels
  // after its frame and yet drawn at 2.5, where the frame left it.
  for (const auto& one : cases) {
    collider.m_pixelSnapEnabled = one.snaps;
    Put({one.pixels / 32, 0});
    Run(1);
    walker->SetPosition(walker->Position() + glm::vec3(one.pushedLater / 32, 0, 0));
    const glm::vec3 real = walker->Position();
    camera.BeforeDraw();
    // Compared exactly, since a float can hold whole and half pixels of 1 / 32 even at 700. After
    // drawing, the place it was pushed to must be back.
    EXPECT_EQ(At().x * 32, one.shown);
    camera.AfterDraw();
    EXPECT_EQ(walker->Position(), real);
  }
}

TEST_F(WalkerTest, ClimbsALadderAndJumpsOff) {
  Box({-50, -1}, {50, 0});
  Box({-0.4f, 0}, {0.4f, 8}, kLadder).SetTrigger(true);
  Enter({0.2f, 0});
  walker->SetClimbingSpeed(2);
  Hold(Up);
  Run(20);
  ASSERT_TRUE(walker->IsClimbing());
  EXPECT_NEAR(At().x, 0, 0.01f);  // drawn to the middle
  const float before = At().y;
  Run(30);
  EXPECT_NEAR(At().y - before, 1, 0.05f);
  Hold(Up, false);
  Run(30);
  EXPECT_TRUE(walker->IsClimbing());
  EXPECT_NEAR(At().y - before, 1, 0.1f);

  walker->ResetLadderJumpTimeThreshold();
  Hold(Jump);
  // Up stays wished while it jumps, and even so the ladder must not catch it again.
  Hold(Up);
  Run(10);
  EXPECT_FALSE(walker->IsClimbing());
  EXPECT_GT(walker->PlatformCharacterPhysics().VSpeed(), 0);
}

}  // namespace
