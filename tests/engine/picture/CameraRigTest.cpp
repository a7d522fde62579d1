/*
 * Checks how the camera rig finds its place each frame: from its targets, its smoothness and its
 * limits, and from parts such as walls and rails added to the same object. Tests set up targets or
 * limits, run frames and read the camera's position. Shakes are read from the camera's shakeOffset
 * instead, as they leave the position alone. Time::scale is shared by the whole program, so a test
 * that stops it has to set it back to 1.
 */
#include <gtest/gtest.h>

#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/CameraRig.h"
#include "engine/picture/RigParts.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"

using namespace engine;

// The camera shows 20 by 11.25 units.
class CameraRigTest : public testing::Test {
 protected:
  void SetUp() override {
    camera = Object::Create("camera").Add<Camera>();
    // The size is half of the height shown: 5.625 stands for 11.25 units.
    camera->size = 5.625f;
    rig = camera->Host().Add<CameraRig>();
    // Without smoothness the camera reaches its goal within one frame, which lets tests compare
    // places exactly. Tests about lag set their own.
    rig->smoothness = {0, 0};
    player = &Object::Create("player");
  }
  void TearDown() override {
    Scene::Active().Clear();
    Frame::Run();
  }
  static void RunSeconds(float seconds) {
    // Counts 60 frames to a second. Rounding matters because a product just below a whole number
    // would otherwise lose a frame.
    for (int i = 0, frames = int(std::round(seconds * 60)); i < frames; ++i) Frame::Run();
  }
  template <class T>
  T& AddPart() {
    T& part = *camera->Host().Add<T>();
    rig->SetEnabled(false);
    rig->SetEnabled(true);  // it looks for its parts
    return part;
  }
  glm::vec2 Place() const { return camera->Position(); }

  Camera* camera = nullptr;
  CameraRig* rig = nullptr;
  Object* player = nullptr;
};

TEST_F(CameraRigTest, LooksAtTheWeighedMeanOfItsTargets) {
  Object& door = Object::Create("door");
  player->SetPosition({0, 2, 0});
  door.SetPosition({12, 10, 0});
  rig->AddTarget(*player, {2, 1}, {0, 1});
  rig->AddTarget(door, {1, 0});
  rig->offset = {1, 0};
  Frame::Run();
  // Each axis has its own weights. In x the player weighs 2 and the door 1: (2 * 0 + 1 * 12) / 3 =
  // 4, and the rig's offset makes it 5. In y the door weighs nothing, so the player's 2 and its
  // own offset of 1 give 3.
  EXPECT_EQ(Place(), glm::vec2(5, 3));

  rig->Influence({0.5f, 0});  // for one frame
  Frame::Run();
  EXPECT_EQ(Place(), glm::vec2(5.5f, 3));
  Frame::Run();
  EXPECT_EQ(Place(), glm::vec2(5, 3));

  rig->RemoveTarget(door, 1);  // its influence fades
  RunSeconds(0.5f);
  // Halfway through the fade the door weighs 0.5 against the player's 2, so x is 2.4 + 1. After
  // 1.1 seconds the door is gone from the targets, too.
  EXPECT_NEAR(Place().x, 12 * 0.5 / 2.5 + 1, 0.1);
  RunSeconds(0.6f);
  EXPECT_EQ(Place(), glm::vec2(1, 3));
  EXPECT_EQ(rig->Targets().size(), 1u);
}

TEST_F(CameraRigTest, SmoothnessLagsAndAnAxisCanStayBehind) {
  rig->AddTarget(*player);
  rig->smoothness = {0.1f, 0.1f};
  rig->followY = false;
  player->SetPosition({10, 10, 0});
  RunSeconds(0.1f);
  EXPECT_GT(Place().x, 2);
  EXPECT_LT(Place().x, 9);
  RunSeconds(1);
  EXPECT_NEAR(Place().x, 10, 0.01);
  EXPECT_EQ(Place().y, 0);
}

TEST_F(CameraRigTest, StaysInsideItsLimits) {
  rig->AddTarget(*player);
  rig->limits.use = rig->limits.useLeft = rig->limits.useBottom = true;
  rig->limits.left = -12, rig->limits.bottom = -100;
  player->SetPosition({-50, 0, 0});
  Frame::Run();
  // The limit holds the edge of the picture, not its middle: 10 units of half width put the camera
  // at -12 + 10 = -2. The lower limit is far away and changes nothing.
  EXPECT_EQ(Place(), glm::vec2(-2, 0));
  EXPECT_TRUE(rig->AtLeft());
  EXPECT_FALSE(rig->AtBottom());

  rig->limits.useRight = true, rig->limits.right = 0;  // less room than the screen shows
  Frame::Run();
  // Between -12 and 0 there are 12 units for a picture of 20, so neither limit can be kept and the
  // camera takes the middle.
  EXPECT_EQ(Place().x, -6);

  // This switch rules over the single sides: useLeft and useRight are still set, yet the camera
  // follows to -50.
  rig->limits.use = false;
  Frame::Run();
  EXPECT_EQ(Place().x, -50);
  EXPECT_FALSE(rig->AtLeft());
}

