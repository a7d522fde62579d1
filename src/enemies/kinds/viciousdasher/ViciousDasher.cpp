#include "enemies/kinds/viciousdasher/ViciousDasher.h"

#include "core/util/GameplayUtils.h"
#include "effects/GhostTrailGenerator.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/EntityDisplacement.h"
#include "engine/scene/Time.h"
#include "entities/motion/MotionLerper.h"

DESCRIBE(ViciousDasher)
DESCRIBE(ViciousDasherBehaviour, FIELDS(DashDistance, CloseRange, AttackTime))
DESCRIBE(ViciousDasherAttack)
DESCRIBE(ViciousDasherWeapon)

// ---- the body

ViciousDasher::ViciousDasher() {
  using enum HitStep;
  hitSteps = {Ignore, Execution, Hurt, Death, React, Flash};
}

void ViciousDasher::OnAwake() {
  WalkingEnemy::OnAwake();
  StateMachine = Get<::StateMachine>();
  MotionLerper = Host().GetBelow<::MotionLerper>();
  Trail = Host().GetBelow<GhostTrailGenerator>();
  MotionLerper->OnLerpStart.Add(this, &ViciousDasher::OnLerpStart);
  MotionLerper->OnLerpStop.Add(this, &ViciousDasher::OnLerpStop);
}

void ViciousDasher::OnLerpStart() {
  if (Trail) Trail->DoEnableTrail();
  DamageArea->EnableCollider(false);
}

void ViciousDasher::OnLerpStop() {
  if (Trail) Trail->DoDisableTrail();
  DamageArea->EnableCollider(!Status.Dead);
}

bool ViciousDasher::Ignores(const Hit&) const { return MotionLerper->IsLerping(); }

void ViciousDasher::React(const Hit&) { static_cast<ViciousDasherBehaviour&>(*EnemyBehaviour).EndParry(); }

// ---- what he decides

void ViciousDasherBehaviour::OnUpdate() {
  StateMachine& machine = *Body().StateMachine;
  _parryRecoverTime -= engine::Time::delta;
  if (!Entity->Target || IsAttacking()) return;
  if (IsDead() || GotParry || _parryRecoverTime > 0) {
    machine.SwitchState<ViciousDasherDeathState>();
    return;
  }
  if (!TargetCanBeVisible()) {
    machine.SwitchState<ViciousDasherIdleState>();
    return;
  }
  LookAtTarget(Entity->Target->Position());
  if (DistanceToTarget() < DashDistance && !_targetIsDead) machine.SwitchState<ViciousDasherAttackState>();
}

// ---- the lunge

void ViciousDasherBehaviour::Dash() {
  constexpr float kBefore = 1;
  MotionLerper& lunge = *Body().MotionLerper;
  if (lunge.IsLerping() || IsDashBlocked) return;
  lunge.distanceToMove = DistanceToTarget() - kBefore;
  lunge.StartLerping({SignOf(Entity->Status.Orientation), 0, 0});
}

void ViciousDasherBehaviour::StopMovement() {
  if (Body().MotionLerper->IsLerping()) Body().MotionLerper->StopLerping();
}

void ViciousDasherBehaviour::LateTick() {
  IsDashBlocked = !Body().MotionChecker->HitsFloor || Body().MotionChecker->HitsBlock;
  if (IsDashBlocked) StopMovement();
}

// ---- being parried, stunned and killed

void ViciousDasherBehaviour::Parry() {
  GotParry = true;
  Entity->IsAttacking = false;
  SetAnimator("IS_PARRIED", true);
}

void ViciousDasherBehaviour::EndParry() {
  if (std::exchange(GotParry, false)) ResetParryRecover();
  SetAnimator("IS_PARRIED", false);
}

void ViciousDasherBehaviour::Execution() {
  SetAnimator("IS_PARRIED", false);
  SetAttack(false);
  WalkingBehaviour::Execution();
}

void ViciousDasherBehaviour::Alive() {
  SetAnimator("IS_PARRIED", false);
  WalkingBehaviour::Alive();
}

void ViciousDasherBehaviour::Death() {
  SetAnimator("IS_PARRIED", false);
  WalkingBehaviour::Death();
}

// ---- his states

void ViciousDasherIdleState::Update() {
  Mind->SetAttack(false);
  if (!Mind->Entity->Target || Mind->Entity->IsStunt || !Mind->TargetCanBeVisible()) return;
  Mind->LookAtTarget(Mind->Entity->Target->Position());
  Machine->SwitchState<ViciousDasherAttackState>();
}

void ViciousDasherAttackState::OnStateInitialize(StateMachine& machine) {
  MindState::OnStateInitialize(machine);
  static_cast<ViciousDasher&>(*Mind->Entity).MotionLerper->OnLerpStop.Add(this, &ViciousDasherAttackState::OnLerpStop);
}

void ViciousDasherAttackState::OnStateEnter() { Mind->Entity->Animator->SetTrigger("DASH"); }

void ViciousDasherAttackState::OnStateExit() {
  _currentAttackTime = 0;
  Mind->SetAttack(false);
}

void ViciousDasherAttackState::OnLerpStop() {
  if (Machine->GetCurrentState() != this || Mind->IsDead() || Mind->GotParry || !IsClose()) return;
  Mind->Entity->IsAttacking = true;
  Mind->Entity->Animator->ResetTrigger("DASH");
  Mind->SetAttack(true);
}

void ViciousDasherAttackState::Update() {
  if (Mind->IsAttacking()) {
    _currentAttackTime += engine::Time::delta;
    if (_currentAttackTime < Mind->AttackTime) return;
    _currentAttackTime = 0;
    Mind->Entity->IsAttacking = false;
  } else if (IsClose()) {
    // Standing, he still needs it: a strike begins with a lunge, however short.
    if (!Mind->Entity->Animator->IsName("Idle")) Mind->Entity->Animator->ResetTrigger("DASH");
    Mind->StopMovement();
  } else {
    Mind->SetAttack(false);
    Mind->Entity->Animator->SetTrigger("DASH");
  }
  if (static_cast<ViciousDasher&>(*Mind->Entity).MotionLerper->IsLerping()) Mind->SetAttack(false);
}

void ViciousDasherDeathState::Update() {
  Mind->SetAttack(false);
  Mind->Entity->IsAttacking = false;
}

// ---- what his clips say

DESCRIBE(ViciousDasherAnimatorInyector, CALLS(TriggerDash, ResetParryRecover))

static ViciousDasherBehaviour& MindOf(Entity& body) { return *body.Get<ViciousDasherBehaviour>(); }
void ViciousDasherAnimatorInyector::TriggerDash() { MindOf(*OwnerEntity).Dash(); }
void ViciousDasherAnimatorInyector::ResetParryRecover() { MindOf(*OwnerEntity).ResetParryRecover(); }

static constexpr EntitySound kSounds[] = {{"PlayAttack", "ViciousDasherAttack", EntitySound::Attack},
                                          {"PlayDash", "ViciousDasherDash", EntitySound::Motion},
                                          {"PlayDeath", "ViciousDasherDeath", EntitySound::Damage}};
DESCRIBE(ViciousDasherAudio, DescribeSounds<kSounds>(info);)
