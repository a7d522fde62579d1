#include "enemies/framework/Enemy.h"

#include "analytics/MetricManager.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "effects/MasterShaderEffects.h"
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/executions/Executions.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/EnemySensors.h"
#include "entities/motion/PlatformCharacterController.h"
#include "levels/LevelMarkers.h"
#include "player/Zerizazu.h"
#include "player/sword/ActiveRiposte.h"
#include "player/sword/LungeAttack.h"
#include "ui/UIManager.h"

DESCRIBE(Enemy, FIELDS(CanGuard, GuardEffect, GuardEffectOffset, Guard, bleedOnImpact, sparksOnImpact, UseHealthBar,
                       healthOffset, DisableBehaviourWhenInvisible, IsParryable, ActivationRange, ExecutionChance,
                       StuntTime, purgePointsWhenDead, DamageByContact))

Core::SimpleEvent Enemy::OnExecutionFired;

void Enemy::OnAwake() {
  if (!Root) Root = &Host();
  EnemyBehaviour = Get<::EnemyBehaviour>();
  Controller = Get<PlatformCharacterController>();
  DamageArea = Host().GetBelow<EnemyDamageArea>();
  EnemyAttack = Host().GetBelow<::EnemyAttack>();
  EnemyFloorChecker = Host().GetBelow<::EnemyFloorChecker>();
  EnemyBumper = Host().GetBelow<::EnemyBumper>();
  DamageEffect = Host().GetBelow<MasterShaderEffects>();
}

void Enemy::OnStart() {
  constexpr int kGuardEffects = 3;
  if (CanGuard) PreparePool(GuardEffect, kGuardEffects);
  spriteRenderer = Host().GetBelow<engine::SpriteRenderer>();
  if (UseHealthBar) Core::UI->AttachHealthBarToEnemy(*this);
}

// ---- being hit

void Enemy::Damage(Hit hit) {
  if (Status.Dead) return;
  for (const HitStep step : hitSteps)
    if (Ends(step, hit)) return;
}

bool Enemy::Ends(HitStep step, const Hit& hit) {
  switch (step) {
    case HitStep::Ignore:
      return Ignores(hit);
    case HitStep::Guard:
      if (!GuardHit(hit)) return false;
      Guarded(hit);
      return true;
    case HitStep::Execution:
      if (!Execution(hit)) return false;
      GetStun(hit);
      return true;
    case HitStep::Hurt:
      if (DamageArea) DamageArea->TakeDamage(hit);
      return false;
    case HitStep::Death:
      if (!Status.Dead) return false;
      Die();
      return true;
    case HitStep::Flash:
      if (DamageEffect) DamageEffect->TriggerColorFlash();
      return false;
    case HitStep::Blink:
      if (DamageEffect) DamageEffect->DamageEffectBlink(0, blinkSeconds);
      return false;
    case HitStep::React:
      React(hit);
      return false;
    case HitStep::Turn:
      if (EnemyBehaviour && hit.AttackingEntity) EnemyBehaviour->LookAtTarget(hit.AttackingEntity->Position());
      return false;
    case HitStep::Push:
      if (hit.AttackingEntity) HitDisplacement(hit.AttackingEntity->Position(), hit.DamageType);
      return false;
    case HitStep::Sleep:
      SleepTimeByHit(hit);
      return false;
  }
  return false;
}

void Enemy::React(const Hit&) {
  if (EnemyBehaviour) EnemyBehaviour->Damage();
}

void Enemy::Die() {
  if (Animator && Animator->HasParameter("DEATH")) Animator->SetTrigger("DEATH");
}

void Enemy::Parry() {
  if (EnemyBehaviour) EnemyBehaviour->Parry();
}

bool Enemy::WillDieByHit(const Hit& hit) const { return CurrentLife() <= hit.DamageAmount; }

// ---- guard

bool Enemy::IsAttackerAtRight(const Hit& hit) const {
  return !hit.AttackingEntity || hit.AttackingEntity->Position().x >= Position().x;
}

bool Enemy::IsHitOnGuardedSide(const Hit& hit) const {
  const bool inFront = IsAttackerAtRight(hit) == (Status.Orientation == EntityOrientation::Right);
  return Guard == GuardSide::Both || inFront == (Guard == GuardSide::Front);
}

bool Enemy::GuardHit(const Hit& hit) {
  if (!IsHitGuarded(hit)) return false;
  InstantiateGuardEffect(IsAttackerAtRight(hit) ? 1 : -1);
  OnHitGuarded(hit);
  return true;
}

void Enemy::InstantiateGuardEffect(float offsetSign) {
  const glm::vec3 place = Position() + glm::vec3(GuardEffectOffset.x * offsetSign, GuardEffectOffset.y, 0);
  engine::Object* effect = TakeFromPool(GuardEffect, place);
  if (auto* renderer = effect ? effect->GetBelow<engine::SpriteRenderer>() : nullptr) renderer->flipX = offsetSign < 0;
}

// ---- executions

bool Enemy::IsOnNonExecutionPlatform() const {
  constexpr float kReach = 2.5f;
  const engine::LayerMask floors = Controller && Controller->SmartPlatformCollider()
                                       ? Controller->SmartPlatformCollider()->LayerCollision
                                       : engine::LayerMask::Named("Floor");
  const engine::Hit floor = engine::Physics::Ray(Position(), -Host().Up(), kReach, floors);
  return !floor || floor.collider->Host().GetBelow<NonExecutionPlatform>();
}

// A killing blow does it only while the player ripostes or, if it is a heavy one, when it is time for an execution. To
// stun the living there are blows of their own.
bool Enemy::TurnsIntoExecution(const Hit& hit) {
  const Zerizazu& player = *Core::Logic->Zerizazu;
  const bool kills = WillDieByHit(hit), heavy = hit.DamageType == DamageType::Heavy;
  const bool mayKill = (player.ActiveRiposte && player.ActiveRiposte->IsTriggeredRiposte) ||
                       (kills && heavy && Core::Logic->ExecutionController->CurrentEnemyCanBeExecuted);
  if (hit.DamageType == DamageType::Stunt) return true;
  if (hit.DamageType == DamageType::OptionalStunt) {
    if (!kills) return true;
    if (auto* offered = Host().GetBelow<EntityExecution>()) offered->DestroyExecution();
    return mayKill;
  }
  const bool opensAttackers =
      heavy && (player.ReleaseChargedAttack || (player.LungeAttack && player.LungeAttack->Casting()));
  return mayKill || (opensAttackers && IsAttacking);
}

bool Enemy::Execution(const Hit& hit) {
  const bool groundAllows = !IsOnNonExecutionPlatform();
  if (DebugExecutionActive && groundAllows) return true;
  const bool kills = WillDieByHit(hit);
  if (!IsExecutable || !Core::Logic->Zerizazu || !TurnsIntoExecution(hit)) return false;
  Core::Metrics->CustomEvent("EXECUTION_SUCCESS");
  // Where it can't be stunned, its hurt box takes the blow next: one that doesn't kill must not count twice.
  if (groundAllows || kills) Damage(kills ? CurrentLife() - 1 : hit.DamageAmount);
  const auto& riposte = Core::Logic->Zerizazu->ActiveRiposte;
  if (riposte && riposte->IsTriggeredRiposte) riposte->MakeRiposte();
  OnExecutionFired();
  return groundAllows;
}