TEST_F(CameraRigTest, GlidesBackFromBeyondAnElasticLimitAndOnWhenItIsMovedAway) {
  rig->AddTarget(*player);
  Frame::Run();
  rig->limits.use = rig->limits.useRight = rig->limits.elastic = true;
  // The right edge is at 10 and may go to 5, so the camera has to come to -5. An elastic limit
  // takes it there over some seconds, not in one jump.
  rig->limits.right = 5;  // the camera stands 5 units beyond
  Frame::Run();
  EXPECT_NEAR(Place().x, 0, 0.1);
  RunSeconds(0.5f);
  EXPECT_LT(Place().x, -1);
  EXPECT_GT(Place().x, -4.9);
  RunSeconds(2.5f);
  EXPECT_NEAR(Place().x, -5, 0.01);

  rig->limits.right = 20;
  // With the limit at 20 the camera may go back to its target at 0. No tenth of a second may cover
  // 0.8 units or more, which a jump of 5 would.
  for (float seconds = 0, before = Place().x; seconds < 3; seconds += 0.1f, before = Place().x) {
    RunSeconds(0.1f);
    EXPECT_LT(Place().x - before, 0.8f);
  }
  EXPECT_NEAR(Place().x, 0, 0.01);
}

TEST_F(CameraRigTest, ShakesForItsTimeInItsDirection) {
  struct Listener : Component {
    float heard = 0;
    void Hear(float seconds) { heard = seconds; }
  } listener;
  rig->OnShakeStarted.Add(&listener, &Listener::Hear);
  RigShake shake;
  shake.seconds = 0.5f, shake.strength = {0, -0.2f}, shake.vibrato = 5, shake.randomness = 0, shake.smoothness = 0;
  rig->Shake(shake);
  EXPECT_EQ(listener.heard, 0.5f);
  Frame::Run();
  EXPECT_EQ(camera->shakeOffset, glm::vec2(0, -0.2f));
  EXPECT_EQ(Place(), glm::vec2(0));  // its object stays
  RunSeconds(0.1f);
  EXPECT_GT(camera->shakeOffset.y, 0.1f);  // and back, weaker
  EXPECT_LT(camera->shakeOffset.y, 0.2f);
  RunSeconds(1);
  EXPECT_EQ(camera->shakeOffset, glm::vec2(0));

  rig->StopShaking();  // or the next one would be narrower, so soon after the first
  // With the scale at 0 only a shake in real time goes on. The checks below are EXPECT, which go
  // on after a failure, so the scale is set back in any case.
  Time::scale = 0;
  shake.realTime = true;
  rig->Shake(shake);
  Frame::Run();
  EXPECT_EQ(camera->shakeOffset, glm::vec2(0, -0.2f));
  RunSeconds(0.6f);
  EXPECT_EQ(camera->shakeOffset, glm::vec2(0));
  Time::scale = 1;
}

TEST_F(CameraRigTest, NoShakeIsSoWideThatItFlashesAndTheWidestFadeToo) {
  // The strength asked for is 4, but the first swing is held to 0.3 for half a second of shaking
  // and to 0.05 for two. Three shakes at once do not add up to more.
  const std::pair<float, float> farthest[] = {{0.5f, 0.3f}, {2, 0.05f}};  // by seconds
  for (const auto& [seconds, way] : farthest) {
    for (int i = 0; i < 3; ++i) rig->Shake({.seconds = seconds, .strength = {0, 4}, .randomness = 0, .smoothness = 0});
    Frame::Run();
    EXPECT_NEAR(camera->shakeOffset.y, way, 1e-4f);
    rig->StopShaking();

    for (const float passed : {0.55f, 0.75f}) {
      rig->Shake({.seconds = seconds, .strength = {0, 4}, .randomness = 0, .smoothness = 0});
      RunSeconds(passed * seconds);
      // The width falls evenly to 0 over the shake's time: after 0.55 of it, 0.45 * 0.3 = 0.135 is
      // left of the shorter one. The sign is dropped, as the swing may be on either side.
      EXPECT_NEAR(std::abs(camera->shakeOffset.y), (1 - passed) * way, 0.1f * way);
      rig->StopShaking();
    }
  }
}

