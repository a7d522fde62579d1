/*
 * Pushes a moved object out of solid surfaces. ResolveCollisions carries it along with the
 * platforms it touched, sweeps the way since m_prevPos for surfaces it passed, then casts rays
 * from each side's check points to keep a skin's width of distance. m_prevPos, the place after the
 * last solve, ties this together: speed, sweep, one-way test and places on platforms are measured
 * from it, so a jump to elsewhere must set it too. The side rays also refill the platform list for
 * the next ride.
 */
#include "entities/platform/SmartRectCollider2D.h"

#include <glm/geometric.hpp>

#include "engine/physics/Body.h"
#include "engine/scene/Time.h"

using engine::Hit;
using engine::LayerMask;
using enum SmartRectCollider2D::Side;

// After the controller, which moves the object.
DESCRIBE(SmartRectCollider2D,
         FIELDS(LayerCollision, OneWayCollisionUp, OneWayCollisionDown, OneWayCollisionLeft, OneWayCollisionRight,
                MovingPlatformCollisionUp, MovingPlatformCollisionDown, MovingPlatformCollisionLeft,
                MovingPlatformCollisionRight, UpdateMode, m_skinTopWidth, m_skinBottomWidth, m_skinLeftWidth,
                m_skinRightWidth, m_skinTopOff01, m_skinBottomOff01, m_skinLeftOff01, m_skinRightOff01,
                m_hSkinSubdivisions, m_vSkinSubdivisions, m_center, m_size) PLACE(-30))

static constexpr float kStill = 0.00001f;  // less is no movement

// ---- its shape

void SmartRectCollider2D::SetCenter(glm::vec2 center) {
  m_center = center;
  UpdateCheckPoints();
}

void SmartRectCollider2D::SetSize(glm::vec2 size) {
  m_size = size;
  UpdateCheckPoints();
}

// Spreads the rays evenly with both corners included: 3 subdivisions give last = 4 and points at
// 0, 0.25, 0.5, 0.75 and 1 of the side. A negative count leaves the two corners. Contacts are
// reset too, so Touches answers false until the next solve.
void SmartRectCollider2D::UpdateCheckPoints() {
  const glm::vec2 low = m_center - m_size / 2.f, high = m_center + m_size / 2.f;
  const auto place = [this](Side side, int between, glm::vec2 from, glm::vec2 to) {
    SideRays& rays = m_sides[int(side)];
    const int last = std::max(between, 0) + 1;
    rays.checkPoints.resize(last + 1);
    rays.contacts.assign(last + 1, false);
    for (int i = 0; i <= last; ++i) rays.checkPoints[i] = glm::mix(from, to, float(i) / last);
  };
  place(Left, m_vSkinSubdivisions, low, {low.x, high.y});
  place(Right, m_vSkinSubdivisions, {high.x, low.y}, high);
  place(Top, m_hSkinSubdivisions, {low.x, high.y}, high);
  place(Bottom, m_hSkinSubdivisions, low, {high.x, low.y});
}

bool SmartRectCollider2D::Touches(Side side) const {
  return std::ranges::any_of(m_sides[int(side)].contacts, [](char touches) { return touches; });
}

// The length carries the scale, so a skin grows with the character. The sign carries the
// mirroring: with scale.x at -1, Left looks along Right(). Normalize it where only the direction
// counts.
glm::vec2 SmartRectCollider2D::Outward(Side side) const {
  const glm::vec3 scale = Host().LocalScale();
  switch (side) {
    case Top:
      return Host().Up() * scale.y;
    case Bottom:
      return -Host().Up() * scale.y;
    case Left:
      return -Host().Right() * scale.x;
    case Right:
      return Host().Right() * scale.x;
  }
  return {};
}

float SmartRectCollider2D::SkinWidth(Side side) const {
  const float widths[] = {m_skinTopWidth, m_skinBottomWidth, m_skinLeftWidth, m_skinRightWidth};
  return std::max(widths[int(side)], k_SkinMinWidth);
}

// Moves the ray starts inwards, in the object's own units: a share of 0.5 on a rectangle 2 high
// starts the lower rays 1 above the edge. From there they still find a floor that the edge has
// sunk into.
glm::vec2 SmartRectCollider2D::SkinOffset(Side side) const {
  const auto share = [](float of) { return std::clamp(of, 0.f, 1.f); };
  switch (side) {
    case Top:
      return {0, -share(m_skinTopOff01) * m_size.y};
    case Bottom:
      return {0, share(m_skinBottomOff01) * m_size.y};
    case Left:
      return {share(m_skinLeftOff01) * m_size.x, 0};
    case Right:
      return {-share(m_skinRightOff01) * m_size.x, 0};
  }
  return {};
}

