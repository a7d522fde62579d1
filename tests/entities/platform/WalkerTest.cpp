#include <gtest/gtest.h>
#include <cstdio>

#include "engine/physics/Collider.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"
#include "entities/platform/PlatformCharacterController.h"

using enum eControllerActions;
namespace {
constexpr int kFloor = 1, kOneWay = 3, kLadder = 4;
class WalkerTest : public testing::Test {
 protected:
  ~WalkerTest() override {
    engine::Scene::Active().Clear();
    engine::Frame::Run(0);
  }
  static engine::BoxCollider& Box(glm::vec2 at, glm::vec2 size, int layer = kFloor, float turn = 0) {
    engine::Object& object = engine::Object::Create("box");
    object.SetLayer(layer);
    object.SetPosition({at, 0});
    object.SetTurn(turn);
    auto& box = *object.Add<engine::BoxCollider>();
    box.SetSize(size);
    return box;
  }
  static PlatformCharacterController& Walker(glm::vec2 at) {
    engine::Object& object = engine::Object::Create("walker");
    object.SetPosition({at, 0});
    auto& collider = *object.Add<SmartPlatformCollider>();
    collider.LayerCollision = engine::LayerMask::Only(kFloor);
    collider.OneWayCollisionDown = engine::LayerMask::Only(kOneWay);
    collider.SetCenter({0, 0.9f});
    collider.SetSize({0.6f, 1.6f});
    auto& controller = *object.Add<PlatformCharacterController>();
    controller.ClimbingLayers = engine::LayerMask::Only(kLadder);
    controller.MaxWalkingSpeed = 5;
    controller.WalkingAcc = 60; controller.WalkingDrag=10; controller.AirborneAcc=40;
    controller.PlatformCharacterPhysics.GravityScale = 3;
    controller.JumpingSpeed = 9; controller.JumpingAcc = 15; controller.JumpingAccTime=0.2f;
    return controller;
  }
  static void Trace(PlatformCharacterController& c, int frames, const char* what) {
    std::printf("%s\n", what);
    for (int i = 0; i < frames; ++i) {
      engine::Frame::Run();
      static float before = 0, was = 0; const float dy = c.Position().y - was; was = c.Position().y;
      const bool odd = std::abs(dy - before) > 0.005f || !c.IsGrounded; before = dy;
      if (odd) std::printf("%3d x %.5f y %.6f v %.3f %.3f g%d slope %.2f dist %.5f climb %d\n", i, c.Position().x, c.Position().y,
                  c.PlatformCharacterPhysics.Velocity.x, c.PlatformCharacterPhysics.Velocity.y, c.IsGrounded, c.SlopeAngle,
                  c.GroundDist, c.IsClimbing);
    }
  }
};
}  // namespace

TEST_F(WalkerTest, Traces) {
  Box({0, -1}, {40, 2});
  // a hill: 30 degrees up, flat, down
  Box({8, 0}, {6, 6}, kFloor, 30);
  auto& hill = *engine::Object::Create("hill").Add<engine::PolygonCollider>();
  hill.Host().SetLayer(kFloor);
  hill.SetPoints({{-4, 0}, {-8, 2.3f}, {-10, 2.3f}, {-14, 0}});
  auto& c = Walker({0, 0.5f});
  for (int i = 0; i < 30; ++i) engine::Frame::Run();
  c.SetActionState(Left, true);
  Trace(c, 330, "left");
}
