/*
 * Moves a boss by dash, jump or teleport. Dash and jump share a pattern: stop the running
 * movement, arm, work out the end point, then run a sequence held by _movement. Its steps place
 * the due entries; its end disarms, shakes the camera and tells the listeners. The contact
 * listener stays subscribed throughout, and currentlyDealsDamage decides whether a contact hurts.
 * The teleport stands apart: it has no hit, and waits before it moves the object.
 */
#include "enemies/attacks/MovingAttacks.h"

#include "camera/CameraManager.h"
#include "core/util/GameplayUtils.h"
#include "engine/math/Spline.h"
#include "engine/physics/Physics.h"
#include "engine/picture/RigShaker.h"
#include "entities/Entity.h"
#include "entities/combat/Weapon.h"
#include "projectiles/Projectile.h"
#include "screen/ShockwaveManager.h"

DESCRIBE(MovingAttack, FIELDS(dealsDamage, unavoidable, damage, objectsToInstantiate, screenshakeOnEnd, vibrato,
                              shakeForce, shakeDuration))
DESCRIBE(BossDashAttack,
         FIELDS(curve, dashDuration, useSpeed, speed, checkCollisions, collisionMask, dashAlongGround,
                rotateTowardsDirection, instantiateOnCollision, unblockable, stopsOnBlock, dealsDamageOnStart))
DESCRIBE(BossJumpAttack, FIELDS(jumpCurve, easingCurve, moveSeconds, groundLayerMask, instantiateOnEnd, ShockWaveOnEnd))
DESCRIBE(BossTeleportAttack, FIELDS(teleportTime, instantiateOnTeleportOut, instantiateOnTeleportIn))

void MovingAttack::OnStart() {
  EnemyAttack::OnStart();
  AttackArea = Host().GetBelow<::AttackArea>();
  // An attack without an area below it still moves, but hurts nobody by contact.
  if (AttackArea) AttackArea->OnEnter.Add(this, &MovingAttack::OnContact);
  if (dealsDamage) CreateHit();
  _placed = MomentPlacer::ClaimPools(objectsToInstantiate, 1);
}

void MovingAttack::SetDamage(int amount) {
  if (amount < 0) return;
  damage = amount;
  CreateHit();
}

void MovingAttack::OnContact(ICollisionEmitter&, const Collider2DParam& contact) {
  if (!currentlyDealsDamage) return;
  // Has to come before Damage, so that the hit already carries its guard callback when the victim
  // receives it.
  BeforeContact();
  if (auto* victim = contact.Collider2DArg->Host().GetAbove<IDamageable>()) victim->Damage(_hit);
}

void MovingAttack::ShakeAtEnd(glm::vec2 direction, float randomness, float smoothness) const {
  if (!screenshakeOnEnd || !CameraManager::Instance) return;
  CameraManager::Instance->RigShake->Shake({.seconds = shakeDuration,
                                            .strength = shakeForce * direction,
                                            .vibrato = vibrato,
                                            .randomness = randomness,
                                            .smoothness = smoothness});
}

// ---- the dash

void BossDashAttack::OnStart() {
  MovingAttack::OnStart();
  EntityOwner->OnDeath.Add(this, &BossDashAttack::OnOwnerDeath);
  // Joins the base's claims. Splicing relinks the list nodes, so no PoolClaim is copied or moved.
  _placed.splice(_placed.end(), MomentPlacer::ClaimPools(instantiateOnCollision, 1));
}

void BossDashAttack::OnOwnerDeath() { StopDash(_parentToMove); }

void BossDashAttack::CreateHit() {
  HitFields fields = WeaponHitFields();
  fields.unavoidable = unavoidable;
  fields.unblockable = unblockable;
  _hit = fields.BuildHit(&EntityOwner->Host(), float(damage));
}

void BossDashAttack::Dash(engine::Object& parentToMove, glm::vec2 direction, float distance, float offset,
                          bool updateHit) {
  if (updateHit) CreateHit();
  _movement.Stop();
  if (_parentToMove) DealInitialHit();  // so never at the first dash
  Arm();
  _parentToMove = &parentToMove;
  _dashDir = direction;
  const glm::vec2 from = parentToMove.Position();
  // The distance runs along the unit direction, while the offset below is multiplied by the
  // direction as given. With direction (2, 0), distance 6, offset 0.5 and a wall 4 ahead, the
  // target is first 6 away, then 4 - 1 = 3.
  _targetPoint = parentToMove.Position() + glm::vec3(Projectile::Unit(direction) * distance, 0);
  StandOnGround();
  StopShortOfObstacle(from + kAboveFeet, direction * offset);
  // Worked out after the target may have been cut short, so a shorter way takes less time: 3 units
  // at speed 6 last 0.5 seconds. A speed of 0 falls back to dashDuration and is never divided by.
  Move(useSpeed && speed > 0 ? glm::distance(from, glm::vec2(_targetPoint)) / speed : dashDuration);
}

