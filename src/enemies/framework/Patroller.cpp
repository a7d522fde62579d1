/*
 * Gives pacing enemies their slides, their probes for floor, wall and traps, and their animator
 * flags. The behaviour drives the other parts: for a stun it stops the controller, the tree and
 * any slide before it offers the execution, and Alive starts the tree again. Death reaches it
 * through the entity's OnDeath event, and its own OnDeath follows only if the body was not
 * stunned.
 */
#include "enemies/framework/Patroller.h"

#include "core/util/GameplayUtils.h"
#include "effects/BlobShadow.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/EnemySensors.h"
#include "entities/motion/MotionLerper.h"
#include "entities/motion/PlatformCharacterController.h"

// ---- the body

DESCRIBE(Patroller, CALLS(StopMovementLerping))

void Patroller::OnAwake() {
  HeavyWalker::OnAwake();
  MotionLerper = Get<::MotionLerper>();
  Rigidbody = Get<engine::Body>();
}

void Patroller::OnStart() {
  HeavyWalker::OnStart();
  SetOrientation(EntityOrientation::Left);
  entityCurrentState = EntityStates::Idle;
  EnemyFloorChecker->OnTrapFall.Add(this, &Patroller::OnTrapFall);
}

void Patroller::StopMovementLerping() { MotionLerper->StopIfLerping(); }

void Patroller::SlideAway(const glm::vec3& enemyPos, float distance, float seconds) {
  constexpr float kFlat = 1;  // degrees
  if (Controller->SlopeAngle() > kFlat || MotionLerper->IsLerping()) return;
  MotionLerper->TimeTakenDuringLerp = seconds;
  MotionLerper->distanceToMove = distance;
  // The facing is taken from the attacker towards the body, so the slide leads away from him: with
  // the attacker at x 5 and the body at x 3, it goes left.
  MotionLerper->StartLerping(Host().Right() * SignOf(FacingTowards(enemyPos.x, Position().x)));
}

void Patroller::RecoilFromLastHit() {
  if (DamageArea->LastHit.DamageType == DamageType::Heavy) PushAway(DamageArea->LastHit);
}

void Patroller::TurnToAttacker(const Hit& hit) {
  // Without an attacker there is no side to turn to, and the facing stays as it was.
  if (hit.AttackingEntity) SetOrientationbyHit(hit.AttackingEntity->Position());
}

void Patroller::MakeKinematic() {
  if (Rigidbody->Type() == engine::BodyType::Kinematic) return;
  // The speed is cleared before the switch, so that none is carried over into the kinematic state.
  Rigidbody->SetVelocity({0, 0});
  Rigidbody->SetType(engine::BodyType::Kinematic);
}

void Patroller::RemoveShadow() {
  if (auto* shadow = Host().GetBelow<EntityShadow>()) shadow->RemoveBlobShadow();
}

glm::vec3 Patroller::FloorTangent() const {
  return GetForwardTangent(Host().Right(), EnemyFloorChecker->EnemyFloorCollisionNormal);
}

// ---- its behaviour

DESCRIBE(PatrollerBehaviour, FIELDS(RangeBlockDectection, probePivotHeight))

void PatrollerBehaviour::OnStart() {
  const glm::vec2 size = Host().NeedBelow<engine::BoxCollider>().WorldBounds().Size();
  _myWidth = size.x / 2;
  _myHeight = size.y / 2;
  Entity->OnDeath.Add(this, &PatrollerBehaviour::OnBodyDeath);
}

PatrollerAnimatorInyector& PatrollerBehaviour::Driver() const {
  // The cast is unchecked: the entity's injector must be a PatrollerAnimatorInyector.
  return static_cast<PatrollerAnimatorInyector&>(*Entity->AnimatorInyector);
}

void PatrollerBehaviour::Probe(float halfWidthsAhead, float floorRange) {
  // For a collider 2 wide and 3 high, the stored halves are 1 and 1.5. Probe(2, ...) then starts 2
  // units ahead, and with a probePivotHeight of 4 it starts 4 - 3 = 1 unit above the position.
  const glm::vec2 ahead = glm::vec2(Host().Right()) * SignOf(Entity->Status.Orientation) * halfWidthsAhead * _myWidth;
  const glm::vec2 origin = glm::vec2(Position()) + ahead + glm::vec2(0, probePivotHeight - 2 * _myHeight);
  _probes.Cast(*this, origin, floorRange, RangeBlockDectection);
  TrapDetected = _probes.FoundTrap();
}

void PatrollerBehaviour::WalkAt(float speed) {
  // StopMovement leaves the maximum at 0, so the stick alone would not get the body moving again.
  Entity->Controller->SetMaxWalkingSpeed(speed);
  PushStick();
}

void PatrollerBehaviour::StopMovement() {
  Entity->Controller->SetMaxWalkingSpeed(0);
  Halt();
}

void PatrollerBehaviour::Execution() {
  EnemyBehaviour::Execution();
  StopMovement();
  StopBehaviour();
  Driver().Idle();  // or the hidden body would go on attacking
  BodyAs<Patroller>().StopMovementLerping();
  Entity->OfferExecution();
}

void PatrollerBehaviour::Alive() {
  EnemyBehaviour::Alive();
  Driver().Idle();
  Entity->ComeRoundAtHalfLife();
  StartBehaviour();
}

// The execution shows the death of a stunned body, and needs that body until its move is over.
void PatrollerBehaviour::OnBodyDeath() {
  // The tree stops first, so that none of its tasks can set the body walking again after
  // StopMovement.
  StopBehaviour();
  StopMovement();
  if (!Entity->IsStunt) OnDeath();
}

// ---- its animator

DESCRIBE(PatrollerAnimatorInyector, CALLS(Overthrow))

void PatrollerAnimatorInyector::Idle() {
  for (const engine::AnimatorId flag : {WalkParam, AttackParam, Chasing}) Set(flag, false);
}

void PatrollerAnimatorInyector::Wander() {
  Idle();
  Set(WalkParam, true);
}

void PatrollerAnimatorInyector::SetChasing() {
  Idle();
  Set(Chasing, true);
}

void PatrollerAnimatorInyector::Attack(bool isGrounded) {
  Idle();
  // In the air this sets the flag to false, which leaves the animator with the flags of Idle.
  Set(AttackParam, isGrounded);
}

void PatrollerAnimatorInyector::ParryReaction() {
  Idle();
  Play("ParryReaction");
}

DESCRIBE(PatrollerMoveAnimations, CALLS(PlayFootStep, PlayRunning))

void PatrollerMoveAnimations::SoundOnCamera(std::string_view operation) {
  if (OwnerEntity->Status.IsVisibleOnCamera) BodyAs<Enemy>().Sound(operation);
}

void PatrollerMoveAnimations::OnUpdate() {
  auto& body = BodyAs<Patroller>();
  if (!body.EnemyFloorChecker->IsGrounded) body.StopMovementLerping();
}
