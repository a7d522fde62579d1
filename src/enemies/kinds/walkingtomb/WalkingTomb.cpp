/*
 * Runs an enemy that paces to and fro, turns where he cannot walk on, and attacks a player close
 * in front of him. The walk state calls Wander and watches for that player; the attack state
 * stands still and hands back to walking once IsAttacking is false. Both work through the
 * behaviour, which sets the ATTACK parameter. Death and execution switch the state machine off,
 * and only Alive switches it on again.
 */
#include "enemies/kinds/walkingtomb/WalkingTomb.h"

#include "core/util/GameplayUtils.h"

DESCRIBE(WalkingTomb)
DESCRIBE(WalkingTombBehaviour, FIELDS(MinAttackDistance))
DESCRIBE(WalkingTombAttack)
DESCRIBE(WalkingTombAnimatorInjector, CALLS(AnimationEvent_Attack, AnimationEvent_DisableEntity))

// ---- the body

void WalkingTomb::OnAwake() {
  WalkingEnemy::OnAwake();
  EnemyBehaviour->SetEnabled(false);
}

void WalkingTomb::TakeHit(const Hit& hit) {
  if (Blocks(hit)) {
    Sound("PlayGuardHit");
  } else if (!FallsStunned(hit)) {
    TakeWound(hit);
    // A killing blow skips both the flash and SleepTimeByHit, whereas a blocked or stunning hit
    // still reaches the latter.
    if (FallsDead()) return;
    ShowFlash();
  }
  SleepTimeByHit(hit);
}

// ---- his decisions

void WalkingTombBehaviour::OnStart() {
  Entity->IsGuarding = true;
  Entity->StateMachine->SwitchState<WalkingTombWalkState>();
  Entity->OnDeath.Add(this, &WalkingTombBehaviour::OnDeath);
}

void WalkingTombBehaviour::OnDeath() {
  // Otherwise the walk state would go on calling Wander, which pushes the dead body along.
  Entity->StateMachine->SetEnabled(false);
  StopMovement();
  Entity->Sound("StopAttack");
}

void WalkingTombBehaviour::OnPlayerDead() {
  // The attack state does not look at TargetIsDead, so he has to be taken out of it; the walk
  // state then keeps him from going back.
  Entity->StateMachine->SwitchState<WalkingTombWalkState>();
  TargetIsDead = true;
}

bool WalkingTombBehaviour::TargetIsInFront() {
  // Sight comes first, so Target is read only when he sees it. Standing at x = 10 and facing
  // right, he ignores a player at x = 8, who is behind him.
  return CanSeeTarget() && Entity->Status.Orientation == FacingTowards(Position().x, Entity->Target->Position().x);
}

void WalkingTombBehaviour::Wander() {
  PushStick();
  // Repeated on every walking update, so ATTACK is cleared whichever way the attack state was
  // left.
  SetAttack(false);
  if (!CanWalk()) ReverseOrientation();
}

void WalkingTombBehaviour::Execution() {
  EnemyBehaviour::Execution();
  // Freezes his pose and his decisions together. Alive must undo both, or he would come round
  // unable to move.
  Entity->Animator->SetEnabled(false);
  Entity->StateMachine->SetEnabled(false);
  Entity->Sound("StopAttack");
  StopMovement();
  Entity->OfferExecution();
}

void WalkingTombBehaviour::Alive() {
  EnemyBehaviour::Alive();
  Entity->Animator->SetEnabled(true);
  Entity->StateMachine->SetEnabled(true);
  Entity->ComeRoundAtHalfLife();
}

// ---- his states

void WalkingTombWalkState::Update() {
  Mind->Wander();
  if (!Mind->TargetIsDead && Mind->TargetIsOnAttackDistance() && Mind->TargetIsInFront())
    Machine->SwitchState<WalkingTombAttackState>();
}

void WalkingTombAttackState::OnStateEnter() {
  Mind->StopMovement();
  Mind->Attack();
}

void WalkingTombAttackState::Update() {
  // Judged anew on each update: with the default distance of 2, a player at 1.9 keeps ATTACK on,
  // and one at exactly 2 turns it off.
  Mind->SetAttack(Mind->TargetIsOnAttackDistance() && Mind->TargetIsInFront());
  if (Mind->IsAttacking()) return Mind->StopMovement();
  Machine->SwitchState<WalkingTombWalkState>();
}

// ---- his weapon and sounds

Hit WalkingTombAttack::WeaponHit() const {
  Hit hit = MakeHit();
  hit.Unnavoidable = true;
  return hit;
}

// The three attack operations must name the same event, since StopAttack has to end the sound that
// PlayAttack began.
static constexpr EntitySound kSounds[] = {
    {"Walk", "DravosFootsteps", EntitySound::Motion, true},     {"Death", "DravosDeath", EntitySound::Damage},
    {"PlayAttack", "DravosAttack", EntitySound::Restarted},     {"StopAttack", "DravosAttack", EntitySound::Stopped},
    {"SetAttackMoveParam", "DravosAttack", EntitySound::Moves}, {"PlayGuardHit", "DravosBackHit", EntitySound::Damage}};
DESCRIBE(WalkingTombAudio, DescribeSounds<kSounds>(info);)
