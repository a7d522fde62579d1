/*
 * Steers a walking enemy through a state machine. The behaviour counts its timers down every frame
 * and offers senses and moves; the state classes at the end read them and choose the next state.
 * Idle and patrol alternate until a reachable target is seen, chase closes in, and attack hands
 * back to chase when its clip reports the end. Timers link the states: attack starts the cool-down
 * that chase waits out, and a sighting starts the memory that keeps a chase going. A parry, an
 * execution or death overrides all this through the death state.
 */
#include "enemies/kinds/newflagellant/NewFlagellantBehaviour.h"

#include "camera/CameraShakeManager.h"
#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/framework/EntityDisplacement.h"
#include "enemies/framework/EntityMotionChecker.h"
#include "enemies/framework/LivingTarget.h"
#include "enemies/kinds/newflagellant/NewFlagellant.h"
#include "engine/math/Random.h"
#include "engine/scene/Time.h"
#include "entities/motion/MotionLerper.h"

DESCRIBE(NewFlagellantBehaviour,
         FIELDS(attackCooldown, maxParryTime, maxPlayerRememberTime, flinchDuringAttacks, IsDashBlocked))

NewFlagellant& NewFlagellantBehaviour::Body() const { return BodyAs<NewFlagellant>(); }
NewFlagellantAnimatorInyector& NewFlagellantBehaviour::Driver() const { return Body().Driver(); }

void NewFlagellantBehaviour::OnStart() { Entity->StateMachine->SwitchState<NewFlagellantIdleState>(); }

// ---- timers

// True if this frame has used it up.
static bool CountDown(float& seconds) { return seconds > 0 && (seconds -= engine::Time::delta) <= 0; }

// CheckParryCounter comes before isDown is worked out, so on the frame the hold expires he already
// counts as free. CountDown reports true just once: 0.01 seconds left with a delta of 0.016 gives
// -0.006 and true, and from then on the value is no longer above zero.
void NewFlagellantBehaviour::OnUpdate() {
  CheckParryCounter();
  UpdateRememberTime();
  CountDown(_waitTimer);
  CountDown(_attackCD);
  const bool isDown = IsDead() || GotParry || _parryRecoverTime > 0;
  StateMachine& machine = *Entity->StateMachine;
  if (HasTarget() && !IsAttacking() && isDown) machine.SwitchState<NewFlagellantDeathState>();
  if (!isDown && machine.IsInState<NewFlagellantDeathState>()) machine.SwitchState<NewFlagellantIdleState>();
}

void NewFlagellantBehaviour::CheckParryCounter() {
  if (!CountDown(_parryRecoverTime)) return;
  Driver().IsParried(false);
  Entity->StateMachine->SwitchState<NewFlagellantIdleState>();
}

void NewFlagellantBehaviour::UpdateRememberTime() { CountDown(rememberTime); }
void NewFlagellantBehaviour::UpdateHurtTime() { _currentHurtTime += engine::Time::delta; }

// ---- senses

bool NewFlagellantBehaviour::FindsFloor(glm::vec2 from, float range) const {
  // The point that is found is thrown away; only whether there is floor matters here.
  glm::vec2 floor;
  return Entity->MotionChecker->HitsFloorInPosition(from, range, floor);
}

bool NewFlagellantBehaviour::CanReachPlayer() {
  return HasTarget() && CanReachPosition(Entity->Target->Position().x, Entity->Target->Position().y);
}

// Ten probes run from his own place towards x, each looking for floor within one unit. With the
// target 5 units to the right they stand at 0, 0.5 and so on up to 4.5, so the target's own spot
// is not probed. One gap is enough to fail, and a height difference of exactly 4 still passes.
bool NewFlagellantBehaviour::CanReachPosition(float x, float y) const {
  constexpr int kProbes = 10;
  constexpr float kAboveFeet = 0.25f;
  const glm::vec2 here = Position();
  if (std::abs(y - here.y) > kMostHeight) return false;
  for (int probe = 0; probe < kProbes; ++probe)
    if (!FindsFloor(here + glm::vec2((x - here.x) * probe / kProbes, kAboveFeet), 1)) return false;
  return true;
}

bool NewFlagellantBehaviour::CanGoDownToReachPlayer() {
  if (!HasTarget()) return false;
  const glm::vec2 here = Position(), player = Entity->Target->Position();
  const EntityOrientation facing = Entity->Status.Orientation;
  // The target must be on the side he faces and no higher than he is; only then is the floor ahead
  // looked for, with a range of 2.
  if (FacingTowards(here.x, player.x) != facing || player.y > here.y) return false;
  return FindsFloor(here + glm::vec2(SignOf(facing), 0), 2);
}