// ---- what is solid

// The masks are meant for the world's directions, so that a mirrored character keeps them.
LayerMask SmartRectCollider2D::OneWay(Side side) const {
  const glm::vec3 scale = Host().LocalScale();
  switch (side) {
    case Top:
      return scale.y < 0 ? OneWayCollisionDown : OneWayCollisionUp;
    case Bottom:
      return scale.y < 0 ? OneWayCollisionUp : OneWayCollisionDown;
    case Left:
      return scale.x < 0 ? OneWayCollisionRight : OneWayCollisionLeft;
    case Right:
      return scale.x < 0 ? OneWayCollisionLeft : OneWayCollisionRight;
  }
  return {};
}

static LayerMask Without(LayerMask layers, LayerMask left) { return LayerMask(layers.bits & ~left.bits); }

// A layer in a one-way mask is taken out for all sides and put back for its own. With an upright
// character, one in both LayerCollision and OneWayCollisionDown stops the lower side only.
LayerMask SmartRectCollider2D::Solid(Side side) const {
  const LayerMask oneWay = OneWayCollisionUp | OneWayCollisionDown | OneWayCollisionLeft | OneWayCollisionRight;
  return Without(LayerCollision, oneWay) | OneWay(side);
}

LayerMask SmartRectCollider2D::Carries(Side side) const {
  const LayerMask carries[] = {MovingPlatformCollisionUp, MovingPlatformCollisionDown, MovingPlatformCollisionLeft,
                               MovingPlatformCollisionRight};
  return carries[int(side)];
}

// A one-way surface stops only who comes from its front: not one who passes it from behind, such as a jump from below.
// "inside" is how far the surface lies within the rectangle.
bool SmartRectCollider2D::Blocks(Side side, const Hit& hit, glm::vec2 outward, float inside) const {
  if (!OneWay(side).Has(hit.collider->Host().Layer())) return true;
  if (glm::dot(hit.normal, -outward) < k_OneSideSlopeNormThreshold) return false;
  // The surface must have been outside the rectangle before this move. If it lies 0.2 inside, a
  // fall of 0.25 has just crossed it and is stopped; after a fall of 0.1 it was inside already and
  // is ignored. Moving away from it is never stopped.
  const float moved = glm::dot(glm::vec2(Position() - m_prevPos), outward);
  return moved > -kStill && inside <= moved + kStill;
}

Hit SmartRectCollider2D::SmartRaycast(glm::vec2 origin, glm::vec2 dir, float dist, LayerMask layerMask) const {
  if (!EnableCollision2D) return {};
  // Several hits are fetched because the first may be the object's own collider or one in which
  // the ray starts, at distance 0. The first that remains is returned, which relies on Ray listing
  // the nearest first.
  std::array<Hit, 6> hits;
  const int count = engine::Physics::Ray(origin, dir, dist, {layerMask, false}, hits);
  for (int i = 0; i < count; ++i)
    if (hits[i].distance > 0 && &hits[i].collider->Host() != &Host()) return hits[i];
  return {};
}

// ---- solving

void SmartRectCollider2D::Wake() {
  m_rigidBody2D = Get<engine::Body>();
  m_movingPlatforms.reserve(50);
  UpdateCheckPoints();
}

// Otherwise the first solve would take the distance from an outdated m_prevPos for movement and
// sweep along it.
void SmartRectCollider2D::OnEnable() { m_prevPos = Position(); }

void SmartRectCollider2D::PhysicsStep() {
  if (UpdateMode == eUpdateMode::OnFixedUpdate) UpdateCollisions();
}

void SmartRectCollider2D::Tick() {
  if (UpdateMode == eUpdateMode::OnUpdate) UpdateCollisions();
}

void SmartRectCollider2D::LateTick() { RideMovingPlatforms(); }

// With m_prevPos moved along, the next solve finds no speed and nothing to sweep. The platforms
// must be forgotten, or the next ride would pull the object back to its place on them.
void SmartRectCollider2D::TeleportTo(glm::vec3 vPos) {
  SetPosition(vPos);
  m_prevPos = vPos;
  m_movingPlatforms.clear();
}

