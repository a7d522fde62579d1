/*
 * Watches the player's surroundings with short probes and contact callbacks. CheckBlock runs once
 * a frame: it probes the ground under his feet, then both sides, and if he stands on a spot fit
 * for a respawn, hands that spot to LevelManager. The contacts follow ladders and floors
 * separately and are passed on through the emitter's notify calls. Both paths share the player's
 * platform collider, whose skin offset changes while he stands at a ladder.
 */
#include "player/FloorDistanceChecker.h"

#include "core/GameConstants.h"
#include "core/UpdateOrder.h"
#include "core/util/GameplayUtils.h"
#include "engine/picture/CameraRig.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tween.h"
#include "entities/DeathFall.h"
#include "entities/motion/SmartPlatformCollider.h"
#include "levels/LevelManager.h"
#include "player/CheckTrap.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "player/abilities/Dash.h"
#include "world/terrain/Ladder.h"
#include "world/terrain/NoSafePosition.h"

DESCRIBE(FloorDistanceChecker,
         FIELDS(layerGroundedCollision, layerSearchSafeCollision, layerEnemyCollision, oneWayDownLayers, LayerFloor,
                rayLength) CALLS(IncreaseSkinWidth) UPDATES(UpdateOrder::FloorProbes))

Core::GenericEvent FloorDistanceChecker::OnStepLadder;

// The owner has to be a Zerizazu with a damage area and a SmartPlatformCollider. The collider's
// size is taken here as the full one, so nothing may have narrowed it before.
void FloorDistanceChecker::OnStart() {
  _ladderLayer = engine::Layers::Find("Ladder");
  _enemyLayer = engine::Layers::Find("Enemy");
  _zerizazu = dynamic_cast<Zerizazu*>(EntityOwner.Get());
  playerBoxCollider = _zerizazu->DamageArea->DamageAreaCollider();
  playerSmartCollider = _zerizazu->Get<SmartPlatformCollider>();
  playerSmartColliderDefaultSize = playerSmartCollider->Size();
  playerSmartColliderReducedSize = {0.1f, playerSmartColliderDefaultSize.y};
  playerSmartCollider->OnSideCollision.Add(this, &FloorDistanceChecker::player_OnSideCollision);
  _camera = engine::Scene::FindAny<engine::CameraRig>();
}

// Switches between two fixed sizes, so repeated calls don't add up: true restores the full width,
// false leaves 0.1 units of it. The height stays the same.
void FloorDistanceChecker::IncreaseSkinWidth(bool increase) {
  playerSmartCollider->SetSize(increase ? playerSmartColliderDefaultSize : playerSmartColliderReducedSize);
}

// ---- in every frame

void FloorDistanceChecker::OnUpdate() { CheckBlock(); }

void FloorDistanceChecker::CheckBlock() {
  const engine::Rect box = playerBoxCollider->WorldBounds();
  halfWidth = box.Size().x / 4;
  const EntityOrientation facing = _zerizazu->Status.Orientation;
  ProbeFeet(facing);
  ProbeSides(box.Centre(), facing);
  // Has to follow ProbeFeet, which refreshes IsGrounded and the _ground that RememberSafePosition
  // reads; halfWidth must be set by then, too.
  if (StandsStill() && IsSafeOnBothSides()) RememberSafePosition();
  _zerizazu->SetFlag("SIDE_BLOCKED", IsSideBlocked);
  _zerizazu->SetFlag("FRONT_BLOCKED", isFrontBlocked);
}

// Looks for ground below his rear foot, so that he doesn't count as standing beyond an edge.
void FloorDistanceChecker::ProbeFeet(EntityOrientation facing) {
  constexpr float kDepth = 1.2f;
  const glm::vec2 foot = glm::vec2(Position()) - glm::vec2(SignOf(facing) * halfWidth, 0);
  const auto probe = [&](engine::LayerMask ground) {
    const engine::Hit hit = ProbeGround(foot, kDepth, ground);
    // A miss keeps the previous ground. The one-way probe runs second, so a board that it finds
    // replaces the ground of the first probe.
    if (hit) _ground = hit;
    return bool(hit);
  };
  IsGrounded = probe(layerGroundedCollision);
  oneWayDownCollision = probe(oneWayDownLayers);
}

// The two probes start at different distances from the middle. With a hurt box 2 units wide,
// halfWidth is 0.5: the front probe starts 0.25 ahead, the rear one 0.5 behind.
void FloorDistanceChecker::ProbeSides(glm::vec2 middle, EntityOrientation facing) {
  const glm::vec2 front(SignOf(facing) * halfWidth, 0);
  const engine::Hit ahead = ProbeAhead(middle + front / 2.f, facing, rayLength, layerEnemyCollision);
  isFrontBlocked = IsFrontBlocked(ahead);
  IsSideBlocked = bool(ProbeAhead(middle - front, Opposite(facing), rayLength, layerGroundedCollision));
}

// Enemies don't count, since the player can push past them.
bool FloorDistanceChecker::IsFrontBlocked(const engine::Hit& hit) const {
  if (!hit) return false;
  const int layer = hit.collider->Host().Layer();
  return layer != _enemyLayer && layerEnemyCollision.Has(layer);
}

// ---- where a death can bring the player back to

