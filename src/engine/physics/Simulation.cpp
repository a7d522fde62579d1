#include "engine/physics/Simulation.h"

#include <box2d/box2d.h>

#include <algorithm>
#include <glm/trigonometric.hpp>
#include <optional>

#include "engine/physics/Body.h"
#include "engine/physics/Contacts.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Space.h"
#include "engine/scene/Frame.h"

namespace engine {

static constexpr float kFriction = 0.4f;
static constexpr float kSwingLoss = 0.05f;  // what swings comes to rest in the end
static constexpr float kThinnest = 0.01f;   // what is thinner stops nobody: Box2D can't hold it
static constexpr float kClose = 0.001f;     // closer places count as the same

static Collider& ColliderOf(b2Fixture& fixture) { return *reinterpret_cast<Collider*>(fixture.GetUserData().pointer); }
static Body* BodyOf(b2Body& simulated) { return reinterpret_cast<Body*>(simulated.GetUserData().pointer); }

namespace {
// Who collides is decided as for contacts.
struct Terms : b2ContactFilter {
  bool ShouldCollide(b2Fixture* one, b2Fixture* other) override {
    return Contacts::MayMeet(ColliderOf(*one), ColliderOf(*other));
  }
};
}  // namespace

// What ends together with a simulated body.
struct Endings : b2DestructionListener {
  void SayGoodbye(b2Fixture* fixture) override { Simulation::Forget(ColliderOf(*fixture)); }
  void SayGoodbye(b2Joint* joint) override {
    Simulation::Forget(*reinterpret_cast<HingeJoint*>(joint->GetUserData().pointer));
  }
};

static std::optional<b2World> world;
static b2Body* ground = nullptr;  // where hinges hang that no body holds
static std::vector<Body*> driven;
static std::vector<HingeJoint*> hinges;

static b2Transform PlaceOf(const Object& object) {
  const Affine place(object.World());
  return b2Transform(ToBox2D(place.origin), b2Rot(std::atan2(place.right.y, place.right.x)));
}

// How far a simulated body is from where it should be.
static b2Vec2 WayTo(const b2Transform& place, const b2Body& simulated) { return place.p - simulated.GetPosition(); }
static float TurnTo(const b2Transform& place, const b2Body& simulated) {
  return std::remainder(place.q.GetAngle() - simulated.GetAngle(), 2 * b2_pi);
}

static void PutAt(const b2Transform& place, b2Body& simulated) {
  simulated.SetTransform(place.p, place.q.GetAngle());
  simulated.SetAwake(true);
}

// What is moved by its transform gets there within the next step, so that it carries and pushes what it touches.
static void Follow(const b2Transform& place, b2Body& simulated) {
  constexpr float kJump = 1, kFlip = 0.5f;  // more in one step is no movement
  const b2Vec2 way = WayTo(place, simulated);
  const float turn = TurnTo(place, simulated);
  const bool jumps = way.Length() > kJump || std::abs(turn) > kFlip;
  if (jumps) PutAt(place, simulated);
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
  definition.angularDamping = kSwingLoss;
  definition.userData.pointer = reinterpret_cast<uintptr_t>(owner);
  return *world->CreateBody(&definition);
}

void Simulation::Open() {
  static Terms terms;
  static Endings endings;
  world.emplace(b2Vec2(0, 0));
  world->SetContactFilter(&terms);
  world->SetDestructionListener(&endings);
  ground = &Create(b2Transform(b2Vec2(0, 0), b2Rot(0)), b2_staticBody);
  Space::VisitAll(Fit);
}

void Simulation::Close() {
  while (b2Body* simulated = world->GetBodyList()) Destroy(*simulated);
  world.reset();
}

void Simulation::Destroy(b2Body& simulated) {
  if (Body* body = BodyOf(simulated)) body->_simulated = nullptr;
  world->DestroyBody(&simulated);
}

void Simulation::Forget(Collider& collider) { collider._simulated = nullptr; }
void Simulation::Forget(HingeJoint& hinge) { hinge._joint = nullptr; }

// ---- colliders

// Wide enough for Box2D, which aborts on flat outlines.
static bool Holds(const Convex& part) {
  if (part.count == 1) return part.rim > kThinnest / 2;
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
    circle.m_radius = part.rim;
    definition.shape = &circle;
  } else {
    std::array<b2Vec2, Convex::kMostPoints> points;
    std::transform(part.points.begin(), part.points.begin() + part.count, points.begin(), ToBox2D);
    polygon.Set(points.data(), part.count);
    definition.shape = &polygon;
  }
  definition.density = 1;
  definition.friction = kFriction;
  definition.userData.pointer = reinterpret_cast<uintptr_t>(&collider);
  simulated.CreateFixture(&definition);
}

