#include "enemies/framework/TreeWalkerBehaviour.h"

#include "enemies/framework/EnemyAnimatorInyector.h"
#include "engine/scene/Time.h"

DESCRIBE(TreeWalkerBehaviour, FIELDS(ActivationDistance, MaxVisibleHeight, MinAttackDistance, AttackCoolDown, Awaken)
                                  CALLS(TargetCanBeVisible, ResetCoolDown))

void TreeWalkerBehaviour::OnUpdate() {
  if (IsDead()) return;
  if (!IsAttacking()) _currentAttackLapse += engine::Time::delta;
  if (Awaken || GotParry || DistanceToTarget() > ActivationDistance) return;
  Awaken = true;
  StartBehaviour();
}

void TreeWalkerBehaviour::Attack() {
  if (TurningAround) return;
  StopMovement();
  if (_currentAttackLapse < AttackCoolDown) return;
  ResetCoolDown();
  Entity->AnimatorInyector->Attack();
}

void TreeWalkerBehaviour::Execution() {
  EnemyBehaviour::Execution();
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
