/*
 * Keeps a rectangle out of solid colliders by casting rays from points along its four sides. A
 * solve runs in Tick or PhysicsStep, by the update mode: it rides the platforms of the last solve,
 * pulls the rectangle back from walls that it passed, then pushes it until the skin around it is
 * free. The static pass also collects platforms, reports contacts and steers a dynamic body.
 * Movement, one-way surfaces and the retreat from a squeeze are all measured from m_prevPos. For
 * drawing, the object may stand elsewhere, which AfterDraw takes back.
 */
#include "entities/motion/SmartRectCollider2D.h"

#include <glm/geometric.hpp>

#include "engine/physics/Body.h"
#include "engine/picture/Camera.h"
#include "engine/scene/Time.h"

using engine::LayerMask;

DESCRIBE(SmartRectCollider2D,
         FIELDS(m_skinTopWidth, m_skinBottomWidth, m_skinLeftWidth, m_skinRightWidth, m_skinTopOff01, m_skinBottomOff01,
                m_skinLeftOff01, m_skinRightOff01, m_hSkinSubdivisions, m_vSkinSubdivisions, m_center, m_size,
                m_pixelSnapEnabled, m_pixelToUnits))

static constexpr float kStill = 0.00001f;  // less is no movement

// ---- shape

void SmartRectCollider2D::SetCenter(glm::vec2 center) {
  m_center = center;
  FollowShape();
}

void SmartRectCollider2D::SetSize(glm::vec2 size) {
  m_size = size;
  FollowShape();
}

void SmartRectCollider2D::FollowShape() {
  const auto changed = [](glm::vec2 by) { return glm::dot(by, by) >= kStill * kStill; };
  if (changed(m_size - m_prevSize) || changed(m_center - m_prevCenter)) UpdateCheckPoints();
}

void SmartRectCollider2D::UpdateCheckPoints() {
  m_prevCenter = m_center;
  m_prevSize = m_size;
  const glm::vec2 low = m_center - m_size / 2.f, high = m_center + m_size / 2.f;
  const auto place = [this](Side side, int between, glm::vec2 from, glm::vec2 to) {
    const SideRays rays = Rays(side);
    // Both corners get a point: 2 subdivisions make last 3, with points at 0, 1/3, 2/3 and 1 of
    // the side. A negative count is taken as 0.
    const int last = std::max(between, 0) + 1;
    rays.vCheckPoints.resize(last + 1);
    rays.vRayContacts.assign(last + 1, false);
    for (int i = 0; i <= last; ++i) rays.vCheckPoints[i] = glm::mix(from, to, float(i) / last);
  };
  place(Side::Left, m_vSkinSubdivisions, low, {low.x, high.y});
  place(Side::Right, m_vSkinSubdivisions, {high.x, low.y}, high);
  place(Side::Top, m_hSkinSubdivisions, {low.x, high.y}, high);
  place(Side::Bottom, m_hSkinSubdivisions, low, {high.x, low.y});
}

// SideRays refers to the members themselves, so writing through it changes them. The entries must
// stand in the order of Side, here as in SkinWidth and Carries.
SmartRectCollider2D::SideRays SmartRectCollider2D::Rays(Side side) {
  const SideRays rays[] = {{m_vTopCheckPoints, m_skinTopRayContacts},
                           {m_vBottomCheckPoints, m_skinBottomRayContacts},
                           {m_vLeftCheckPoints, m_skinLeftRayContacts},
                           {m_vRightCheckPoints, m_skinRightRayContacts}};
  return rays[int(side)];
}

// The result is as long as the scale and turns round with a negative one, so callers normalize it
// where they need a direction.
glm::vec2 SmartRectCollider2D::Outward(Side side) const {
  const glm::vec3 scale = Host().LocalScale();
  switch (side) {
    case Side::Top:
      return Host().Up() * scale.y;
    case Side::Bottom:
      return -Host().Up() * scale.y;
    case Side::Left:
      return -Host().Right() * scale.x;
    case Side::Right:
      return Host().Right() * scale.x;
  }
  return {};
}

