/*
 * Animation states act here on the enemy that owns the animator: entering and leaving them sets
 * and clears flags, while the timed ones count in OnStateUpdate and then call Alive or destroy an
 * object. States derived from EnemyStateBehaviour reach the enemy through Body, which finds it
 * once and keeps it. StuntBehaviour instead starts from the execution object and takes the enemy
 * from there.
 */
#include "enemies/framework/EnemyStates.h"

#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "engine/scene/Time.h"
#include "player/Zerizazu.h"
#include "world/interactables/Execution.h"

using engine::Animator;
using engine::StateInfo;

DESCRIBE(EnemyStateBehaviour)
DESCRIBE(GenericEnemyAttackBehaviour)
DESCRIBE(EnemyTurnBehaviour)
DESCRIBE(EnemyHurtBehaviour)
DESCRIBE(GenericDeathDestructionBehaviour, FIELDS(removedAt))
DESCRIBE(ParryBehaviour, FIELDS(RemainTimeParried))
DESCRIBE(ParryAnimationBehaviour)
DESCRIBE(StuntBehaviour)

Enemy& EnemyStateBehaviour::Body(Animator& animator) {
  // An Enemy must stand above the animator's object, because the result is dereferenced without a
  // test.
  if (!_body) _body = animator.Host().GetAbove<Enemy>(engine::Search::All);
  return *_body;
}

EnemyBehaviour& EnemyStateBehaviour::Behaviour(Animator& animator) { return *Body(animator).EnemyBehaviour; }

void GenericEnemyAttackBehaviour::OnStateEnter(Animator& animator, const StateInfo&) {
  Body(animator).IsAttacking = true;
}
void GenericEnemyAttackBehaviour::OnStateExit(Animator& animator, const StateInfo&) {
  Body(animator).IsAttacking = false;
}

void EnemyTurnBehaviour::OnStateEnter(Animator& animator, const StateInfo&) {
  Body(animator).EnemyBehaviour->TurningAround = true;
}

void EnemyTurnBehaviour::OnStateExit(Animator& animator, const StateInfo&) {
  Enemy& body = Body(animator);
  body.EnemyBehaviour->TurningAround = false;
  // Passes the side that Status already holds, to bring the sprite in line with it once the
  // mirrored clip is over.
  body.SetOrientation(body.Status.Orientation);
}

void EnemyHurtBehaviour::OnStateEnter(Animator& animator, const StateInfo&) { Body(animator).Status.IsHurt = true; }
void EnemyHurtBehaviour::OnStateExit(Animator& animator, const StateInfo&) { Body(animator).Status.IsHurt = false; }

void GenericDeathDestructionBehaviour::OnStateUpdate(Animator& animator, const StateInfo& state) {
  // With removedAt at 0.8 the root goes in the first update at or past 80% of the clip. With 1 the
  // first test fails, and OnStateExit does the work.
  if (removedAt < 1 && state.time >= removedAt) Body(animator).Root->Destroy();
}
void GenericDeathDestructionBehaviour::OnStateExit(Animator& animator, const StateInfo&) {
  Body(animator).Root->Destroy();
}

// Having no player counts as no execution.
static bool PlayerIsExecuting() { return Core::Logic->Zerizazu && Core::Logic->Zerizazu->IsOnExecution; }

void ParryBehaviour::OnStateUpdate(Animator& animator, const StateInfo&) {
  _currentTimeParried += engine::Time::delta;
  // The time runs on during an execution. If RemainTimeParried is 1 and the execution ends at 1.6
  // seconds, Alive is called in the next update, without a new wait.
  if (_currentTimeParried >= RemainTimeParried && !PlayerIsExecuting()) Body(animator).EnemyBehaviour->Alive();
}

void ParryAnimationBehaviour::OnStateEnter(Animator& animator, const StateInfo&) {
  if (!Entity) Entity = animator.Host().GetAbove<::Entity>(engine::Search::All);
  DefaultSpritePosition = Entity->Position();
}
void ParryAnimationBehaviour::OnStateExit(Animator&, const StateInfo&) {
  Entity->SetPosition({DefaultSpritePosition, 0});
}

void StuntBehaviour::OnStateEnter(Animator& animator, const StateInfo&) {
  _execution = animator.Host().GetAbove<::Execution>(engine::Search::All);
  _currentStuntTime = 0;
}

void StuntBehaviour::OnStateUpdate(Animator& animator, const StateInfo&) {
  _currentStuntTime += engine::Time::delta;
  Enemy* enemy = _execution ? _execution->ExecutedEntity.Get() : nullptr;
  // With a StuntTime of 2, updates before 2 seconds end here. If there is no execution or no enemy
  // any more, nothing is waited for and the object goes in the first update.
  if (enemy && _currentStuntTime < enemy->StuntTime) return;
  if (enemy && !enemy->Status.Dead && enemy->EnemyBehaviour) enemy->EnemyBehaviour->Alive();
  if (engine::Object* prompt = animator.Host().Parent()) prompt->Destroy();
}
