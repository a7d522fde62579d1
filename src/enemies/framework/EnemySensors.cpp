/*
 * Probes the surroundings of an enemy or another entity and writes the findings where other code
 * reads them. The floor checker casts rays in each frame and fills its own flags and the enemy's
 * status; the bumper reads those flags to decide whether the enemy stands, and then moves it in a
 * sequence of its own. The cliff sensor casts rays in the physics step and again in Tick, sharing
 * the stored hits between the two. The last class keeps a sensor's object turned with its entity.
 */
#include "enemies/framework/EnemySensors.h"

#include <cmath>

#include "core/LogicManager.h"
#include "core/UpdateOrder.h"
#include "core/util/GameplayUtils.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/EntityMotionChecker.h"
#include "engine/scene/Time.h"
#include "entities/DeathFall.h"
#include "entities/combat/DamageArea.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/Zerizazu.h"

using engine::Physics;

// ---- EnemyFloorChecker

DESCRIBE(EnemyFloorChecker,
         FIELDS(FloorLayerMasks, CurrentGroundDetection, CurrentSideRangeDetection) UPDATES(UpdateOrder::FloorProbes))

void EnemyFloorChecker::Wake() { _feetBoxCollider = Get<engine::BoxCollider>(); }

void EnemyFloorChecker::Begin() {
  _enemy = Host().GetAbove<Enemy>();
  _half = _feetBoxCollider->WorldBounds().Size() / 2.f;
  if (!_enemy) return;
  _enemySmartPlatformCollider = _enemy->Host().GetBelow<SmartPlatformCollider>();
  if (_enemySmartPlatformCollider)
    _enemySmartPlatformCollider->OnSideCollision.Add(this, &EnemyFloorChecker::OnSideCollision);
}

void EnemyFloorChecker::Tick() {
  if (!_enemy) return;
  // Stricter than the controller's own answer, which goes into the status below: at an edge with
  // floor under one side, this is false.
  IsGrounded = StandsOnFloor();
  IsSideBlocked = HasWallBehind();
  if (!_enemy->Controller) return;
  _enemy->Status.IsGrounded = _enemy->Controller->IsGrounded();
  // In the air the last slope angle is kept.
  if (_enemy->Controller->IsGrounded() && _enemySmartPlatformCollider)
    _enemy->SlopeAngle = _enemySmartPlatformCollider->CalculateSlopeAngle();
}

bool EnemyFloorChecker::StandsOnFloor() const {
  const DamageArea* body = _enemy->EntityDamageArea;
  if (!body) return false;
  const glm::vec2 middle = body->Center(), aside = glm::vec2(body->Host().Right()) * _half.x;
  // Nearly always the floor is close, and short rays are much cheaper.
  constexpr float kClose = 2.5f;
  const auto floorBelow = [&](glm::vec2 from) {
    // The long ray is cast only when the short one misses, so the result is the same as with the
    // long ray alone.
    return (CurrentGroundDetection > kClose && ProbeGround(from, kClose, FloorLayerMasks)) ||
           ProbeGround(from, CurrentGroundDetection, FloorLayerMasks);
  };
  return floorBelow(middle + aside) && floorBelow(middle - aside);
}

bool EnemyFloorChecker::HasWallBehind() const {
  constexpr float kHeights = 3;
  const engine::Rect feet = _feetBoxCollider->WorldBounds();
  const glm::vec2 back = glm::vec2(Host().Right()) * -SignOf(_enemy->Status.Orientation);
  // The ray starts at the rear edge of the feet and above them: with a box 0.2 high, half is 0.1
  // and the start lies 0.3 over its top.
  const glm::vec2 from = glm::vec2(feet.Centre().x, feet.high.y + kHeights * _half.y) + back * _half.x;
  return bool(Physics::Ray(from, back, CurrentSideRangeDetection, FloorLayerMasks));
}