void BossDashAttack::DashToPoint(engine::Object& parentToMove, glm::vec2 point, float offset) {
  _movement.Stop();
  Arm();
  if (dealsDamage) DealInitialHit();
  _parentToMove = &parentToMove;
  const glm::vec2 from = parentToMove.Position();
  _dashDir = point - from;
  _targetPoint = glm::vec3(point, 0);
  StopShortOfObstacle(from, Projectile::Unit(_dashDir) * offset);
  // Comes after the wall check, which therefore looks toward the point as given. The dash then
  // ends at the height of the ground below its start.
  if (const std::optional<float> ground = StandOnGround()) _targetPoint.y = *ground;
  Move(dashDuration);
}

void BossDashAttack::DealInitialHit() {
  if (auto* weapon = dealsDamageOnStart ? Host().GetBelow<Weapon>() : nullptr) weapon->Attack(_hit);
}

std::optional<float> BossDashAttack::StandOnGround() {
  if (!dashAlongGround) return {};
  // Starts slightly above the feet, so that an object standing right on the surface still finds
  // it. The probe is below the moved object, but what is put on the ground is this attack's own
  // object.
  const engine::Hit ground = ProbeGround(glm::vec2(_parentToMove->Position()) + kAboveFeet, 1, collisionMask);
  if (!ground) return {};
  SetPosition(glm::vec3(ground.point, 0));
  return ground.point.y;
}

void BossDashAttack::StopShortOfObstacle(glm::vec2 from, glm::vec2 back) {
  const engine::Hit wall =
      checkCollisions ? engine::Physics::Segment(from, _targetPoint, collisionMask) : engine::Hit();
  // Kept until the dash ends, when it decides whether instantiateOnCollision is placed. Without
  // checkCollisions the empty hit makes it false.
  willStopOnCollision = bool(wall);
  if (wall) _targetPoint = glm::vec3(wall.point - back, 0);
}

void BossDashAttack::Move(float seconds) {
  if (rotateTowardsDirection) currentRotatingFunction(*_parentToMove, _targetPoint);
  _placer.Restart();
  Start(GameplayUtils::LerpMoveWithCurve(*_parentToMove, _parentToMove->Position(), _targetPoint, curve, seconds,
                                         {this, &BossDashAttack::OnDashFinished},
                                         {this, &BossDashAttack::OnDashAdvanced}),
        _movement);
}

void BossDashAttack::OnDashAdvanced(float value) {
  // The progress is the curve's value, not the share of time: an entry at 0.5 appears halfway
  // along the way, however late the easing gets there.
  _placer.PlaceDue(objectsToInstantiate, value, *_parentToMove, _dashDir, EntityOwner);
  OnDashAdvancedEvent(value);
}

void BossDashAttack::BeforeContact() {
  // Set again at each contact, because CreateHit replaces the whole of _hit and the callback with
  // it.
  if (stopsOnBlock) _hit.OnGuardCallback = {this, &BossDashAttack::OnDashGuarded};
}

void BossDashAttack::OnDashGuarded(const Hit&) {
  engine::Note("<color=cyan>DASH GUARDED</color>");
  OnDashBlockedEvent(*this);
  StopDash(_parentToMove);
}

void BossDashAttack::StopDash(engine::Object* parentToMove, bool launchFinishedCallback) {
  _movement.Stop();
  // Stopping the sequence does not finish the dash, so its end is run by hand. Without the
  // callback or an object, all that OnDashFinished does is left out, disarming included.
  if (launchFinishedCallback && parentToMove) OnDashFinished(*parentToMove);
}

void BossDashAttack::OnDashFinished(engine::Object& moved) {
  moved.SetRotation(glm::quat(1, 0, 0, 0));
  // Comes before the event, since a listener may start the next dash at once, and disarming later
  // would make that one harmless.
  Disarm();
  ShakeAtEnd(_dashDir, 0.1f, 0.06f);
  if (willStopOnCollision)
    for (const DashAttackInstantiations& entry : instantiateOnCollision)
      MomentPlacer::Place(entry, moved.Position() + glm::vec3(entry.offset, 0), _dashDir, EntityOwner);
  OnDashFinishedEvent();
}

// ---- the jump

void BossJumpAttack::CreateHit() {
  HitFields fields = WeaponHitFields();
  fields.damageElement = ::DamageElement::Normal;
  fields.unavoidable = unavoidable;
  _hit = fields.BuildHit(&EntityOwner->Host(), float(damage));
}

void BossJumpAttack::BeforeContact() { engine::Note("ON ZERIZAZU ENTERS THIS OBJECT AREA: " + Host().name); }

void BossJumpAttack::Use(engine::Object& parentToMove, glm::vec3 targetPoint) {
  constexpr float kWallStep = 0.5f, kAbove = 2, kBelow = 10;
  _movement.Stop();
  _parentToMove = &parentToMove;
  Arm();
  glm::vec2 target = targetPoint;
  // A target within a wall is moved out on the side that the jumper comes from, so that the leap
  // does not end behind the wall.
  if (IsInsideWall(target))
    target = GetPointOutOfWall(target, {parentToMove.Position().x >= target.x ? 1 : -1, 0}, kWallStep);
  const engine::Hit ground = ProbeGround(target + glm::vec2(0, kAbove), kAbove + kBelow, groundLayerMask);
  if (!ground) {
    engine::Error("COULDNT JUMP, THERES NO FLOOR");
    engine::Object::Create("DEBUG_JUMP_ERROR").SetPosition(glm::vec3(target, 0));
    // Still counts as a landing, though the object has not moved, so that whoever waits for
    // OnJumpLanded goes on.
    return OnLanded();
  }
  jumpCurve->SetControlPoint(3, parentToMove.ToLocal(glm::vec3(ground.point, 0)));
  Start(Jump(), _movement);
}