float SmartRectCollider2D::SkinWidth(Side side) const {
  const float widths[] = {m_skinTopWidth, m_skinBottomWidth, m_skinLeftWidth, m_skinRightWidth};
  return std::max(widths[int(side)], k_SkinMinWidth);
}

// Moves the start of the rays inwards, in local units: a share of 0.5 at the bottom of a rectangle
// 2 high starts them 1 above its lower edge. They then find surfaces that have already entered it.
glm::vec2 SmartRectCollider2D::SkinOffset(Side side) const {
  const auto share = [](float of) { return std::clamp(of, 0.f, 1.f); };
  switch (side) {
    case Side::Top:
      return {0, -share(m_skinTopOff01) * m_size.y};
    case Side::Bottom:
      return {0, share(m_skinBottomOff01) * m_size.y};
    case Side::Left:
      return {share(m_skinLeftOff01) * m_size.x, 0};
    case Side::Right:
      return {-share(m_skinRightOff01) * m_size.x, 0};
  }
  return {};
}

// ---- solid layers

// The masks name directions of the world, so a mirrored character swaps its own sides.
LayerMask SmartRectCollider2D::OneWay(Side side) const {
  const glm::vec3 scale = Host().LocalScale();
  switch (side) {
    case Side::Top:
      return scale.y < 0 ? OneWayCollisionDown : OneWayCollisionUp;
    case Side::Bottom:
      return scale.y < 0 ? OneWayCollisionUp : OneWayCollisionDown;
    case Side::Left:
      return scale.x < 0 ? OneWayCollisionRight : OneWayCollisionLeft;
    case Side::Right:
      return scale.x < 0 ? OneWayCollisionLeft : OneWayCollisionRight;
  }
  return {};
}

static LayerMask Without(LayerMask layers, LayerMask left) { return LayerMask(layers.bits & ~left.bits); }

LayerMask SmartRectCollider2D::Solid(Side side) const {
  const LayerMask oneWay = OneWayCollisionUp | OneWayCollisionDown | OneWayCollisionLeft | OneWayCollisionRight;
  // A one-way layer is solid only for its own side, even if LayerCollision names it too. With
  // layers A and B solid and B one-way for the lower side, the top meets A, the bottom A and B.
  return Without(LayerCollision, oneWay) | OneWay(side);
}

LayerMask SmartRectCollider2D::Carries(Side side) const {
  const LayerMask carries[] = {MovingPlatformCollisionUp, MovingPlatformCollisionDown, MovingPlatformCollisionLeft,
                               MovingPlatformCollisionRight};
  return carries[int(side)];
}

// A one-way surface stops only a character that comes from its front, and not one that jumps up through it.
// "inside" is how far the surface lies within the rectangle.
bool SmartRectCollider2D::Blocks(Side side, const SmartRaycastHit& hit, glm::vec2 outward, float inside) const {
  if (!OneWay(side).Has(hit.collider2D->Host().Layer())) return true;
  if (glm::dot(hit.normal, -outward) < k_OneSideSlopeNormThreshold) return false;
  // The surface must have been outside at the last solve. After a fall of 0.3, one that lies 0.2
  // inside stops the character; one 0.5 inside was already within the rectangle and lets it pass,
  // as does a one-way surface that the side moves away from.
  const float moved = glm::dot(glm::vec2(Position() - m_prevPos), outward);
  return moved > -kStill && inside <= moved + kStill;
}

// Most sides have nothing before them. One call of AnyNear then saves all their rays.
bool SmartRectCollider2D::MayMeet(const std::vector<glm::vec2>& points, glm::vec2 offset, glm::vec2 reach,
                                  LayerMask layers) const {
  // The box spans the rays of the whole side, however it is turned. It grows by the reach both
  // ways, since the rays for fast movement start behind the points.
  const glm::vec2 first = Host().ToWorld({points.front() + offset, 0}),
                  last = Host().ToWorld({points.back() + offset, 0});
  return engine::Physics::AnyNear({glm::min(first, last) - glm::abs(reach), glm::max(first, last) + glm::abs(reach)},
                                  layers);
}