// The order matters. Speed is taken before the ride, and the ride shifts m_prevPos as well, so a
// platform's movement counts neither as speed nor as way to sweep. Clearing the list after the
// ride lets go of platforms that the side rays no longer find. New entries get their place only in
// KeepPlaceOnPlatforms, which needs the new m_prevPos.
void SmartRectCollider2D::ResolveCollisions() {
  if (engine::Time::delta > 0) m_instantVelocity = glm::vec2(Position() - m_prevPos) / engine::Time::delta;
  RideMovingPlatforms();
  m_movingPlatforms.clear();
  DoSolveDynamicCollisions();
  DoSolveStaticCollisions();
  m_prevPos = Position();
  KeepPlaceOnPlatforms();
}

void SmartRectCollider2D::Shift(glm::vec2 by) {
  if (by != glm::vec2(0)) SetPosition(Position() + glm::vec3(by, 0));
}

// Each ray that touched a platform has its own entry, so the average is weighted by rays: three on
// a platform that moved 0.1 and one on a still one give 0.075. As m_prevPos takes the same step, a
// second call adds only what the platforms moved since.
void SmartRectCollider2D::RideMovingPlatforms() {
  if (m_movingPlatforms.empty()) return;
  glm::vec3 way(0);
  for (const MovingPlatform& ride : m_movingPlatforms)
    if (ride.platform) way += ride.platform->ToWorld(ride.place) - m_prevPos;
  way /= float(m_movingPlatforms.size());
  Shift(way);
  m_prevPos += glm::vec3(glm::vec2(way), 0);
  KeepPlaceOnPlatforms();
}

void SmartRectCollider2D::KeepPlaceOnPlatforms() {
  for (MovingPlatform& ride : m_movingPlatforms)
    if (ride.platform) ride.place = ride.platform->ToLocal(m_prevPos);
}

// ---- too fast for a look at the skin

// Height first: who lands at a run keeps his way along the ground.
void SmartRectCollider2D::DoSolveDynamicCollisions() {
  for (const Side positive : {Top, Right}) {
    const glm::vec2 axis = positive == Top ? Host().Up() : Host().Right();
    const float way = glm::dot(glm::vec2(Position() - m_prevPos), axis);
    if (std::abs(way) <= kStill) continue;
    // On a mirrored axis the positive side looks the other way, so the sign of the way alone does
    // not tell which side leads.
    const bool forward = glm::dot(Outward(positive), axis * way) > 0;
    const Side leading = forward ? positive : positive == Top ? Bottom : Left;
    Shift(glm::normalize(Outward(leading)) * (Sweep(leading, std::abs(way)) - std::abs(way)));
  }
}

float SmartRectCollider2D::Sweep(Side side, float way) const {
  constexpr float kClear = 0.001f;  // before the surface, where the look at the skin still finds it: floats are coarse
  const glm::vec2 outward = glm::normalize(Outward(side));
  float free = way;
  for (const glm::vec2 point : CheckPoints(side)) {
    const glm::vec2 now = Host().ToWorld({point, 0});
    // The ray starts where the point was before the move along this axis. A surface met after 1.5
    // on a way of 2 leaves 1.499 free, and the caller goes back by 0.501.
    const Hit hit = SmartRaycast(now - outward * way, outward, way + kClear, Solid(side));
    if (hit && Blocks(side, hit, outward, 0)) free = std::min(free, std::max(hit.distance - kClear, 0.f));
  }
  return free;
}

// ---- a skin's width away from everything

void SmartRectCollider2D::DoSolveStaticCollisions() {
  const glm::vec3 before = Position();
  const auto apply = [this](const Push& push, Side one, Side other) {
    Shift(-glm::normalize(Outward(one)) * push.one - glm::normalize(Outward(other)) * push.other);
  };
  const Push vertical = SolvePair(Bottom, Top);
  // The vertical push is measured first either way; this only decides whether the left and right
  // rays already look from the corrected height.
  if (SolvesHeightFirst()) apply(vertical, Bottom, Top);
  const Push horizontal = SolvePair(Left, Right);
  if (!SolvesHeightFirst()) apply(vertical, Bottom, Top);
  apply(horizontal, Left, Right);

  SteerBody(vertical, horizontal);
  if (vertical.Any() || horizontal.Any()) OnCollision(Position() - before, horizontal.stuck, vertical.stuck);
}

