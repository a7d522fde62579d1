/*
 * Links an enemy's animator with its body in both directions: the behaviour's wishes become
 * animator parameters, and the clips' events become calls on the owner, its attack or its
 * behaviour. Wake settles the owner before OnAwake runs, and Begin fetches the animator before
 * OnStart, so a subclass finds each in place in its hook.
 */
#include "enemies/framework/EnemyAnimatorInyector.h"

#include "core/UpdateOrder.h"
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/VulnerablePeriodTrait.h"

DESCRIBE(EnemyAnimatorInyector,
         FIELDS(OwnerEntity) CALLS(SetVulnerable, SetVulnerableTrue, SetCurrentDamageType, AttackAnimationEvent,
                                   ResetCoolDownAttack, Dispose, DisposeEnemy) UPDATES(UpdateOrder::AnimatorDrivers))

void EnemyAnimatorInyector::Wake() {
  if (!OwnerEntity) OwnerEntity = Host().GetAbove<Entity>(engine::Search::All);
  if (!OwnerEntity) engine::Error("Any or all of the properties have not been initialized");
  OnAwake();
}

void EnemyAnimatorInyector::Begin() {
  if (OwnerEntity) EntityAnimator = OwnerEntity->Animator;
  OnStart();
}

// A behaviour may begin before its driver does, so these ask the owner for the animator.
void EnemyAnimatorInyector::Set(engine::AnimatorId parameter, bool value) {
  if (OwnerEntity && OwnerEntity->Animator) OwnerEntity->Animator->Set(parameter, value);
}

void EnemyAnimatorInyector::Play(engine::AnimatorId state) {
  if (OwnerEntity && OwnerEntity->Animator) OwnerEntity->Animator->Play(state);
}

void EnemyAnimatorInyector::SetVulnerable(BooleanParameter parameter) {
  // The owner may be an Entity that is no Enemy; the cast then gives null and the event has no
  // effect.
  if (auto* enemy = dynamic_cast<Enemy*>(OwnerEntity.Get())) enemy->IsVulnerable = parameter == BooleanParameter::True;
}

void EnemyAnimatorInyector::SetVulnerableTrue() {
  auto* enemy = dynamic_cast<Enemy*>(OwnerEntity.Get());
  auto* period = enemy ? enemy->Host().GetBelow<VulnerablePeriodTrait>() : nullptr;
  if (period) period->StartVulnerablePeriod(*enemy);
}

void EnemyAnimatorInyector::AttackAnimationEvent() {
  if (OwnerEntity && OwnerEntity->EntityAttack) OwnerEntity->EntityAttack->CurrentWeaponAttack();
}

void EnemyAnimatorInyector::SetCurrentDamageType(DamageType damageType) {
  if (auto* attack = OwnerEntity ? OwnerEntity->Host().GetBelow<AreaAttack>() : nullptr)
    attack->CurrentDamageType = damageType;
}

void EnemyAnimatorInyector::ResetCoolDownAttack() {
  // Called by name, because ResetCoolDown is not among the operations that EnemyBehaviour itself
  // lists; a kind brings its own.
  static const engine::OperationName kReset("ResetCoolDown");
  if (EnemyBehaviour* behaviour = OwnerBehaviour()) engine::Call(*behaviour, kReset);
}

// Looked up anew on each call, and null without an owner. BehaviourAs dereferences the result
// unchecked, so use that only where a behaviour is sure to exist.
EnemyBehaviour* EnemyAnimatorInyector::OwnerBehaviour() const {
  return OwnerEntity ? OwnerEntity->Get<EnemyBehaviour>() : nullptr;
}

void EnemyAnimatorInyector::Dispose() {
  if (OwnerEntity) OwnerEntity->Host().SetActive(false);
}
