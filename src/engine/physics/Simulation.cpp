/*
 * Simulates bodies and hinges with Box2D, one fixed step at a time. Step moves kinematic bodies
 * itself and keeps a Box2D world only while a driven body is dynamic. It then copies dynamic
 * bodies into Box2D, updates the hinges, steps the world and copies the results back to the
 * objects. UpdateFixtures turns colliders into fixtures, on the simulated body of their Body or on
 * a kinematic one of their own. Both sides point at each other, so what Box2D destroys must be
 * forgotten here, too.
 */
#include "engine/physics/Simulation.h"

#include <box2d/box2d.h>

#include <algorithm>
#include <glm/trigonometric.hpp>
#include <optional>

#include "engine/physics/Body.h"
#include "engine/physics/BroadPhase.h"
#include "engine/physics/Contacts.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Frame.h"

namespace engine {

static constexpr float kFriction = 0.4f;
static constexpr float kAngularDamping = 0.05f;  // so that a swinging body comes to rest
static constexpr float kThinnest = 0.01f;        // Box2D can't take thinner outlines, so they stop nobody
static constexpr float kClose = 0.001f;          // smaller differences between two transforms are ignored

static Collider& ColliderOf(b2Fixture& fixture) { return *reinterpret_cast<Collider*>(fixture.GetUserData().pointer); }
static Body* BodyOf(b2Body& simulated) { return reinterpret_cast<Body*>(simulated.GetUserData().pointer); }

namespace {
// Bodies collide by the same rules as contacts.
struct CollisionFilter : b2ContactFilter {
  bool ShouldCollide(b2Fixture* one, b2Fixture* other) override {
    return Contacts::CanCollide(ColliderOf(*one), ColliderOf(*other));
  }
};
}  // namespace

// Box2D destroys fixtures and joints together with their body.
struct DestructionListener : b2DestructionListener {
  void SayGoodbye(b2Fixture* fixture) override { Simulation::Forget(ColliderOf(*fixture)); }
  void SayGoodbye(b2Joint* joint) override {
    Simulation::Forget(*reinterpret_cast<HingeJoint*>(joint->GetUserData().pointer));
  }
};

static std::optional<b2World> world;
static b2Body* ground = nullptr;  // holds the hinges that have no connectedBody
// A body is in here exactly while its _driven is set, which keeps Add from entering it twice.
static std::vector<Body*> driven;
static std::vector<HingeJoint*> hinges;

// The angle comes from the right axis, whatever its length. Scale is left out; UpdateFixtures puts
// it into the outlines.
static b2Transform TransformOf(const Object& object) {
  const Affine place(object.World());
  return b2Transform(ToBox2D(place.origin), b2Rot(std::atan2(place.right.y, place.right.x)));
}

// The offset and the angle by which a simulated body misses a transform.
static b2Vec2 OffsetTo(const b2Transform& place, const b2Body& simulated) { return place.p - simulated.GetPosition(); }
// Wrapped to half a turn at most, so that the way from 3.1 to -3.1 radians is about 0.08 and not
// -6.2.
static float AngleTo(const b2Transform& place, const b2Body& simulated) {
  return std::remainder(place.q.GetAngle() - simulated.GetAngle(), 2 * b2_pi);
}

static void Teleport(const b2Transform& place, b2Body& simulated) {
  simulated.SetTransform(place.p, place.q.GetAngle());
  simulated.SetAwake(true);
}

// Gives a body the velocity that takes it to the transform within one step, so that it carries and pushes what it
// touches.
static void MoveWithinStep(const b2Transform& place, b2Body& simulated) {
  constexpr float kJump = 1, kFlip = 0.5f;  // a longer way or a wider turn in one step is a teleport
  const b2Vec2 way = OffsetTo(place, simulated);
  const float turn = AngleTo(place, simulated);
  const bool jumps = way.Length() > kJump || std::abs(turn) > kFlip;
  if (jumps) Teleport(place, simulated);
  // Covers the whole way in one step: 0.1 units at a step of 0.02 seconds would take a velocity of
  // 5. Step sets it back to 0 afterwards.
  simulated.SetLinearVelocity(jumps ? b2Vec2(0, 0) : (1 / Time::kStep) * way);
  simulated.SetAngularVelocity(jumps ? 0 : turn / Time::kStep);
}

static void Turn(Object& object, float radians) {
  object.SetRotation(glm::angleAxis(radians, glm::vec3(0, 0, 1)) * object.Rotation());
}

static b2Body& Create(const b2Transform& place, b2BodyType type, Body* owner = nullptr) {
  b2BodyDef definition;
  definition.type = type;
  definition.position = place.p;
  definition.angle = place.q.GetAngle();
  definition.angularDamping = kAngularDamping;
  definition.userData.pointer = reinterpret_cast<uintptr_t>(owner);
  return *world->CreateBody(&definition);
}

void Simulation::CreateWorld() {
  static CollisionFilter filter;
  static DestructionListener listener;
  world.emplace(b2Vec2(0, 0));
  world->SetContactFilter(&filter);
  world->SetDestructionListener(&listener);
  ground = &Create(b2Transform(b2Vec2(0, 0), b2Rot(0)), b2_staticBody);
  // Comes last, as UpdateFixtures does nothing while there is no world.
  BroadPhase::VisitAll(UpdateFixtures);
}

// Destroying the bodies one by one runs the listener and clears the pointers in bodies, colliders
// and hinges, which would dangle after a mere reset.
void Simulation::DestroyWorld() {
  while (b2Body* simulated = world->GetBodyList()) Destroy(*simulated);
  world.reset();
}

// The listener hears of fixtures and joints but not of the body, so its owner's pointer is cleared
// here.
void Simulation::Destroy(b2Body& simulated) {
  if (Body* body = BodyOf(simulated)) body->_simulated = nullptr;
  world->DestroyBody(&simulated);
}

void Simulation::Forget(Collider& collider) { collider._simulated = nullptr; }
void Simulation::Forget(HingeJoint& hinge) { hinge._joint = nullptr; }

// ---- colliders

// Wide enough for Box2D, which aborts on flat outlines.
static bool IsThickEnough(const Convex& part) {
  if (part.count == 1) return part.radius > kThinnest / 2;
  // The cross product is the edge's length times a point's distance from it, so the length stands
  // on both sides of the test. A box of 2 by 0.008 gives 0.016 against 0.02 on its long edge and
  // is refused, as is an edge of length 0.
  for (int i = 0; i < part.count; ++i) {
    const glm::vec2 from = part.points[i], along = part.points[(i + 1) % part.count] - from;
    float width = 0;
    for (int k = 0; k < part.count; ++k) {
      const glm::vec2 to = part.points[k] - from;
      width = std::max(width, along.x * to.y - along.y * to.x);
    }
    if (width <= kThinnest * glm::length(along)) return false;
  }
  return true;
}

static void AddFixture(b2Body& simulated, const Convex& part, Collider& collider) {
  b2CircleShape circle;
  b2PolygonShape polygon;
  b2FixtureDef definition;
  if (part.count == 1) {
    circle.m_p = ToBox2D(part.points[0]);
    circle.m_radius = part.radius;
    definition.shape = &circle;
  } else {
    std::array<b2Vec2, Convex::kMaxPoints> points;
    std::transform(part.points.begin(), part.points.begin() + part.count, points.begin(), ToBox2D);
    polygon.Set(points.data(), part.count);
    definition.shape = &polygon;
  }
  // With density 1, the mass that Box2D works out is the area; SetMass scales it later.
  definition.density = 1;
  definition.friction = kFriction;
  definition.userData.pointer = reinterpret_cast<uintptr_t>(&collider);
  simulated.CreateFixture(&definition);
}

void Simulation::UpdateFixtures(Collider& collider) {
  if (!world || collider.trigger) return;
  Body* body = collider._body;
  const b2Transform place = TransformOf(body ? body->Host() : collider.Host());
  // A kinematic body follows its transform by velocity. This has to come before the early return
  // below, which is taken when only the fixtures can stay as they are.
  if (b2Body* simulated = body ? body->_simulated : collider._simulated;
      simulated && simulated->GetType() == b2_kinematicBody)
    MoveWithinStep(place, *simulated);

  // Brings the collider into the frame of its simulated body. With an unturned host at (3, 0) and
  // the collider at (4, 0), the origin becomes (1, 0). It stays so when both move by 5, and no
  // fixture is rebuilt.
  Affine transform = collider.Transform();
  transform.right = FromBox2D(b2MulT(place.q, ToBox2D(transform.right)));
  transform.up = FromBox2D(b2MulT(place.q, ToBox2D(transform.up)));
  transform.origin = FromBox2D(b2MulT(place, ToBox2D(transform.origin)));
  const auto same = [](glm::vec2 one, glm::vec2 other) { return glm::distance(one, other) < kClose; };
  const Affine& last = collider._fixtureTransform;
  if (collider._simulated && same(transform.right, last.right) && same(transform.up, last.up) &&
      same(transform.origin, last.origin))
    return;

  RemoveFixtures(collider);
  for (const Convex& outline : collider._outline) {
    const Convex part = outline.Transformed(transform);
    if (!IsThickEnough(part)) continue;
    // Waits for the first part that is thick enough, so a collider of thin parts alone gets no
    // body of its own.
    if (!collider._simulated) collider._simulated = body ? &Box2DBody(*body) : &Create(place, b2_kinematicBody);
    AddFixture(*collider._simulated, part, collider);
  }
  collider._fixtureTransform = transform;
}

// A simulated body without a Body was made for this collider alone and goes as a whole. On a
// shared one, just this collider's fixtures go.
void Simulation::RemoveFixtures(Collider& collider) {
  b2Body* simulated = std::exchange(collider._simulated, nullptr);
  if (!simulated) return;
  if (!BodyOf(*simulated)) return Destroy(*simulated);
  for (b2Fixture *fixture = simulated->GetFixtureList(), *next; fixture; fixture = next) {
    next = fixture->GetNext();
    if (&ColliderOf(*fixture) == &collider) simulated->DestroyFixture(fixture);
  }
}

// ---- bodies

void Simulation::Add(Body& body) {
  if (!std::exchange(body._driven, true)) driven.push_back(&body);
}

void Simulation::Remove(Body& body) {
  if (std::exchange(body._driven, false)) std::erase(driven, &body);
  if (!body._simulated) return;
  // If the body alone is switched off, its colliders stay solid.
  for (b2Fixture* fixture = body._simulated->GetFixtureList(); fixture; fixture = fixture->GetNext())
    ColliderOf(*fixture).Moved();
  Destroy(*body._simulated);
}

// Creates the simulated body on first use and corrects its type on later calls. A dynamic body
// that is not running counts as kinematic.
b2Body& Simulation::Box2DBody(Body& body) {
  const b2BodyType type = body.type == BodyType::Dynamic && body.Running() ? b2_dynamicBody : b2_kinematicBody;
  if (!body._simulated) {
    body._simulated = &Create(TransformOf(body.Host()), type, &body);
    body._asleep = false;
  }
  if (body._simulated->GetType() != type) body._simulated->SetType(type);
  return *body._simulated;
}

glm::vec2 Simulation::CentreOfMass(const Body& body) {
  return body._simulated ? FromBox2D(body._simulated->GetWorldCenter()) : glm::vec2(body.Position());
}

// Moves the object and leaves a simulated body to MoveWithinStep. A _spin of 90 degrees per second
// turns it by 1.8 in 0.02 seconds.
void Simulation::MoveKinematic(Body& body) {
  Object& object = body.Host();
  object.SetPosition(object.Position() + glm::vec3(body._velocity * Time::kStep, 0));
  if (body._spin != 0) Turn(object, glm::radians(body._spin) * Time::kStep);
}

static void SetMass(b2Body& simulated, float mass) {
  constexpr float kCompact = 0.1f;  // a body without a solid outline turns like a small ball
  // Starts from what the fixtures yield at density 1 and scales inertia along with mass: area 4
  // and inertia 6 become mass 2 and inertia 3.
  simulated.ResetMassData();
  b2MassData data;
  simulated.GetMassData(&data);
  data.I = simulated.GetFixtureList() ? data.I * mass / data.mass : kCompact * mass;
  data.mass = mass;
  simulated.SetMassData(&data);
}

void Simulation::CopyToBox2D(Body& body) {
  b2Body& simulated = Box2DBody(body);
  const b2Transform place = TransformOf(body.Host());
  // Catches an object that was moved since CopyFromBox2D. Without the tolerance, rounding on the
  // way there and back could teleport and wake a resting body.
  if (OffsetTo(place, simulated).Length() > kClose || std::abs(AngleTo(place, simulated)) > kClose)
    Teleport(place, simulated);

  if (simulated.GetGravityScale() != body.gravityScale) {
    simulated.SetGravityScale(body.gravityScale);
    simulated.SetAwake(true);
  }
  simulated.SetFixedRotation(!body.canTurn);
  // Kept above 0, as Box2D takes a mass of 0 for 1, and the test below would then fail at each
  // step.
  const float mass = std::max(body.mass, 0.0001f);
  if (simulated.GetMass() != mass) SetMass(simulated, mass);  // also after its outline changed

  // Setting the same velocity again would keep the body awake.
  if (FromBox2D(simulated.GetLinearVelocity()) != body._velocity) simulated.SetLinearVelocity(ToBox2D(body._velocity));
  if (glm::degrees(simulated.GetAngularVelocity()) != body._spin)
    simulated.SetAngularVelocity(glm::radians(body._spin));
  // A force lasts for one step and is then cleared. Zero is skipped because applying it would wake
  // the body.
  if (body._force != glm::vec2(0)) simulated.ApplyForceToCenter(ToBox2D(body._force), true);
  if (body._torque != 0) simulated.ApplyTorque(body._torque, true);
  body._force = glm::vec2(0);
  body._torque = 0;
}

void Simulation::CopyFromBox2D(Body& body) {
  const b2Body& simulated = *body._simulated;
  body._velocity = FromBox2D(simulated.GetLinearVelocity());
  body._spin = glm::degrees(simulated.GetAngularVelocity());
  // In the step in which a body falls asleep, its resting place is still written; the object is
  // left alone from the next one on.
  if (std::exchange(body._asleep, !simulated.IsAwake()) && body._asleep) return;

  Object& object = body.Host();
  // Only the missing angle is added and z is kept, so the object's depth and tilt survive.
  const float turn = -AngleTo(TransformOf(object), simulated);
  object.SetPosition(glm::vec3(FromBox2D(simulated.GetPosition()), object.Position().z));
  if (turn != 0) Turn(object, turn);
}

// ---- hinges

void Simulation::Add(HingeJoint& hinge) { hinges.push_back(&hinge); }
void Simulation::Remove(HingeJoint& hinge) {
  std::erase(hinges, &hinge);
  // DestroyJoint does not call the listener, so _joint is cleared here. Without a world it is null
  // already.
  if (hinge._joint) world->DestroyJoint(std::exchange(hinge._joint, nullptr));
}

void Simulation::UpdateJoint(HingeJoint& hinge) {
  if (!hinge._body) hinge._body = hinge.Get<Body>();
  Body* holder = hinge.connectedBody;
  // Without a connectedBody the ground holds the hinge, but only if it never had a holder. A hinge
  // that lost its holder lets go instead of staying pinned in the air.
  const bool holds = hinge._body && hinge._body->Running() && (holder ? holder->Running() : !hinge._hadHolder);
  const bool same = holds && hinge._holder == holder && hinge._heldAt == hinge.anchor;
  if (hinge._joint && !same) world->DestroyJoint(std::exchange(hinge._joint, nullptr));
  if (!holds) return;

  for (Body* body : {hinge._body.Get(), holder})
    if (body && body->type == BodyType::Kinematic) MoveWithinStep(TransformOf(body->Host()), Box2DBody(*body));
  if (!hinge._joint) {
    b2RevoluteJointDef definition;
    const glm::vec3 at = hinge.Host().ToWorld(glm::vec3(hinge.anchor, 0));
    // Initialize takes the present angle between the two bodies as 0 for the limits, so a joint
    // that is made anew measures from a new pose.
    definition.Initialize(holder ? &Box2DBody(*holder) : ground, &Box2DBody(*hinge._body), ToBox2D(at));
    definition.userData.pointer = reinterpret_cast<uintptr_t>(&hinge);
    hinge._joint = static_cast<b2RevoluteJoint*>(world->CreateJoint(&definition));
    hinge._holder = holder;
    hinge._hadHolder |= holder != nullptr;
    hinge._heldAt = hinge.anchor;
  }
  // Box2D wants the lower limit first; 30 and -10 become -10 and 30.
  const auto [lower, upper] = std::minmax(hinge.lowerAngle, hinge.upperAngle);
  hinge._joint->SetLimits(glm::radians(lower), glm::radians(upper));
  hinge._joint->EnableLimit(hinge.useLimits);
  hinge._joint->SetMotorSpeed(glm::radians(hinge.motorSpeed));
  hinge._joint->SetMaxMotorTorque(hinge.maxMotorTorque);
  hinge._joint->EnableMotor(hinge.useMotor);
}

// ---- one step

void Simulation::Step() {
  if (driven.empty() && !world) return;
  for (Body* body : driven) {
    if (body->_simulated) Box2DBody(*body);  // its type may have changed
    if (body->type == BodyType::Kinematic) MoveKinematic(*body);
  }
  // Clears _driven together with the entry, so that Add can enter the body again.
  std::erase_if(driven, [](Body* body) { return !(body->_driven = body->MovesItself()); });
  const auto isDynamic = [](const Body* body) { return body->type == BodyType::Dynamic; };
  if (std::ranges::none_of(driven, isDynamic)) {
    if (world) DestroyWorld();
    return;
  }

  // Follows the kinematic moves, so that it sees them, and precedes CreateWorld, which visits the
  // colliders in BroadPhase.
  BroadPhase::Update();
  if (!world) CreateWorld();
  for (Body* body : driven)
    if (isDynamic(body)) CopyToBox2D(*body);
  for (HingeJoint* hinge : hinges) UpdateJoint(*hinge);
  world->SetGravity(ToBox2D(Physics::gravity));
  world->Step(Time::kStep, 8, 3);

  for (b2Body* simulated = world->GetBodyList(); simulated; simulated = simulated->GetNext()) {
    // A velocity from MoveWithinStep is meant for one step. Left in place, it would carry the body
    // on past its transform.
    if (simulated->GetType() != b2_kinematicBody || !simulated->IsAwake()) continue;
    simulated->SetLinearVelocity({0, 0});
    simulated->SetAngularVelocity(0);
  }
  for (Body* body : driven)
    if (isDynamic(body)) CopyFromBox2D(*body);
}

static const StageCallback steps(Stage::Bodies, &Simulation::Step);

}  // namespace engine
