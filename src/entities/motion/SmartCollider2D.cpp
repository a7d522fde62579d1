/*
 * Gives ray-based colliders their rays, their messages and their ride on moving platforms; the
 * solving itself is left to subclasses. m_prevPos holds the last solved position and
 * m_movingPlatforms the platforms touched then. A solve first calls RideMovingPlatforms, then
 * collects platforms anew, sets m_prevPos and calls KeepPlaceOnPlatforms, which notes where each
 * platform stands for the next ride.
 */
#include "entities/motion/SmartCollider2D.h"

#include <algorithm>
#include <optional>

#include "core/UpdateOrder.h"
#include "engine/physics/Body.h"

DESCRIBE(SmartContactPoint)
DESCRIBE(SmartCollision2D)
DESCRIBE(SmartCollider2D,
         FIELDS(EnableCollision2D, LayerCollision, OneWayCollisionUp, OneWayCollisionDown, OneWayCollisionLeft,
                OneWayCollisionRight, MovingPlatformCollisionUp, MovingPlatformCollisionDown,
                MovingPlatformCollisionLeft, MovingPlatformCollisionRight, m_updateMode) UPDATES(UpdateOrder::Collider))

// ---- layers

void SmartColliderCore::TryInitialize() {
  // The matrix is read once, so later changes to it count only after another call of Initialize.
  if (!s_isInitialized) Initialize();
}

void SmartColliderCore::Initialize() {
  for (int layer = 0; layer < engine::Layers::kCount; ++layer)
    s_layerCollision2DMask[layer] = engine::Layers::CollidingWith(layer);
  s_isInitialized = true;
}

engine::LayerMask SmartColliderCore::GetCollisionLayerMask2D(int layer) {
  TryInitialize();
  // A layer outside the matrix makes at() throw.
  return s_layerCollision2DMask.at(layer);
}

void SmartCollider2D::ResetLayerCollisions() {
  LayerCollision = SmartColliderCore::GetCollisionLayerMask2D(Host().Layer());
}

// ---- position and moving platforms

void SmartCollider2D::Wake() {
  m_rigidBody2D = Get<engine::Body>();
  m_movingPlatforms.reserve(50);
}

void SmartCollider2D::OnEnable() {
  m_prevPos = Position();
  m_movingPlatforms.clear();
}

// Its object may have been moved since OnEnable.
void SmartCollider2D::Begin() {
  SmartColliderCore::TryInitialize();
  m_prevPos = Position();
}

engine::Body* SmartCollider2D::RigidBody2D() const { return m_rigidBody2D; }

void SmartCollider2D::TeleportTo(glm::vec3 vPos) {
  SetPosition(vPos);
  // Without this, the next solve would take the jump for movement and could stop it at a wall in
  // between.
  m_prevPos = vPos;
  m_movingPlatforms.clear();
}

void SmartCollider2D::Shift(glm::vec2 by) {
  if (by != glm::vec2(0)) SetPosition(Position() + glm::vec3(by, 0));
}

void SmartCollider2D::RideMovingPlatforms() {
  if (m_movingPlatforms.empty()) return;
  glm::vec2 way(0);
  for (const MovingPlatform& ride : m_movingPlatforms)
    if (ride.platform) way += glm::vec2(ride.platform->ToWorld(ride.place) - ride.lastSeen);
  if (way == glm::vec2(0)) return;
  // There is one entry for each touching ray, so two rays on a platform that moved by 1 add up to
  // 2 and give 1 again.
  way /= float(m_movingPlatforms.size());
  Shift(way);
  // The ride isn't the character's own movement, so it must not show in Position() - m_prevPos.
  m_prevPos += glm::vec3(way, 0);
  KeepPlaceOnPlatforms();
}

// lastSeen is computed from the rounded local place, not from m_prevPos. Otherwise a platform at rest would move the
// player by the rounding error.
void SmartCollider2D::KeepPlaceOnPlatforms() {
  for (MovingPlatform& ride : m_movingPlatforms) {
    if (!ride.platform) continue;
    ride.place = ride.platform->ToLocal(m_prevPos);
    ride.lastSeen = ride.platform->ToWorld(ride.place);
  }
}

// ---- rays and messages

// The shared_ptr doesn't own the record, so that a message allocates nothing.
template <class Record>
static void SendUp(engine::Object& touched, engine::OperationName message, const Record& record) {
  // The record is only lent for this call, so a listener that needs it later must copy it.
  const std::shared_ptr<const void> lent(std::shared_ptr<const void>(), &record);
  const engine::Value argument = engine::RecordValue{&Record::StaticClass(), lent};
  touched.SendUp(message, {&argument, 1});
}

void SmartCollider2D::Tell(engine::Object& touched, const SmartCollision2D& collision) {
  static const engine::OperationName kMessage(k_messageOnSmartCollisionStay2D);
  SendUp(touched, kMessage, collision);
}

SmartRaycastHit SmartCollider2D::Cast(glm::vec2 origin, glm::vec2 dir, float dist,
                                      const engine::ContactFilter& filter) const {
  static const engine::OperationName kMessage(k_messageOnSmartTriggerStay2D);
  if (!EnableCollision2D) return {};
  // Most rays meet nothing, so they share one buffer. A trigger's listener may cast rays too: then the hits are copied.
  using Hits = std::array<engine::Hit, 8>;
  static Hits shared;
  // At most eight hits fit. The loop below takes the first solid one that qualifies as the
  // nearest, so it relies on hits sorted by distance.
  const int count = engine::Physics::Ray(origin, dir, dist, filter, shared);
  if (count == 0) return {};
  std::span<const engine::Hit> hits = std::span(shared).first(count);
  std::optional<Hits> copied;
  if (std::ranges::any_of(hits, [](const engine::Hit& hit) { return hit.collider->IsTrigger(); }))
    hits = std::span(copied.emplace(shared)).first(count);

  SmartRaycastHit nearest;
  for (const engine::Hit& hit : hits) {
    engine::Object& object = hit.collider->Host();
    if (&object == &Host()) continue;
    // The loop goes on after the nearest solid hit, so triggers behind it are told as well.
    if (hit.collider->IsTrigger())
      SendUp(object, kMessage, SmartContactPoint{hit.normal, Get<SmartCollider2D>(), hit.point});
    else if (!nearest && hit.distance > 0)
      nearest = {hit.collider, hit.collider->AttachedBody(), hit.distance, hit.normal, hit.point};
  }
  return nearest;
}
