/*
 * Starts a walker's tree when its target comes near, spaces out its attacks and halts the tree for
 * a stun. OnUpdate counts the time since the last attack, even before the tree runs, and Attack
 * spends it. Execution and Alive bracket the stun through GotParry.
 */
#include "enemies/framework/TreeWalkerBehaviour.h"

#include "enemies/framework/EnemyAnimatorInyector.h"
#include "engine/scene/Time.h"

DESCRIBE(TreeWalkerBehaviour, FIELDS(ActivationDistance, MaxVisibleHeight, MinAttackDistance, AttackCoolDown, Awaken)
                                  CALLS(TargetCanBeVisible, ResetCoolDown))

void TreeWalkerBehaviour::OnUpdate() {
  if (IsDead()) return;
  CountAttackLapse();
  if (!GotParry) AwakeNearTarget();
}

void TreeWalkerBehaviour::CountAttackLapse() {
  if (!IsAttacking()) _currentAttackLapse += engine::Time::delta;
}

void TreeWalkerBehaviour::AwakeNearTarget() {
  if (Awaken || DistanceToTarget() > ActivationDistance) return;
  Awaken = true;
  StartBehaviour();
}

void TreeWalkerBehaviour::Attack() {
  if (TurningAround) return;
  // The walker stands still even if the cool-down then forbids the attack.
  StopMovement();
  if (_currentAttackLapse < AttackCoolDown) return;
  ResetCoolDown();
  Entity->AnimatorInyector->Attack();
}

void TreeWalkerBehaviour::Execution() {
  EnemyBehaviour::Execution();
  // Keeps OnUpdate from starting the tree during the stun.
  GotParry = true;
  StopBehaviour();
  StopMovement();
  Entity->OfferExecution();
}

void TreeWalkerBehaviour::Alive() {
  EnemyBehaviour::Alive();
  GotParry = false;
  StartBehaviour();
  comesRoundAtHalfLife ? Entity->ComeRoundAtHalfLife() : Entity->ComeRound();
}