void EnemyFloorChecker::OnSideCollision(const SmartCollision2D& collision, engine::Object& touched) {
  static const int floor = engine::Layers::Find("Floor"), oneWay = engine::Layers::Find("OneWayDown");
  if (touched.Layer() == floor || touched.Layer() == oneWay)
    EnemyFloorCollisionNormal = glm::vec3(collision.contacts[0].normal, 0);
}

void EnemyFloorChecker::ContactEnter(engine::Collider& other) {
  static const int trap = engine::Layers::Find("Trap");
  if (other.Host().Layer() == trap && other.Host().tag == DeathFall::SPIKE_TRAP_TAG) OnTrapFall();
}

// ---- EnemyBumper

DESCRIBE(EnemyBumper, FIELDS(_enemyBoxCollider, enemyLayer, bumperForce))

void EnemyBumper::Wake() {
  if (_enemyBoxCollider) widthCollider = _enemyBoxCollider->WorldBounds().Size().x / 2;
}

void EnemyBumper::Begin() {
  EnemyBumperIsActive = true;
  enemy = Host().GetAbove<Enemy>();
  if (enemy) _enemyController = enemy->Host().GetBelow<PlatformCharacterController>();
  _zerizazu = Core::Logic->Zerizazu;
}

void EnemyBumper::IncludeEnemyLayer(bool include) {
  if (_enemyBoxCollider && _enemyBoxCollider->Enabled() != include) _enemyBoxCollider->SetEnabled(include);
}

void EnemyBumper::Tick() {
  // The collider is off in the air, so a jumping or falling enemy is not pushed.
  if (_enemyController) IncludeEnemyLayer(_enemyController->IsGrounded());
}

bool EnemyBumper::PlayerStands() const { return _zerizazu && _zerizazu->Status.IsGrounded; }

// Who can't be struck lies hidden, and who is stunned waits behind the figure of the finishing move.
bool EnemyBumper::EnemyStands() const {
  if (!enemy || enemy->Status.Dead || enemy->IsStunt) return false;
  // A disabled hurt box marks an enemy that can't be struck.
  if (enemy->DamageArea && !enemy->DamageArea->DamageAreaCollider()->Enabled()) return false;
  return enemy->EnemyFloorChecker ? enemy->EnemyFloorChecker->IsGrounded : enemy->Status.IsGrounded;
}

float EnemyBumper::PlayerDistance() const {
  return glm::distance(glm::vec2(_zerizazu->Position()), glm::vec2(Position()));
}

void EnemyBumper::ContactStay(engine::Collider& other) {
  if (!EnemyBumperIsActive || _push || !enemyLayer.Has(other.Host().Layer())) return;
  // PlayerStands comes first because it also checks that there is a player; the calls after it
  // rely on that.
  if (!PlayerStands() || _zerizazu->Status.Dead || _zerizazu->IsDashing()) return;
  if (!EnemyStands()) return;
  const float touching = other.WorldBounds().Size().x / 2 + widthCollider;
  // The push ends farther out than it starts, or it would flicker on and off at the border. With
  // half widths of 0.5 and 0.5, touching is 1: it starts within 1.25 and ends beyond (1 + 0.5) *
  // 1.25 = 1.875.
  if (PlayerDistance() <= touching * kReach) Start(Push((touching + widthCollider) * kReach), _push);
}

bool EnemyBumper::HasRoom(float way) const {
  constexpr float kKnee = 0.5f, kStep = 0.2f;
  if (!enemy->MotionChecker) return true;
  // The bumper is narrower than the body, which rests a skin's width away from a wall.
  const SmartPlatformCollider* body = _enemyController ? _enemyController->SmartPlatformCollider() : nullptr;
  // With the step added below, the probe reaches 0.1 past the body and its skin: a body 1 wide
  // with a skin of 0.05 gives 0.45, and 0.65 in all.
  const float half = body ? body->Size().x / 2 + body->m_skinRightWidth - kStep / 2 : widthCollider;
  const glm::vec2 knee = glm::vec2(Position()) + glm::vec2(0, kKnee), side(way, 0);
  const float beside = std::max(half, widthCollider) + kStep;
  glm::vec2 met;
  // The wall is looked for at knee height, the floor from the bumper's own position.
  return !enemy->MotionChecker->HitsBlockInPosition(knee, side, beside, met) &&
         enemy->MotionChecker->HasFloorBeside(Position(), way * beside);
}