// ---- solving

void SmartRectCollider2D::Wake() {
  SmartCollider2D::Wake();
  UpdateCheckPoints();
}

void SmartRectCollider2D::OnEnable() {
  SmartCollider2D::OnEnable();
  m_fixPositionBeforeRender = false;
}

void SmartRectCollider2D::PhysicsStep() {
  if (m_updateMode != eUpdateMode::OnFixedUpdate) return;
  // A frame may have several steps. Only the first clears the flag, so a correction made in one of
  // them still counts at drawing.
  if (std::exchange(m_lastFixedUpdateFrameCount, engine::Time::frame) != engine::Time::frame)
    m_fixPositionBeforeRender = false;
  UpdateCollisions();
}

void SmartRectCollider2D::Tick() {
  if (m_updateMode != eUpdateMode::OnUpdate) return;
  UpdateCollisions();
  m_fixPositionBeforeRender = true;
}

void SmartRectCollider2D::ResolveCollisions() {
  FollowShape();
  if (engine::Time::delta > 0) m_instantVelocity = glm::vec2(Position() - m_prevPos) / engine::Time::delta;
  RideMovingPlatforms();
  // The ride needed the old entries. The static pass fills the list again, and
  // KeepPlaceOnPlatforms completes the entries once m_prevPos is final.
  m_movingPlatforms.clear();
  DoSolveDynamicCollisions();
  DoSolveStaticCollisions();
  m_prevPos = Position();
  KeepPlaceOnPlatforms();
  if (m_rigidBody2D) m_prevVelocity = m_rigidBody2D->Velocity();
}

// ---- fast movement, which may pass a wall between two frames

// Solves one axis after the other, so that a landing doesn't end a run, nor a wall a fall.
void SmartRectCollider2D::DoSolveDynamicCollisions() {
  for (const Side positive : {Side::Top, Side::Right}) {
    const glm::vec2 axis = positive == Side::Top ? Host().Up() : Host().Right();
    const float way = glm::dot(glm::vec2(Position() - m_prevPos), axis);
    if (std::abs(way) <= kStill) continue;
    // On a mirrored character the Right side points left, so its Left side leads a movement to the
    // right.
    const bool forward = glm::dot(Outward(positive), axis * way) > 0;
    const Side leading = forward ? positive : positive == Side::Top ? Side::Bottom : Side::Left;
    const float free = _DoSolveDynamicCollisionSide(leading, std::abs(way)).distance;
    // Takes back what isn't free: after a move of 0.5 with 0.2 free, it returns by 0.3. With
    // nothing in the way, the shift is 0.
    Shift(glm::normalize(Outward(leading)) * (free - std::abs(way)));
  }
}

SmartRectCollider2D::DynamicCollisionPoint SmartRectCollider2D::_DoSolveDynamicCollisionSide(Side side, float way) {
  constexpr float kClear = 0.001f;  // units that stay free, more than floats round
  const glm::vec2 outward = glm::normalize(Outward(side));
  DynamicCollisionPoint nearest{way};
  if (!MayMeet(Rays(side).vCheckPoints, {0, 0}, outward * (way + kClear), Solid(side))) return nearest;
  for (const glm::vec2 point : Rays(side).vCheckPoints) {
    const glm::vec2 now = Host().ToWorld({point, 0});
    // The ray starts where the point stood before this movement, so a wall that the point has
    // wholly passed is still found.
    const SmartRaycastHit hit = SmartRaycast(now - outward * way, outward, way + kClear, Solid(side));
    if (hit && Blocks(side, hit, outward, 0))
      nearest = DynamicCollisionPoint::Min(nearest, {std::max(hit.distance - kClear, 0.f), hit.normal});
  }
  return nearest;
}

// ---- keeping the skin free