// Squeezed between both, it goes back to where it was.
SmartRectCollider2D::Push SmartRectCollider2D::SolvePair(Side one, Side other) {
  Push push = SolveOnce(one, other);
  if (std::abs(push.one) <= kStill || std::abs(push.other) <= kStill) return push;
  SetPosition(m_prevPos);
  push = SolveOnce(one, other);
  push.stuck = true;
  return push;
}

// The second side looks as much further as the first one was pushed towards it.
SmartRectCollider2D::Push SmartRectCollider2D::SolveOnce(Side one, Side other) {
  Push push;
  push.one = SolveSide(one);
  // At scale 1 with skins of 0.1, a floor that pushes up by 0.06 makes the upper side look 0.16
  // far. A ceiling at 0.12 then gives 0.04 back, so the net way is 0.02 up and 0.1 remains above.
  // The next line does the same for the first side if only the second was pushed.
  push.other = SolveSide(other, std::abs(push.one));
  if (push.one == 0 && push.other != 0) push.one = SolveSide(one, std::abs(push.other));
  return push;
}

// How far the side must give way to the nearest surface before it.
float SmartRectCollider2D::SolveSide(Side side, float further) {
  SideRays& rays = m_sides[int(side)];
  const glm::vec2 skin = Outward(side) * (SkinWidth(side) + further);
  if (!EnableCollision2D || glm::length(skin) <= kStill) {
    std::ranges::fill(rays.contacts, false);
    return 0;
  }
  const glm::vec2 outward = glm::normalize(skin);
  const glm::vec2 offset = SkinOffset(side);
  const float start = glm::length(offset * glm::vec2(Host().LocalScale()));  // within the rectangle
  const float reach = start + glm::length(skin);
  const LayerMask solid = Solid(side), carries = Carries(side);

  Hit nearest;
  for (size_t i = 0; i < rays.checkPoints.size(); ++i) {
    const glm::vec2 from = Host().ToWorld({rays.checkPoints[i] + offset, 0});
    const Hit hit = SmartRaycast(from, outward, reach, solid);
    // Noted before the one-way test, so Touches can be true for a surface that does not push back.
    rays.contacts[i] = bool(hit);
    if (!hit || !Blocks(side, hit, outward, start - hit.distance)) continue;
    if (carries.Has(hit.collider->Host().Layer())) m_movingPlatforms.push_back({&hit.collider->Host(), {}});
    if (engine::Body* body = hit.collider->AttachedBody())
      body->AddForce(outward * glm::dot(m_instantVelocity, outward) / float(rays.checkPoints.size()), hit.point);
    if (!nearest || hit.distance < nearest.distance) nearest = hit;
  }
  if (!nearest) return 0;

  // With a reach of 0.1 and a surface at 0.04 this is 0.059995. The separation is negative, so the
  // object stays a hair nearer than the skin's width and the next rays still touch the surface.
  const float push = reach - nearest.distance + k_colliderSeparation;
  SmartCollision2D collision;
  collision.collider = this;
  collision.contacts[0] = {nearest.normal, this, nearest.point};
  collision.impulse = -outward * push;
  collision.relativeVelocity = m_instantVelocity;
  // Listeners run before this push is applied, and may hear of one side more than once in a solve,
  // as SolveOnce and SolvePair can measure it again.
  OnSideCollision(collision, nearest.collider->Host());
  return push;
}

// A body that the physics move learns that walls stopped it. One that goes where its object is put must get no speed:
// it would go there twice.
void SmartRectCollider2D::SteerBody(const Push& vertical, const Push& horizontal) {
  if (!m_rigidBody2D || m_rigidBody2D->Type() != engine::BodyType::Dynamic) return;
  glm::vec2 velocity = m_rigidBody2D->Velocity();
  const auto stop = [&](float push, Side side) {
    const glm::vec2 outward = glm::normalize(Outward(side));
    const float into = glm::dot(velocity, outward);
    // Only the part into the surface is taken: (3, -4) on a level floor becomes (3, 0), so the
    // slide along it goes on.
    if (push != 0 && into > 0) velocity -= outward * into;
  };
  stop(horizontal.one, Left);
  stop(horizontal.other, Right);
  stop(vertical.one, Bottom);
  stop(vertical.other, Top);
  m_rigidBody2D->SetVelocity(velocity);
}