bool BossJumpAttack::IsInsideWall(glm::vec2 p) const {
  // A sideways probe of 0.1, one unit above the point, so the floor under the point does not count
  // as a wall.
  return bool(engine::Physics::Segment(p + glm::vec2(0.1f, 1), p + glm::vec2(0, 1), groundLayerMask));
}

glm::vec2 BossJumpAttack::GetPointOutOfWall(glm::vec2 targetPoint, glm::vec2 dir, float skinWidth) const {
  constexpr int kMostSteps = 100;
  const glm::vec2 step = dir * skinWidth;
  // Each segment is cast backwards, from the farther point to the nearer, to meet the wall's outer
  // face. Take target (10, 0), dir (1, 0), skinWidth 0.5 and a face at x = 10.7. Once the first
  // segment has hit, the one from 11 to 10.5 hits at 10.7, the one from 11.5 to 11 misses, and the
  // result is (11.2, 2), at the probe's height.
  glm::vec2 probe = targetPoint + glm::vec2(0, 2), lastHit{0};
  for (int steps = 0; steps < kMostSteps; ++steps, probe += step) {
    const engine::Hit wall = engine::Physics::Segment(probe + step, probe, groundLayerMask);
    if (!wall) return steps == 0 ? targetPoint : lastHit + step;
    lastHit = wall.point;
  }
  return lastHit;
}

engine::Sequence BossJumpAttack::Jump() {
  _placer.Restart();
  forceJumpEnd = false;
  const glm::vec3 origin = _parentToMove->Position();
  // With moveSeconds at 0 the loop is skipped, so nothing is divided by zero and the object goes
  // straight to the end.
  for (float elapsed = 0; elapsed < moveSeconds && !forceJumpEnd; elapsed += engine::Time::delta) {
    MoveAlongArc(origin, elapsed / moveSeconds, easingCurve.At(elapsed / moveSeconds));
    co_await engine::NextFrame();
  }
  // Frames rarely end exactly on time, so the last step is made explicitly. It also places the
  // entries up to moment 1 that are still due, even after StopJump.
  MoveAlongArc(origin, 1, 1);
  OnLanded();
}

void BossJumpAttack::MoveAlongArc(glm::vec3 origin, float time, float easedTime) {
  if (OnJumpAdvancedEvent.Count()) OnJumpAdvancedEvent(jumpCurve->DirectionAt(time));
  // Entries go by plain time, the position by eased time. They are placed before the move, so
  // where the previous step left the object.
  _placer.PlaceDue(objectsToInstantiate, time, *_parentToMove, std::nullopt, EntityOwner);
  _parentToMove->SetPosition(origin + _parentToMove->ToLocal(jumpCurve->PointAt(easedTime)));
}

void BossJumpAttack::StopJump() {
  // The sequence is left to run on, since it is what brings the object to the end and calls
  // OnLanded.
  forceJumpEnd = true;
  Disarm();
}

void BossJumpAttack::OnLanded() {
  Disarm();  // first, since a listener may jump again
  MomentPlacer::PlaceCopy(instantiateOnEnd, _parentToMove->Position(), EntityOwner);
  ShakeAtEnd({0, -1}, 0.2f, 0);
  OnJumpLanded();
  if (ShockWaveOnEnd && CameraManager::Instance && CameraManager::Instance->ShockwaveManager)
    CameraManager::Instance->ShockwaveManager->Shockwave(Position(), 0.8f, 0.3f, 1.8f);
}

// ---- the teleport

void BossTeleportAttack::OnStart() {
  EnemyAttack::OnStart();
  _waitForSeconds = teleportTime;
}

void BossTeleportAttack::Use(engine::Object& parentToMove, engine::Object& targetTransform, glm::vec3 offset) {
  Start(Teleport(&parentToMove, &targetTransform, offset));
}

engine::Sequence BossTeleportAttack::Teleport(engine::Ref<engine::Object> moved, engine::Ref<engine::Object> target,
                                              glm::vec3 offset) {
  engine::Note("TELEPORT OUT");
  MomentPlacer::PlaceCopy(instantiateOnTeleportOut, moved->Position(), EntityOwner);
  co_await engine::Seconds(_waitForSeconds);
  // The target's position is read after the wait, so a target that has moved meanwhile is still
  // met. If it is gone, the object stays where it is, and the arrival is announced all the same.
  if (target) moved->SetPosition(target->Position() + offset);
  engine::Note("TELEPORT IN");
  MomentPlacer::PlaceCopy(instantiateOnTeleportIn, moved->Position(), EntityOwner);
  OnTeleportInEvent();
}