void Simulation::Fit(Collider& collider) {
  if (!world || collider.trigger) return;
  Body* body = collider._body;
  const b2Transform place = PlaceOf(body ? body->Host() : collider.Host());
  if (b2Body* simulated = body ? body->_simulated : collider._simulated;
      simulated && simulated->GetType() == b2_kinematicBody)
    Follow(place, *simulated);

  Affine fitted = collider.Place();
  fitted.right = FromBox2D(b2MulT(place.q, ToBox2D(fitted.right)));
  fitted.up = FromBox2D(b2MulT(place.q, ToBox2D(fitted.up)));
  fitted.origin = FromBox2D(b2MulT(place, ToBox2D(fitted.origin)));
  const auto same = [](glm::vec2 one, glm::vec2 other) { return glm::distance(one, other) < kClose; };
  const Affine& last = collider._fitted;
  if (collider._simulated && same(fitted.right, last.right) && same(fitted.up, last.up) &&
      same(fitted.origin, last.origin))
    return;

  Drop(collider);
  for (const Convex& outline : collider._outline) {
    const Convex part = outline.Placed(fitted);
    if (!Holds(part)) continue;
    if (!collider._simulated) collider._simulated = body ? &Simulated(*body) : &Create(place, b2_kinematicBody);
    AddFixture(*collider._simulated, part, collider);
  }
  collider._fitted = fitted;
}

void Simulation::Drop(Collider& collider) {
  b2Body* simulated = std::exchange(collider._simulated, nullptr);
  if (!simulated) return;
  if (!BodyOf(*simulated)) return Destroy(*simulated);
  for (b2Fixture *fixture = simulated->GetFixtureList(), *next; fixture; fixture = next) {
    next = fixture->GetNext();
    if (&ColliderOf(*fixture) == &collider) simulated->DestroyFixture(fixture);
  }
}

// ---- bodies

void Simulation::Enter(Body& body) {
  if (!std::exchange(body._driven, true)) driven.push_back(&body);
}

void Simulation::Leave(Body& body) {
  if (std::exchange(body._driven, false)) std::erase(driven, &body);
  if (!body._simulated) return;
  // If the body alone is switched off, its colliders stay solid.
  for (b2Fixture* fixture = body._simulated->GetFixtureList(); fixture; fixture = fixture->GetNext())
    ColliderOf(*fixture).Moved();
  Destroy(*body._simulated);
}

b2Body& Simulation::Simulated(Body& body) {
  const b2BodyType type = body.type == BodyType::Dynamic && body.Running() ? b2_dynamicBody : b2_kinematicBody;
  if (!body._simulated) {
    body._simulated = &Create(PlaceOf(body.Host()), type, &body);
    body._asleep = false;
  }
  if (body._simulated->GetType() != type) body._simulated->SetType(type);
  return *body._simulated;
}

glm::vec2 Simulation::CentreOf(const Body& body) {
  return body._simulated ? FromBox2D(body._simulated->GetWorldCenter()) : glm::vec2(body.Position());
}

void Simulation::Drift(Body& body) {
  Object& object = body.Host();
  object.SetPosition(object.Position() + glm::vec3(body._velocity * Time::kStep, 0));
  if (body._spin != 0) Turn(object, glm::radians(body._spin) * Time::kStep);
}

static void SetMass(b2Body& simulated, float mass) {
  constexpr float kCompact = 0.1f;  // a body without a solid outline turns like a small ball
  simulated.ResetMassData();
  b2MassData data;
  simulated.GetMassData(&data);
  data.I = simulated.GetFixtureList() ? data.I * mass / data.mass : kCompact * mass;
  data.mass = mass;
  simulated.SetMassData(&data);
}

