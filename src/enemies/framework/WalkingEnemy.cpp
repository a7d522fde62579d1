/*
 * Keeps a walking enemy's grounded flag in step with its platform controller and lands it once,
 * and turns requests to walk, stop or chase into stick input with the matching animation. Chase
 * turns first, then walks or stops. Death goes through the base class before it stops the
 * movement.
 */
#include "enemies/framework/WalkingEnemy.h"

#include "enemies/framework/EnemyAnimatorInyector.h"
#include "entities/motion/PlatformCharacterController.h"

DESCRIBE(WalkingEnemy)

void WalkingEnemy::OnAwake() {
  Enemy::OnAwake();
  Collider = Get<SmartPlatformCollider>();
  Status.CastShadow = true;
}

void WalkingEnemy::OnUpdate() {
  if (!Controller) return;
  Status.IsGrounded = Controller->IsGrounded();
  // std::exchange yields the old value, so he lands on the first update that has a Controller, and
  // not again while Landing stays true.
  if (!std::exchange(Landing, true)) SetPositionAtStart();
}

void WalkingEnemy::SetPositionAtStart() {
  if (gravityScaleOnceLanded) Controller->PlatformCharacterPhysics().SetGravityScale(*gravityScaleOnceLanded);
  LandByController();
}

DESCRIBE(WalkingBehaviour, FIELDS(turning) CALL(Chase, void(glm::vec3)) CALLS(Walk))

void WalkingBehaviour::Walk() {
  PushStick();
  Entity->AnimatorInyector->Walk();
}

void WalkingBehaviour::StopMovement() {
  ReleaseStick();
  Entity->AnimatorInyector->Stop();
}

void WalkingBehaviour::Chase(glm::vec3 position) {
  LookAtTarget(position);
  if (IsHurt() || TurningAround || IsAttacking() || IsDead()) return StopMovement();
  Walk();
}

void WalkingBehaviour::LookAtTarget(glm::vec3 targetPos) {
  if (turning == Turning::Lazy) return EnemyBehaviour::LookAtTarget(targetPos);
  if (turning == Turning::AtOnce) return TurnAtOnce(targetPos);
  const auto facing = targetPos.x > Position().x ? EntityOrientation::Right : EntityOrientation::Left;
  // Without this return, each call during a chase would ask for the turn animation again.
  if (Entity->Status.Orientation == facing) return;
  Entity->SetOrientation(facing, false);
  Entity->AnimatorInyector->TurnAround();
}

void WalkingBehaviour::Death() {
  EnemyBehaviour::Death();
  StopMovement();
}
