#include "enemies/framework/EnemyAnimatorInyector.h"

#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/VulnerablePeriodTrait.h"
#include "enemies/framework/WalkingEnemy.h"

DESCRIBE(EnemyAnimatorInyector,
         FIELDS(OwnerEntity) CALLS(SetVulnerable, SetVulnerableTrue, SetCurrentDamageType, AttackAnimationEvent,
                                   ResetCoolDownAttack, Dispose, DisposeEnemy) PLACE(-10))

void EnemyAnimatorInyector::Wake() {
  if (!OwnerEntity) OwnerEntity = Host().GetAbove<Entity>(engine::Search::All);
  if (!OwnerEntity) engine::Error("Any or all of the properties have not been initialized");
  OnAwake();
}

void EnemyAnimatorInyector::Begin() {
  if (OwnerEntity) EntityAnimator = OwnerEntity->Animator;
  OnStart();
}

// A mind may begin before its driver does, so these ask the owner for the animator.
void EnemyAnimatorInyector::Set(engine::AnimatorId parameter, bool value) {
  if (OwnerEntity && OwnerEntity->Animator) OwnerEntity->Animator->Set(parameter, value);
}

void EnemyAnimatorInyector::Play(engine::AnimatorId state) {
  if (OwnerEntity && OwnerEntity->Animator) OwnerEntity->Animator->Play(state);
}

void EnemyAnimatorInyector::SetVulnerable(BooleanParameter parameter) {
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
  if (auto* mind = OwnerEntity ? OwnerEntity->Get<WalkingBehaviour>() : nullptr) mind->ResetCoolDown();
}

void EnemyAnimatorInyector::Dispose() {
  if (OwnerEntity) OwnerEntity->Host().SetActive(false);
}