bool NewFlagellantBehaviour::IsTargetInsideAttackRange() const { return Entity->DistanceToTarget < kAttackRange; }

// ---- moves

void NewFlagellantBehaviour::Patrol() {
  // The turn comes before the push, so his facing is settled by the time he moves.
  if (!CanWalk() || Entity->MotionChecker->HitsPatrolBlock) ReverseOrientation();
  Body().SetMovementSpeed(Body().MIN_SPEED);
  PushStick();
  Driver().Walk(true);
}

// An obstacle starts a half-second wait instead of ending the chase. While it runs, each call
// stops him and clears the run flag; afterwards the way is tested again, so a blocked chase
// retries about twice a second.
void NewFlagellantBehaviour::Chase() {
  if (IsWaiting()) {
    StopMovement();
    return Driver().Run(false);
  }
  if (!CanWalk() || !CanReachPlayer()) {
    StartWait(kPauseSeconds);
    return StopMovement();
  }
  if (Entity->MotionChecker->HitsPatrolBlock) return StartWait(kPauseSeconds);
  Driver().Run(true);
  Body().SetMovementSpeed(Body().MAX_SPEED);
  PushStick();
}

void NewFlagellantBehaviour::CheckFall() {
  constexpr float kAside = 0.5f, kAboveFeet = 0.2f;
  const glm::vec2 here = Position();
  // Both sides must lack floor, so standing on a ledge with ground under one side is not a fall.
  if (!FindsFloor(here + glm::vec2(kAside, kAboveFeet), 1) && !FindsFloor(here + glm::vec2(-kAside, kAboveFeet), 1))
    Entity->StateMachine->SwitchState<NewFlagellantFallingState>();
}

void NewFlagellantBehaviour::StopMovement() {
  StopDash();
  ReleaseStick();
}

void NewFlagellantBehaviour::StopDash() { Body().MotionLerper->StopIfLerping(); }

void NewFlagellantBehaviour::Dash() {
  MotionLerper& dash = *Body().MotionLerper;
  if (dash.IsLerping() || IsDashBlocked || !HasLivingTarget(*Entity)) return;
  // A target 4 units away gives a dash of 3; one at 0.4 gives -0.6, which carries him backwards.
  dash.StartLerping(Entity->Status.Orientation, Entity->DistanceToTarget - kDashStopsShort);
}

void NewFlagellantBehaviour::AttackDisplacement() {
  Body().EntityDisplacement->Move(kStep * SignOf(Entity->Status.Orientation), kStepSeconds, engine::Ease::OutCubic);
}

// ---- what happens to him

void NewFlagellantBehaviour::Damage() {
  // With flinchDuringAttacks off, a blow during his attack does not interrupt it.
  if (!IsAttacking() || flinchDuringAttacks) Hurt();
}

void NewFlagellantBehaviour::Hurt() {
  LookAtZerizazu();
  Driver().Hurt();
  Entity->StateMachine->SwitchState<NewFlagellantHurtState>();
  // The recovery clock restarts with each flinch, so a second blow while he is hurt prolongs the
  // state.
  ResetHurtTime();
}

void NewFlagellantBehaviour::Parry() {
  Entity->IsAttacking = false;
  Driver().IsParried(true);
  Core::Logic->CameraShakeManager->Shake("Parry");
  // While this runs, OnUpdate counts him as down; CheckParryCounter releases him when it expires.
  _parryRecoverTime = maxParryTime;
}

void NewFlagellantBehaviour::Execution() {
  EnemyBehaviour::Execution();
  // Unlike a parry, this has no timer: he stays down until Alive clears it.
  GotParry = true;
  StopMovement();
  SetAnimator("FASTATTACK", false);  // or the hidden body would carry out an order of this frame
  Entity->OfferExecution();
}

void NewFlagellantBehaviour::Alive() {
  EnemyBehaviour::Alive();
  GotParry = false;
  Driver().IsParried(false);
  Entity->ComeRoundAtHalfLife();
  Entity->StateMachine->SwitchState<NewFlagellantIdleState>();
}

// ---- idle

void NewFlagellantIdleState::OnStateEnter() {
  Mind->StopMovement();
  _secondsLeft = engine::Random::Range(minIdleTime, maxIdleTime);
}

