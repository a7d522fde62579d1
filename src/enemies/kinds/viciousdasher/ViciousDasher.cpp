/*
 * Drives an enemy that closes in with lunges and strikes when one ends near the player. The
 * behaviour's OnUpdate picks the state; the attack state raises the DASH parameter, and the clip
 * answers through TriggerDash, which calls Dash and starts the MotionLerper. When the lerp stops,
 * the body restores its damage area and the attack state decides whether a strike follows.
 * GotParry is shared by parry and execution, and holds back both lunge and strike while it is set.
 */
#include "enemies/kinds/viciousdasher/ViciousDasher.h"

#include "effects/GhostTrailGenerator.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/LivingTarget.h"
#include "engine/scene/Time.h"
#include "entities/motion/MotionLerper.h"

DESCRIBE(ViciousDasher)
DESCRIBE(ViciousDasherBehaviour, FIELDS(DashDistance, CloseRange, AttackTime))
DESCRIBE(ViciousDasherAttack)

// ---- the body

ViciousDasher::ViciousDasher() {
  using enum HitStep;
  hitSteps = {Ignore, Execution, Hurt, Death, React, Flash};
}

void ViciousDasher::OnAwake() {
  WalkingEnemy::OnAwake();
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
  // Not simply true: if he dies during a lunge, its end must not give the corpse its collider
  // back.
  DamageArea->EnableCollider(!Status.Dead);
}

bool ViciousDasher::Ignores(const Hit&) const { return MotionLerper->IsLerping(); }

void ViciousDasher::React(const Hit&) { static_cast<ViciousDasherBehaviour&>(*EnemyBehaviour).EndParry(); }

// ---- his decisions

ViciousDasherAnimatorInyector& ViciousDasherBehaviour::Animation() const {
  return static_cast<ViciousDasherAnimatorInyector&>(*Entity->AnimatorInyector);
}

void ViciousDasherBehaviour::OnUpdate() {
  StateMachine& machine = *Body().StateMachine;
  // Counted before the early return, so recovery also runs out while he has no target. It may fall
  // below zero, as only values above zero matter.
  _parryRecoverTime -= engine::Time::delta;
  if (!HasTarget() || IsAttacking()) return;
  // Tested ahead of sight and distance, so that a parried or recovering dasher cannot be sent back
  // to the attack state from here.
  if (IsDead() || GotParry || _parryRecoverTime > 0) {
    machine.SwitchState<ViciousDasherDeathState>();
    return;
  }
  if (!CanSeeTarget()) {
    machine.SwitchState<ViciousDasherIdleState>();
    return;
  }
  FaceTarget();
  if (DistanceToTarget() < DashDistance && !_targetIsDead) machine.SwitchState<ViciousDasherAttackState>();
}

// ---- the lunge

void ViciousDasherBehaviour::Dash() {
  constexpr float kBefore = 1;
  MotionLerper& lunge = *Body().MotionLerper;
  // The call comes from a clip event, some time after the attack state asked for the lunge, so
  // everything that may have changed since is tested again.
  if (lunge.IsLerping() || IsDashBlocked || GotParry || IsDead() || !HasLivingTarget(*Entity)) return;
  // With the player 6 units away the lunge is planned for 5 units and would end 1 unit off, well
  // inside the default CloseRange of 2.
  lunge.StartLerping(Entity->Status.Orientation, DistanceToTarget() - kBefore);
}

void ViciousDasherBehaviour::StopMovement() { Body().MotionLerper->StopIfLerping(); }

void ViciousDasherBehaviour::LateTick() {
  // Dash reads this flag, so a wall or edge ahead both stops the running lunge and prevents a new
  // one until he can walk again.
  IsDashBlocked = !CanWalk();
  if (IsDashBlocked) StopMovement();
}

// ---- being parried, stunned and killed

void ViciousDasherBehaviour::Parry() {
  GotParry = true;
  Entity->IsAttacking = false;
  Animation().IsParried(true);
}

void ViciousDasherBehaviour::EndParry() {
  // Only a dasher who really was parried gets the second of recovery. An ordinary hit also comes
  // here through React, finds GotParry false and does not make him pause.
  if (std::exchange(GotParry, false)) ResetParryRecover();
  Animation().IsParried(false);
}