TEST_F(CameraRigTest, ManyShortShakesInARowBecomeAsNarrowAsALongOne) {
  const auto firstSwing = [&] {
    rig->Shake({.seconds = 0.25f, .strength = {0, 4}, .randomness = 0, .smoothness = 0});
    Frame::Run();
    return camera->shakeOffset.y;
  };
  EXPECT_NEAR(firstSwing(), 0.3f, 1e-4f);
  // Each blow lasts 0.25 seconds and the next comes after 0.2, so the shaking never rests. The
  // blows are not stopped in between, since StopShaking would let the next one be wide again.
  for (int blow = 0; blow < 5; ++blow) RunSeconds(0.2f), firstSwing();
  RunSeconds(0.2f);
  EXPECT_NEAR(firstSwing(), 0.05f, 0.01f);
  RunSeconds(1.5f);
  EXPECT_NEAR(firstSwing(), 0.3f, 1e-4f);
  // A rest of 1.5 seconds gave the full width back; 0.8 seconds is too short for that.
  RunSeconds(0.8f);
  EXPECT_LT(firstSwing(), 0.2f) << "shakes with a rest between them flicker, too";
}

TEST_F(CameraRigTest, AShakenPictureStandsStillInAPause) {
  rig->Shake({.seconds = 0.5f, .strength = {0, 4}, .randomness = 0, .smoothness = 0});
  Frame::Run();
  const glm::vec2 before = camera->shakeOffset;
  Time::scale = 0;
  RunSeconds(1);
  EXPECT_LT(glm::distance(camera->shakeOffset, before), 1 / 32.f);  // a pixel
  Time::scale = 1;
}

TEST_F(CameraRigTest, SlidesAlongWallsAndGetsOutOfThem) {
  RigWalls& walls = AddPart<RigWalls>();
  walls.layers = LayerMask::All();
  Object& wall = Object::Create("wall");  // from 15 to 17, and up to 20
  wall.SetPosition({16, 0, 0});
  wall.Add<BoxCollider>()->SetSize({2, 40});
  rig->AddTarget(*player);
  struct Case {
    glm::vec2 player, camera;
    bool hitTopRight;
  };
  // The order matters, as each case starts where the last one left the camera. With 10 units of
  // half width the wall's side at 15 stops it at x = 5 while y still follows. Above the wall it
  // crosses freely to x = 16, and from there the way down ends on the top, at 20 + 5.625.
  const Case cases[] = {{{4, 0}, {4, 0}, false},        {{90, 3}, {5, 3}, true},   {{9, 18}, {5, 18}, true},
                        {{9, 19}, {5, 19}, false},      {{5, 30}, {5, 30}, false}, {{16, 30}, {16, 30}, false},
                        {{16, 0}, {16, 25.625f}, false}};
  for (const Case& one : cases) {
    player->SetPosition({one.player, 0});
    Frame::Run();
    EXPECT_EQ(Place(), one.camera);
    EXPECT_EQ(walls.HitTopRight(), one.hitTopRight) << one.player.y;
    EXPECT_FALSE(walls.HitTopLeft());
  }
  // MoveTo works at once, without a frame. Getting out upwards would take 25.625 - 20.5 = 5.125
  // units, to the right 17 + 10 - 21 = 6, and the longer way is the one taken.
  rig->MoveTo({21, 20.5f});  // upwards would be shorter, but half of its height
  EXPECT_EQ(Place(), glm::vec2(27, 20.5f));
}

TEST_F(CameraRigTest, KeepsToItsRailsAndZoomsFromThePixelSize) {
  AddPart<RigRails>().points = {{0, 0}, {10, 0}, {10, 10}};
  rig->AddTarget(*player);
  // The place is the nearest one on the rails: straight below (5, 3), and for (14, 30) the last
  // point, as the rails do not go on beyond their end.
  for (const auto& [at, shown] : {std::pair<glm::vec2, glm::vec2>({5, 3}, {5, 0}), {{14, 30}, {10, 10}}}) {
    player->SetPosition({at, 0});
    Frame::Run();
    EXPECT_EQ(Place(), shown);
  }

  RigPixelPerfect& pixels = AddPart<RigPixelPerfect>();
  pixels.pixelsPerUnit = 16;
  pixels.Resize();
  // Without zoom the size is now 11.25 instead of the 5.625 from SetUp. Zoom(-1) leads to 0.7 of
  // it, 7.875, within the second, and Reset leads back.
  AddPart<RigPanAndZoom>().Zoom(-1);
  RunSeconds(1);
  EXPECT_FLOAT_EQ(camera->size, 11.25f * 0.7f);
  rig->Reset();
  RunSeconds(1);
  EXPECT_FLOAT_EQ(camera->size, 11.25f);
}