bool FloorDistanceChecker::StandsStill() const {
  // Speed isn't tested, so a running player passes as well. Ground found by the one-way probe
  // alone isn't enough.
  return IsGrounded && !_zerizazu->Status.Dead && !_zerizazu->IsClimbingLadder() && !_zerizazu->IsStickedOnWall() &&
         !(_zerizazu->Dash && _zerizazu->Dash->IsUpperBlocked()) &&
         !(_zerizazu->TrapChecker && _zerizazu->TrapChecker->DeathBySpike);
}

// Both sides must pass, so a spot with ground on one side alone, as at an edge, isn't remembered.
bool FloorDistanceChecker::IsSafeOnBothSides() const {
  const glm::vec3 here = Position();
  const float aside = halfWidth * GameConstants::SAFE_HORIZONTAL_ADDITION_TO_CHECK;
  return CheckPositionToBeSafe(here.x + aside, here.y) && CheckPositionToBeSafe(here.x - aside, here.y);
}

bool FloorDistanceChecker::CheckPositionToBeSafe(float x, float y) const {
  constexpr float kDepth = 1.1f;
  const glm::vec2 place(x, y);
  const engine::Hit ground = ProbeGround(place, kDepth, layerSearchSafeCollision);
  if (!ground) return false;
  engine::Object& object = ground.collider->Host();
  // Refuses ground that is marked as unfit, that a tween is moving and so may be elsewhere at the
  // respawn, or that is itself a trap.
  if (object.Get<INoSafePosition>() || engine::Tween::Moves(object) || object.tag == DeathFall::SPIKE_TRAP_TAG ||
      object.tag == DeathFall::ABYSS_TRAP_TAG)
    return false;
  // Without a camera or with its limits off, the ground alone decides. Otherwise a border counts
  // if its own switch is set, and a place exactly on it still passes.
  if (!_camera || !_camera->limits.use) return true;
  const engine::RigLimits& limits = _camera->limits;
  return !(limits.useLeft && place.x < limits.left) && !(limits.useRight && place.x > limits.right) &&
         !(limits.useBottom && place.y < limits.bottom) && !(limits.useTop && place.y > limits.top);
}

// Takes his own position and corrects its height. For example, he is at x 10 and the probe hit a
// slope at (9.5, 2) with the normal (-0.6, 0.8): the height becomes 2 + 0.5 * 0.6 / 0.8 = 2.375.
// The test for normal.y > 0 also prevents a division by zero; if neither case fits, his own height
// stays.
void FloorDistanceChecker::RememberSafePosition() {
  glm::vec3 place = _zerizazu->Position();
  if (_ground && _ground.distance == 0)
    place.y = _ground.collider->WorldBounds().high.y;  // he jumps or drops through a board
  else if (_ground && _ground.normal.y > 0)
    // It lies below his rear foot, so on a slope the height below his middle is computed.
    place.y = _ground.point.y - (place.x - _ground.point.x) * _ground.normal.x / _ground.normal.y;
  Core::LevelManager->SetPlayerSafePosition(place);
}

// ---- what it touches

void FloorDistanceChecker::player_OnSideCollision(const SmartCollision2D& collision, engine::Object& other) {
  if (layerGroundedCollision.Has(other.Layer())) bottomNormalCollision = collision.contacts[0].normal;
  _zerizazu->SetFlag("SIDE_BLOCKED", false);
}

void FloorDistanceChecker::ContactEnter(engine::Collider& other) {
  const int layer = other.Host().Layer();
  if (layer == _ladderLayer && OnStepLadder.Count() > 0) {
    OnStepLadder(&other);
    // Depends on a listener: with nobody subscribed to OnStepLadder, touching a ladder leaves this
    // false.
    _stepsOnLadder = true;
  }
  if (LayerFloor.Has(layer)) IsOnFloorPlatform = true;
  OnTriggerEnter2DNotify(other);
}

void FloorDistanceChecker::ContactStay(engine::Collider& other) {
  const int layer = other.Host().Layer();
  // The floor rays now start at the collider's edge instead of a tenth inside it, until
  // LeaveLadder puts kSkinOffset back.
  if (layer == _ladderLayer && _zerizazu->Status.IsGrounded) playerSmartCollider->m_skinBottomOff01 = 0;
  OnTriggerStay2DNotify(other);
  // If he touches two floors and leaves one, ContactExit clears the flag; the contact that remains
  // sets it again here.
  if (LayerFloor.Has(layer)) IsOnFloorPlatform = true;
}

void FloorDistanceChecker::ContactExit(engine::Collider& other) {
  const int layer = other.Host().Layer();
  // A ladder has left its layer if he drops through a board beside it.
  if (layer == _ladderLayer || other.Get<Ladder>()) LeaveLadder();
  if (LayerFloor.Has(layer)) IsOnFloorPlatform = false;
  OnTriggerExit2DNotify(other);
}

// There is no ContactExit then.
void FloorDistanceChecker::OnTraitDisable() {
  LeaveLadder();
  IsOnFloorPlatform = false;
}

void FloorDistanceChecker::LeaveLadder() {
  // The collider is unknown until OnStart, and the trait may be disabled before that.
  if (playerSmartCollider) playerSmartCollider->m_skinBottomOff01 = kSkinOffset;
  _stepsOnLadder = false;
}