// Where a wall or an edge leaves too little room behind it, it comes out on the player's other side.
engine::Sequence EnemyBumper::Push(float limit) {
  // Away from the player; at equal x it goes to the left.
  float way = _zerizazu->Position().x >= Position().x ? -1 : 1;
  for (bool turned = false;;) {
    co_await engine::EndOfFrame();
    if (!PlayerStands() || PlayerDistance() > limit) co_return;
    if (!HasRoom(way)) {
      way = -way;
      // One change of side is allowed in a whole push. A second one, or no room on the other side
      // either, ends it, so that the enemy can't swing to and fro between two obstacles.
      if (std::exchange(turned, true) || !HasRoom(way)) co_return;
    }
    // The bumper sits on a child object, so its parent is moved and carries it along.
    engine::Object& body = *Host().Parent();
    body.SetPosition(body.Position() + glm::vec3(way * bumperForce * engine::Time::delta, 0, 0));
  }
}

// ---- CliffSensor

DESCRIBE(CliffSensor, FIELDS(targetLayer, cliffScopeDetection, vanishingPointDistance))

void CliffSensor::Wake() { entity = Host().GetAbove<Entity>(engine::Search::All); }

bool CliffSensor::Probe() {
  rayCasts = {ProbeAhead(Position(), EntityOrientation::Right, cliffScopeDetection, targetLayer),
              ProbeAhead(Position(), EntityOrientation::Left, cliffScopeDetection, targetLayer)};
  if (rayCasts[0]) hitSide = EntityOrientation::Right;
  // With markers on both sides, the left one wins. Without a hit hitSide keeps its old value, so
  // it means something only together with a true result.
  if (rayCasts[1]) hitSide = EntityOrientation::Left;
  return rayCasts[0] || rayCasts[1];
}

bool CliffSensor::IsFacingCliffLede() const { return entity && entity->Status.Orientation == hitSide; }

void CliffSensor::PhysicsStep() {
  if (entity) entity->SetFlag("NEARBY_CLIFF", Probe());
}

void CliffSensor::Tick() {
  if (!entity) return;
  bool onEdge = false;
  for (const engine::Hit& hit : rayCasts) {
    if (!hit || onEdge) continue;
    currentDistanceToCliffLede = hit.distance;
    // The right ray is read first; once it is near enough, the left one is skipped.
    onEdge = hit.distance <= vanishingPointDistance;
  }
  // The order matters: Probe renews hitSide before IsFacingCliffLede compares it. The distance in
  // onEdge comes from the rays stored before this call.
  entity->Status.IsOnCliffLede = Probe() && onEdge && IsFacingCliffLede();
}

// ---- EnemySensor

DESCRIBE(EnemySensor)

void EnemySensor::Begin() {
  entity = Host().GetAbove<Entity>();
  // Turned before the subclass starts, so that its first look already goes to the right side.
  Follow();
  InheritedStart();
}

void EnemySensor::Tick() {
  Follow();
  InheritedUpdate();
}

void EnemySensor::Follow() {
  const bool left = entity && entity->Status.Orientation == EntityOrientation::Left;
  // The half turn is added to the present rotation, so it may run only when the facing changes;
  // repeated in each frame, it would flip the sensor back and forth. Without an entity the object
  // stays as authored.
  if (left == reversePos) return;
  reversePos = left;
  constexpr float kHalfTurn = 3.14159265f;
  Host().SetLocalRotation(Host().LocalRotation() * glm::angleAxis(kHalfTurn, glm::vec3(0, 1, 0)));
}
