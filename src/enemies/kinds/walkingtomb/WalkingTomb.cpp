#include "enemies/kinds/walkingtomb/WalkingTomb.h"

#include "core/util/GameplayUtils.h"
#include "enemies/framework/EnemyInputs.h"
#include "enemies/framework/EntityDisplacement.h"
#include "entities/motion/PlatformCharacterController.h"

DESCRIBE(WalkingTomb)
DESCRIBE(WalkingTombBehaviour)
DESCRIBE(WalkingTombAttack)
DESCRIBE(WalkingTombWeapon)
DESCRIBE(WalkingTombAnimatorInjector)

// ---- the body

WalkingTomb::WalkingTomb() {
  using enum HitStep;
  hitSteps = {Guard, Execution, Hurt, Death, Flash, Sleep};
}

void WalkingTomb::Guarded(const Hit& hit) {
  if (auto* audio = Host().GetBelow<WalkingTombAudio>()) audio->PlayGuardHit();
  SleepTimeByHit(hit);
}

void WalkingTomb::GetStun(const Hit& hit) {
  WalkingEnemy::GetStun(hit);
  SleepTimeByHit(hit);
}

// ---- his mind

void WalkingTombBehaviour::OnStart() {
  Entity->IsGuarding = true;
  States().SwitchState<WalkingTombWalkState>();
}

void WalkingTombBehaviour::OnPlayerDead() {
  States().SwitchState<WalkingTombWalkState>();
  TargetIsDead = true;
}

bool WalkingTombBehaviour::TargetIsInFront() {
  const auto side = FacingTowards(Position().x, Entity->Target->Position().x);
  return Entity->Status.Orientation == side && TargetCanBeVisible();
}

bool WalkingTombBehaviour::CanStrike() {
  return Entity->Target && !TargetIsDead && DistanceToTarget() < MinAttackDistance && TargetIsInFront();
}

void WalkingTombBehaviour::Wander() {
  const EntityMotionChecker& ground = *Body().MotionChecker;
  Walk();
  SetAttack(false);
  if (ground.HitsBlock || !ground.HitsFloor) ReverseOrientation();
}

void WalkingTombBehaviour::StopMovement() {
  Body().Input->HorizontalInput = 0;
  Body().Controller->PlatformCharacterPhysics().SetHSpeed(0);
}

void WalkingTombBehaviour::Death() {
  States().SetEnabled(false);
  WalkingBehaviour::Death();
}

void WalkingTombBehaviour::Execution() {
  States().SetEnabled(false);
  WalkingBehaviour::Execution();
}

void WalkingTombBehaviour::Alive() {
  States().SetEnabled(true);
  WalkingBehaviour::Alive();
}

// ---- his states

void WalkingTombWalkState::Update() {
  Mind->Wander();
  if (Mind->CanStrike()) Machine->SwitchState<WalkingTombAttackState>();
}

void WalkingTombAttackState::OnStateEnter() {
  Mind->StopMovement();
  Mind->Attack();
}

void WalkingTombAttackState::Update() {
  Mind->SetAttack(Mind->CanStrike());
  if (!Mind->IsAttacking()) {
    Machine->SwitchState<WalkingTombWalkState>();
    return;
  }
  Mind->StopMovement();
}

// ---- his sounds

static constexpr EntitySound kSounds[] = {{"Walk", "DravosFootsteps", EntitySound::Motion, true},
                                          {"Death", "DravosDeath", EntitySound::Death},
                                          {"PlayAttack", "DravosAttack", EntitySound::Held},
                                          {"StopAttack", "DravosAttack", EntitySound::Stopped},
                                          {"SetAttackMoveParam", "DravosAttack", EntitySound::Moves}};
DESCRIBE(WalkingTombAudio, DescribeSounds<kSounds>(info); CALLS(PlayGuardHit))