bool SmartRectCollider2D::SolveSides(bool heightFirst) {
  const glm::vec3 before = Position();
  const auto apply = [this](const Push& push, Side one, Side other) {
    Shift(-glm::normalize(Outward(one)) * push.one - glm::normalize(Outward(other)) * push.other);
  };
  const Push vertical = SolvePair(Side::Bottom, Side::Top);
  // Applied now, the vertical push has already lifted the rectangle out of the ground when the
  // side rays start, so that ground doesn't count as a wall.
  if (heightFirst) apply(vertical, Side::Bottom, Side::Top);
  const Push horizontal = SolvePair(Side::Left, Side::Right);
  if (!heightFirst) apply(vertical, Side::Bottom, Side::Top);
  apply(horizontal, Side::Left, Side::Right);

  SteerBody(vertical, horizontal);
  if (!vertical.Any() && !horizontal.Any()) return false;
  m_fixPositionBeforeRender = true;
  OnCollision(Position() - before, horizontal.stuck, vertical.stuck);
  return true;
}

// Squeezed between both, it goes back to where it was.
SmartRectCollider2D::Push SmartRectCollider2D::SolvePair(Side one, Side other) {
  Push push = SolveOnce(one, other);
  if (std::abs(push.one) <= kStill || std::abs(push.other) <= kStill) return push;
  SetPosition(m_prevPos);
  // The pushes of the first pass are dropped, but its messages and forces have gone out, so a
  // surface may hear of both passes.
  push = SolveOnce(one, other);
  push.stuck = true;
  return push;
}

// The first push moves the rectangle towards the second side, whose rays are longer by as much.
SmartRectCollider2D::Push SmartRectCollider2D::SolveOnce(Side one, Side other) {
  Push push;
  push.one = _DoSolveStaticCollisionSide(one);
  // Longer rays stand in for a push that isn't applied yet: if the bottom needs 0.2, a ceiling 0.1
  // beyond the skin of the top is met and asks for about 0.1.
  push.other = _DoSolveStaticCollisionSide(other, std::abs(push.one));
  if (push.one == 0 && push.other != 0) push.one = _DoSolveStaticCollisionSide(one, std::abs(push.other));
  return push;
}

// Returns how far the rectangle must be pushed back from the nearest surface before that side.
float SmartRectCollider2D::_DoSolveStaticCollisionSide(Side side, float further) {
  const SideRays rays = Rays(side);
  const glm::vec2 skin = Outward(side) * (SkinWidth(side) + further);
  // A side scaled to nothing has no direction, and normalizing it would divide by zero.
  if (!EnableCollision2D || glm::length(skin) <= kStill) {
    rays.vRayContacts.assign(rays.vRayContacts.size(), false);
    return 0;
  }
  const glm::vec2 outward = glm::normalize(skin);
  const glm::vec2 offset = SkinOffset(side);
  const float start = glm::length(offset * glm::vec2(Host().LocalScale()));  // within the rectangle
  const float reach = start + glm::length(skin);
  const LayerMask solid = Solid(side), carries = Carries(side);
  if (!MayMeet(rays.vCheckPoints, offset, outward * reach, solid)) {
    rays.vRayContacts.assign(rays.vRayContacts.size(), false);
    return 0;
  }

  SmartRaycastHit nearest;
  for (size_t i = 0; i < rays.vCheckPoints.size(); ++i) {
    const glm::vec2 from = Host().ToWorld({rays.vCheckPoints[i] + offset, 0});
    const SmartRaycastHit hit = Cast(from, outward, reach, solid);
    // Marks a contact even for a one-way surface that Blocks then lets pass.
    rays.vRayContacts[i] = bool(hit);
    if (!hit || !Blocks(side, hit, outward, start - hit.distance)) continue;
    if (carries.Has(hit.collider2D->Host().Layer())) m_movingPlatforms.push_back({&hit.collider2D->Host()});
    // Each ray passes on its share: at speed 2, 4 rays on the same body add 0.5 each and 2
    // together.
    if (engine::Body* body = hit.rigidbody2D)
      body->AddForce(outward * glm::dot(m_instantVelocity, outward) / float(rays.vCheckPoints.size()), hit.point);
    if (!nearest || hit.distance < nearest.distance) nearest = hit;
  }
  if (!nearest) return 0;

  // With a reach of 0.5 and a surface at 0.3, the side must go back by 0.2, and by
  // k_colliderSeparation on top.
  const float push = reach - nearest.distance + k_colliderSeparation;
  Report(nearest, -outward * push);
  return push;
}