// Here and on patrol a later switch of the same update wins over the sighting.
void NewFlagellantIdleState::Update() {
  Mind->Driver().StopAttack();
  if (Mind->CanSeeTarget() && Mind->CanReachPlayer()) {
    Mind->ResetRememberTime();
    Mind->LookAtZerizazu();
    Machine->SwitchState<NewFlagellantChaseState>();
  }
  if (CountDown(_secondsLeft)) Machine->SwitchState<NewFlagellantPatrolState>();
  Mind->CheckFall();
}

// ---- patrol

void NewFlagellantPatrolState::OnStateEnter() {
  // The stick needs no release, since Patrol pushes it on every update.
  Mind->StopDash();
  _secondsLeft = engine::Random::Range(minPatrolTime, maxPatrolTime);
}

void NewFlagellantPatrolState::Update() {
  Mind->Patrol();
  if (Mind->CanSeeTarget()) {
    Mind->ResetRememberTime();
    Mind->LookAtZerizazu();
    // A target he sees but cannot walk to sends him to idle, which goes on checking whether the
    // way has opened.
    Mind->CanReachPlayer() ? Machine->SwitchState<NewFlagellantChaseState>()
                           : Machine->SwitchState<NewFlagellantIdleState>();
  }
  if (CountDown(_secondsLeft)) Machine->SwitchState<NewFlagellantIdleState>();
}

void NewFlagellantPatrolState::OnStateExit() { Mind->Driver().Walk(false); }

// ---- chase

void NewFlagellantChaseState::OnStateEnter() { Mind->Driver().Run(true); }

void NewFlagellantChaseState::Update() {
  // The cool-down is tested before distance and memory, yet memory keeps running out in OnUpdate.
  // With the defaults, 3 seconds of cool-down outlast 2 of memory, so after an attack he usually
  // drops to patrol and has to sight the target again.
  if (!Mind->CanAttack()) {
    Mind->ReleaseStick();  // he may come here from a patrol
    return Mind->Driver().Run(false);
  }
  if (Mind->Entity->DistanceToTarget > kGivesUpAt || !Mind->StillRemembersPlayer())
    return void(Machine->SwitchState<NewFlagellantPatrolState>());
  Mind->LookAtZerizazu();
  Mind->Chase();
  // CheckFall follows, so a fall wins over an attack begun in the same update.
  if (Mind->IsTargetInsideAttackRange()) Machine->SwitchState<NewFlagellantAttackState>();
  Mind->CheckFall();
}

void NewFlagellantChaseState::OnStateExit() { Mind->Driver().Run(false); }

// ---- attack

void NewFlagellantAttackState::Update() {
  // ResetCooldown below closes this gate, so one attack is ordered and later updates do nothing
  // until the clip ends or the cool-down is over.
  if (!Mind->CanAttack()) return;
  NewFlagellantAnimatorInyector& driver = Mind->Driver();
  // A blow can end an attack before its handler has removed itself; removing first keeps a single
  // subscription.
  driver.OnAttackAnimationFinished.Remove(this, &NewFlagellantAttackState::OnAnimationFinished);
  driver.OnAttackAnimationFinished.Add(this, &NewFlagellantAttackState::OnAnimationFinished);
  engine::Random::Chance(kFastShare) ? driver.FastAttack() : driver.Attack();
  Mind->ResetCooldown();
}

void NewFlagellantAttackState::OnAnimationFinished(NewFlagellantAnimatorInyector& driver) {
  driver.OnAttackAnimationFinished.Remove(this, &NewFlagellantAttackState::OnAnimationFinished);
  Mind->LookAtZerizazu();
  Machine->SwitchState<NewFlagellantChaseState>();
}

// ---- hurt, falling and held

void NewFlagellantHurtState::Update() {
  Mind->UpdateHurtTime();
  if (Mind->HurtTime() > hurtRecoveryTime) Machine->SwitchState<NewFlagellantIdleState>();
  Mind->CheckFall();
}

void NewFlagellantFallingState::OnStateEnter() { Mind->Driver().Falling(); }

void NewFlagellantFallingState::Update() {
  if (Mind->Entity->MotionChecker->HitsFloor) Machine->SwitchState<NewFlagellantIdleState>();
}

// Runs on whatever switch ends the fall, a blow in mid-air included.
void NewFlagellantFallingState::OnStateExit() { Mind->Driver().Landing(); }

void NewFlagellantDeathState::Update() {
  // Repeated on every update, so an attack flag raised while he is held does not last.
  Mind->Driver().StopAttack();
  Mind->Entity->IsAttacking = false;
}
