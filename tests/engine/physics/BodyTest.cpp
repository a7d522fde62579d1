/*
 * Lets bodies fall, slide, turn and swing, and compares where they are after a number of physics
 * steps. A step is a fiftieth of a second, so 50 steps are one second and most expected values
 * follow from that. Falling() puts a dynamic body on a box, and a box without a body serves as
 * floor. Tests that end in steps without an expectation show that stepping gets through such
 * states.
 */
#include "engine/physics/Shapes.h"

namespace engine {

class BodyTest : public ShapesTest {
 protected:
  static Body& Falling(const char* name, glm::vec2 at, glm::vec2 size = {1, 1}) {
    auto& body = *Box(name, at, size).Host().Add<Body>();
    body.SetType(BodyType::Dynamic);
    return body;
  }
};

TEST_F(BodyTest, FallsRestsAndWakesWhenItsFloorMoves) {
  Collider& floor = Box("floor", {0, 0}, {10, 1});
  Body& crate = Falling("crate", {0, 5});
  Steps(25);
  EXPECT_LT(crate.Position().y, 4.5f);
  // 25 steps are half a second, so the speed has reached half of gravity.
  EXPECT_NEAR(crate.Velocity().y, Physics::gravity.y / 2, 0.1f);
  Steps(200);
  // Half the floor and half the crate, 0.5 each. At rest the velocity is exactly zero, not merely
  // small.
  EXPECT_NEAR(crate.Position().y, 1, 0.03f);
  EXPECT_EQ(crate.Velocity(), glm::vec2(0));

  for (int i = 0; i < 50; ++i) {  // a lift
    // The floor has no body and is moved by its position: 50 times 0.02 lifts it by 1, and the
    // crate goes with it.
    floor.SetPosition(floor.Position() + glm::vec3(0, 0.02f, 0));
    Step();
  }
  EXPECT_NEAR(crate.Position().y, 2, 0.05f);
  Steps(100);
  // The crate lies still by now and has to notice that its floor is gone. It lands at -3 + 1 = -2.
  floor.SetPosition({0, -3, 0});
  Steps(150);
  EXPECT_NEAR(crate.Position().y, -2, 0.03f);
  floor.SetEnabled(false);
  Steps(50);
  EXPECT_LT(crate.Position().y, -5);
}

TEST_F(BodyTest, BumpsIntoWhatItsLayerMeets) {
  Box("floor", {0, 0}, {10, 1}).Host().SetLayer(Layers::Find("Floor"));
  Trigger("water", {0, 1}, {10, 1});
  Body& crate = Falling("crate", {0, 2});
  crate.Host().SetLayer(Layers::Find("Wall"));
  Steps(50);
  // The layers Floor and Wall do not meet, so the crate falls through, and a trigger stops
  // nothing.
  EXPECT_LT(crate.Position().y, -1);
  crate.Host().SetLayer(0);
  crate.SetPosition({0, 2, 0});
  // Putting it back does not take away the speed it gained in falling.
  crate.SetVelocity({0, 0});
  Steps(100);
  EXPECT_NEAR(crate.Position().y, 1, 0.03f);
}

TEST_F(BodyTest, ObeysForcesAndItsMass) {
  Body &light = Falling("light", {0, 0}), &heavy = Falling("heavy", {9, 0});
  light.gravityScale = heavy.gravityScale = 0;
  heavy.mass = 4;
  // An impulse changes the velocity at once, before a step: 8 for mass 1, and 8 / 4 = 2 for the
  // heavy one.
  for (Body* body : {&light, &heavy}) body->AddImpulse({8, 0});
  EXPECT_EQ(light.Velocity().x, 8);
  Step();
  EXPECT_NEAR(heavy.Position().x, 9 + 2 * Time::kStep, 0.001f);
  heavy.SetVelocity({0, 0});
  heavy.AddForce({0, 100});
  Step();
  // Force over mass times the step: 100 / 4 * 0.02 = 0.5.
  EXPECT_NEAR(heavy.Velocity().y, 100 / 4.f * Time::kStep, 0.001f);
  // Pushed upwards half a unit right of its middle, it turns counterclockwise, which counts as
  // positive.
  light.AddForce({0, 10}, light.Position() + glm::vec3(0.5f, 0, 0));
  Step();
  EXPECT_GT(light.Spin(), 0);
  heavy.canTurn = false;
  heavy.AddTorque(100);
  Step();
  EXPECT_EQ(heavy.Spin(), 0);
}

TEST_F(BodyTest, SwitchesBetweenFallingAndBeingMoved) {
  Body& pilgrim = Falling("pilgrim", {0, 0});
  pilgrim.SetType(BodyType::Kinematic);
  Steps(10);
  EXPECT_EQ(pilgrim.Position(), glm::vec3(0));
  pilgrim.SetVelocity({5, 0});
  Steps(50);
  EXPECT_NEAR(pilgrim.Position().x, 5, 0.001f);
  // Its speed of 5 goes over into the fall unchanged, and gravity adds to y from now on.
  pilgrim.SetType(BodyType::Dynamic);
  Steps(10);
  EXPECT_LT(pilgrim.Position().y, 0);
  EXPECT_EQ(pilgrim.Velocity().x, 5);
  pilgrim.Host().SetActive(false);
  Steps(5);
  pilgrim.Host().SetActive(true);
  Step();
  pilgrim.Host().Remove(pilgrim);
  Steps(5);
}

TEST_F(BodyTest, SwingsOnAHinge) {
  Body& hook = *Object::Create("hook").Add<Body>();
  Body& lamp = Falling("lamp", {2, 0}, {0.5f, 0.5f});
  auto& hinge = *lamp.Host().Add<HingeJoint>();
  // The anchor is in the lamp's own space: 2 to the left of (2, 0) is where the hook is.
  hinge.anchor = {-2, 0};
  hinge.connectedBody = &hook;
  float lowest = 0, leftmost = 0;
  for (int i = 0; i < 150; ++i) {
    Step();
    EXPECT_NEAR(glm::length(glm::vec2(lamp.Position())), 2, 0.05f);
    lowest = std::min(lowest, lamp.Position().y);
    leftmost = std::min(leftmost, lamp.Position().x);
  }
  EXPECT_NEAR(lowest, -2, 0.05f);
  // Three seconds let it swing through the lowest point and up the other side, almost as high as
  // it began.
  EXPECT_LT(leftmost, -1.8f);

  hook.SetPosition({0, 3, 0});  // takes it along
  Steps(100);
  EXPECT_NEAR(glm::distance(lamp.Position(), hook.Position()), 2, 0.1f);

  hook.Host().Destroy();  // lets go
  Steps(100);
  EXPECT_LT(lamp.Position().y, -5);
}

TEST_F(BodyTest, AMotorTurnsItToItsLimit) {
  Body& wheel = Falling("wheel", {0, 0});
  // With no connected body the hinge holds on to a point of the world, which is why the wheel does
  // not fall.
  auto& hinge = *wheel.Host().Add<HingeJoint>();
  hinge.useMotor = true;
  hinge.motorSpeed = 90;
  hinge.maxMotorTorque = 100;
  Steps(25);
  EXPECT_NEAR(wheel.Host().Turn(), 45, 2);
  hinge.useLimits = true;
  hinge.upperAngle = 60;
  // Two more seconds at 90 degrees a second would bring it to 225. The limit holds it at 60.
  Steps(100);
  EXPECT_NEAR(wheel.Host().Turn(), 60, 2);
  EXPECT_NEAR(wheel.Position().y, 0, 0.01f);
}

TEST_F(BodyTest, ThinTinyAndFlatCollidersDoNotStopTheFrame) {
  Falling("crate", {0, 2});
  // Sizes of nothing, nearly nothing and very flat ones. The polygon further down has its four
  // corners almost on one line, and at the end the whole object is scaled to zero.
  const glm::vec2 sizes[] = {{0, 0}, {5, 0.0001f}, {1e-6f, 1e-6f}, {0.004f, 0.004f}, {5, 0.02f}};
  for (const glm::vec2 size : sizes) {
    Box("sliver", {0, 0}, size).Host().SetLocalTurn(10);
    Falling("splinter", {0, 1}, size);
  }
  Object& dust = Object::Create("dust");
  dust.Add<CircleCollider>()->SetRadius(0);
  dust.Add<PolygonCollider>()->SetPoints({{0, 0}, {1, 0}, {2, 0.00001f}, {1, 0.00002f}});
  dust.Add<Body>()->SetType(BodyType::Dynamic);
  Steps(20);
  dust.SetLocalScale({0, 0, 0});
  Steps(5);
}

}  // namespace engine