// Runs while the push is only measured: the object hasn't been moved by it yet, and `impulse` is
// what this one side asks for.
void SmartRectCollider2D::Report(const SmartRaycastHit& hit, glm::vec2 impulse) {
  SmartCollision2D collision;
  collision.collider = this;
  collision.gameObject = &Host();
  collision.rigidbody2D = m_rigidBody2D;
  collision.contacts[0] = {hit.normal, this, hit.point};
  collision.impulse = impulse;
  collision.relativeVelocity = m_instantVelocity;
  engine::Object& touched = hit.collider2D->Host();
  Tell(touched, collision);
  OnSideCollision(collision, touched);
}

// Gives a dynamic body the velocity with which its object really moved, without the part that points into a wall. That
// can be measured only in OnFixedUpdate, since some frames have no step of physics. A kinematic body must get none: it
// follows its object, and would move twice.
void SmartRectCollider2D::SteerBody(const Push& vertical, const Push& horizontal) {
  if (!m_rigidBody2D || m_rigidBody2D->Type() != engine::BodyType::Dynamic) return;
  glm::vec2 velocity = m_rigidBody2D->Velocity();
  // Adds the gap between real and expected movement: if the body had 5 at the last solve and the
  // object moved at 3, a velocity of 4.8 now becomes 2.8.
  if (m_updateMode == eUpdateMode::OnFixedUpdate) velocity += m_instantVelocity - m_prevVelocity;
  const auto stop = [&](float push, Side side) {
    const glm::vec2 outward = glm::normalize(Outward(side));
    const float into = glm::dot(velocity, outward);
    if (push != 0 && into > 0) velocity -= outward * into;
  };
  stop(horizontal.one, Side::Left);
  stop(horizontal.other, Side::Right);
  stop(vertical.one, Side::Bottom);
  stop(vertical.other, Side::Top);
  m_rigidBody2D->SetVelocity(velocity);
}

// ---- drawing

// Platforms have moved since the solve, and the camera may be another one.
void SmartRectCollider2D::LateTick() {
  RideMovingPlatforms();
  if (_camera) return;
  _camera = engine::Camera::Main();
  if (!_camera) return;
  _camera->BeforeDraw.Add(this, &SmartRectCollider2D::BeforeDraw);
  _camera->AfterDraw.Add(this, &SmartRectCollider2D::AfterDraw);
}

void SmartRectCollider2D::OnDisable() {
  // If it is disabled between the two draw calls, its real position must be restored before the
  // listener is removed.
  AfterDraw();
  if (!_camera) return;
  _camera->BeforeDraw.Remove(this, &SmartRectCollider2D::BeforeDraw);
  _camera->AfterDraw.Remove(this, &SmartRectCollider2D::AfterDraw);
  _camera = nullptr;
}

void SmartRectCollider2D::BeforeDraw() {
  glm::vec3 shown = m_fixPositionBeforeRender ? m_prevPos : Position();
  // With 16 pixels to a unit, 1.03 becomes 16.48, rounds to 16 and is shown at 1.
  if (m_pixelSnapEnabled && m_pixelToUnits > 0)
    for (int axis = 0; axis < 3; ++axis) shown[axis] = std::nearbyint(shown[axis] * m_pixelToUnits) / m_pixelToUnits;
  if (shown == Position()) return;
  m_preRenderPos = Host().LocalPosition();
  m_preRenderPosSet = true;
  SetPosition(shown);
}

void SmartRectCollider2D::AfterDraw() {
  // Does nothing unless BeforeDraw moved the object, which OnDisable relies on.
  if (std::exchange(m_preRenderPosSet, false)) Host().SetLocalPosition(m_preRenderPos);
}