void Simulation::Prepare(Body& body) {
  b2Body& simulated = Simulated(body);
  const b2Transform place = PlaceOf(body.Host());
  if (WayTo(place, simulated).Length() > kClose || std::abs(TurnTo(place, simulated)) > kClose) PutAt(place, simulated);

  if (simulated.GetGravityScale() != body.gravityScale) {
    simulated.SetGravityScale(body.gravityScale);
    simulated.SetAwake(true);
  }
  simulated.SetFixedRotation(!body.canTurn);
  const float mass = std::max(body.mass, 0.0001f);
  if (simulated.GetMass() != mass) SetMass(simulated, mass);  // also after its outline changed

  // Setting what it has would keep it awake.
  if (FromBox2D(simulated.GetLinearVelocity()) != body._velocity) simulated.SetLinearVelocity(ToBox2D(body._velocity));
  if (glm::degrees(simulated.GetAngularVelocity()) != body._spin)
    simulated.SetAngularVelocity(glm::radians(body._spin));
  if (body._force != glm::vec2(0)) simulated.ApplyForceToCenter(ToBox2D(body._force), true);
  if (body._torque != 0) simulated.ApplyTorque(body._torque, true);
  body._force = glm::vec2(0);
  body._torque = 0;
}

void Simulation::TakeBack(Body& body) {
  const b2Body& simulated = *body._simulated;
  body._velocity = FromBox2D(simulated.GetLinearVelocity());
  body._spin = glm::degrees(simulated.GetAngularVelocity());
  if (std::exchange(body._asleep, !simulated.IsAwake()) && body._asleep) return;

  Object& object = body.Host();
  const float turn = -TurnTo(PlaceOf(object), simulated);
  object.SetPosition(glm::vec3(FromBox2D(simulated.GetPosition()), object.Position().z));
  if (turn != 0) Turn(object, turn);
}

// ---- hinges

void Simulation::Enter(HingeJoint& hinge) { hinges.push_back(&hinge); }
void Simulation::Leave(HingeJoint& hinge) {
  std::erase(hinges, &hinge);
  if (hinge._joint) world->DestroyJoint(std::exchange(hinge._joint, nullptr));
}

void Simulation::Hang(HingeJoint& hinge) {
  if (!hinge._body) hinge._body = hinge.Get<Body>();
  Body* holder = hinge.connectedBody;
  const bool holds = hinge._body && hinge._body->Running() && (holder ? holder->Running() : !hinge._hadHolder);
  const bool same = holds && hinge._holder == holder && hinge._heldAt == hinge.anchor;
  if (hinge._joint && !same) world->DestroyJoint(std::exchange(hinge._joint, nullptr));
  if (!holds) return;

  for (Body* body : {hinge._body.Get(), holder})
    if (body && body->type == BodyType::Kinematic) Follow(PlaceOf(body->Host()), Simulated(*body));
  if (!hinge._joint) {
    b2RevoluteJointDef definition;
    const glm::vec3 at = hinge.Host().ToWorld(glm::vec3(hinge.anchor, 0));
    definition.Initialize(holder ? &Simulated(*holder) : ground, &Simulated(*hinge._body), ToBox2D(at));
    definition.userData.pointer = reinterpret_cast<uintptr_t>(&hinge);
    hinge._joint = static_cast<b2RevoluteJoint*>(world->CreateJoint(&definition));
    hinge._holder = holder;
    hinge._hadHolder |= holder != nullptr;
    hinge._heldAt = hinge.anchor;
  }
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
    if (body->_simulated) Simulated(*body);  // its type may have changed
    if (body->type == BodyType::Kinematic) Drift(*body);
  }
  std::erase_if(driven, [](Body* body) { return !(body->_driven = body->MovesItself()); });
  const auto isDynamic = [](const Body* body) { return body->type == BodyType::Dynamic; };
  if (std::ranges::none_of(driven, isDynamic)) {
    if (world) Close();
    return;
  }

  Space::Refresh();
  if (!world) Open();
  for (Body* body : driven)
    if (isDynamic(body)) Prepare(*body);
  for (HingeJoint* hinge : hinges) Hang(*hinge);
  world->SetGravity(ToBox2D(Physics::gravity));
  world->Step(Time::kStep, 8, 3);

  for (b2Body* simulated = world->GetBodyList(); simulated; simulated = simulated->GetNext()) {
    if (simulated->GetType() != b2_kinematicBody || !simulated->IsAwake()) continue;
    simulated->SetLinearVelocity({0, 0});
    simulated->SetAngularVelocity(0);
  }
  for (Body* body : driven)
    if (isDynamic(body)) TakeBack(*body);
}

static const TurnAt steps(Stage::Bodies, &Simulation::Step);

}  // namespace engine