void ViciousDasherBehaviour::Execution() {
  EnemyBehaviour::Execution();
  // Borrowed from the parry to keep him still while he can be executed; the parried animation
  // itself is switched off below. Alive clears the flag directly, not through EndParry, so he
  // comes round without the recovery second.
  GotParry = true;
  StopMovement();
  Animation().IsParried(false);
  Animation().StopAttack();
  Animation().ResetDash();
  Entity->OfferExecution();
}

void ViciousDasherBehaviour::Alive() {
  EnemyBehaviour::Alive();
  GotParry = false;
  Animation().IsParried(false);
  Entity->ComeRoundAtHalfLife();
}

// ---- his states

void ViciousDasherIdleState::Update() {
  Mind->Animation().StopAttack();
  if (Mind->Entity->IsStunt || !Mind->CanSeeTarget()) return;
  Mind->FaceTarget();
  Machine->SwitchState<ViciousDasherAttackState>();
}

void ViciousDasherAttackState::OnStateInitialize(StateMachine& machine) {
  MindState::OnStateInitialize(machine);
  Mind->Body().MotionLerper->OnLerpStop.Add(this, &ViciousDasherAttackState::OnLerpStop);
}

void ViciousDasherAttackState::OnStateEnter() { Mind->Animation().Dash(); }

void ViciousDasherAttackState::OnStateExit() {
  // A strike broken off after 1 second would otherwise leave that second on the clock and shorten
  // the next one.
  _currentAttackTime = 0;
  Mind->Animation().StopAttack();
}

void ViciousDasherAttackState::OnLerpStop() {
  // The subscription lasts beyond this state, so the event also arrives while another state is
  // current. The distance is measured now, because the player may have moved since the lunge was
  // planned.
  if (Machine->GetCurrentState() != this || Mind->IsDead() || Mind->GotParry || !IsClose()) return;
  Mind->Entity->IsAttacking = true;
  Mind->Animation().ResetDash();
  Mind->Animation().Attack();
}

void ViciousDasherAttackState::Update() {
  if (Mind->IsAttacking()) {
    _currentAttackTime += engine::Time::delta;
    // The strike holds the state for AttackTime, 3 seconds by default; neither lunge nor distance
    // is looked at before that.
    if (_currentAttackTime < Mind->AttackTime) return;
    _currentAttackTime = 0;
    Mind->Entity->IsAttacking = false;
  } else if (IsClose()) {
    // In "Idle" the trigger must stay: a strike only begins at the end of a lunge, however short.
    if (!Mind->Entity->Animator->IsName("Idle")) Mind->Animation().ResetDash();
    // Cuts a lunge short once the player is within CloseRange: one begun 6 units away from a
    // player who stands still ends after about 4 units, not the planned 5.
    Mind->StopMovement();
  } else {
    Mind->Animation().StopAttack();
    Mind->Animation().Dash();
  }
  if (Mind->Body().MotionLerper->IsLerping()) Mind->Animation().StopAttack();
}

void ViciousDasherDeathState::Update() {
  Mind->Animation().StopAttack();
  Mind->Entity->IsAttacking = false;
}

// ---- his animation, weapon and sounds

DESCRIBE(ViciousDasherAnimatorInyector, CALLS(TriggerDash, AttackEvent, ResetParryRecover))

void ViciousDasherAnimatorInyector::Death() {
  IsParried(false);
  EnemyAnimatorInyector::Death();
}

Hit ViciousDasherAttack::WeaponHit() const {
  Hit hit = MakeHit();
  hit.DamageType = ::DamageType::Normal;
  hit.Force = 0;
  return hit;
}

static constexpr EntitySound kSounds[] = {{"PlayAttack", "ViciousDasherAttack", EntitySound::Attack},
                                          {"PlayDash", "ViciousDasherDash", EntitySound::Motion},
                                          {"PlayDeath", "ViciousDasherDeath", EntitySound::Damage}};
DESCRIBE(ViciousDasherAudio, DescribeSounds<kSounds>(info);)
