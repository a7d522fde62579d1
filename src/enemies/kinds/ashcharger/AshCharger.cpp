/*
 * Runs an enemy with a single charge as a chain of states. OnStart puts him on guard in the appear
 * state, which gives way to waiting; waiting watches for the player in front, and entering the
 * attack state starts the dash. The dash then drives the rest through its events: its progress
 * sets the animator's speed, and its end kills him. Death shuts down whatever the charge had
 * started.
 */
#include "enemies/kinds/ashcharger/AshCharger.h"

#include "core/util/GameplayUtils.h"
#include "enemies/attacks/MovingAttacks.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/picture/Particles.h"
#include "engine/scene/Time.h"

DESCRIBE(AshCharger)
DESCRIBE(AshChargerBehaviour, FIELDS(dashAttack, particles))
DESCRIBE(AshChargerAnimatorInyector, CALLS(AnimationEvent_DisableEntity))

static AshChargerAnimatorInyector& DriverOf(const Enemy& charger) {
  return static_cast<AshChargerAnimatorInyector&>(*charger.AnimatorInyector);
}

void AshChargerBehaviour::OnStart() {
  Entity->IsGuarding = true;
  Entity->StateMachine->SwitchState<AshChargerAppearState>();
  Entity->OnDeath.Add(this, &AshChargerBehaviour::Death);
  dashAttack->SetDamage(int(Entity->Stats.Strength.Final()));
  dashAttack->OnDashAdvancedEvent.Add(this, &AshChargerBehaviour::OnDashAdvanced);
  dashAttack->OnDashFinishedEvent.Add(this, &AshChargerBehaviour::OnDashFinished);
}

void AshChargerBehaviour::OnPlayerDead() {
  // Set before the switch, because the waiting state that follows tests it and then starts no
  // charge.
  TargetIsDead = true;
  Entity->StateMachine->SwitchState<AshChargerAppearState>();
}

float AshChargerBehaviour::GetDirFromOrientation() const { return SignOf(Entity->Status.Orientation); }

bool AshChargerBehaviour::TargetIsInFront() {
  return HasTarget() && FacingTowards(Position().x, GetTarget()->Position().x) == Entity->Status.Orientation &&
         CanSeeTarget();
}

void AshChargerBehaviour::Attack() {
  // Mirrors the authored angle for a charge to the right: 150 becomes 30. The result is stored, so
  // a second call would turn it back.
  if (GetDirFromOrientation() > 0) particles->direction = 180 - particles->direction;
  particles->Play();
  dashAttack->Dash(Host(), {GetDirFromOrientation(), 0}, kChargeDistance);
  Entity->AnimatorInyector->Attack();
}

void AshChargerBehaviour::OnDashAdvanced(float progress) {
  // Halfway through the dash this gives 1.75. After death it must not overwrite the speed of 1
  // that Death sets.
  if (!IsDead()) DriverOf(*Entity).SetSpeed(std::lerp(kSlowestRun, kFastestRun, std::clamp(progress, 0.f, 1.f)));
}

void AshChargerBehaviour::OnDashFinished() {
  if (!IsDead()) Entity->Kill();
}

void AshChargerBehaviour::Death() {
  DriverOf(*Entity).SetSpeed(1);
  dashAttack->StopDash(&Host(), false);
  particles->Stop();
  Entity->DamageArea->EnableCollider(false);
  Entity->StateMachine->SetEnabled(false);
  EnemyBehaviour::Death();
  StopMovement();
}

// ---- his states

void AshChargerAppearState::Update() {
  _counter += engine::Time::delta;
  if (_counter > appearSeconds) Machine->SwitchState<AshChargeWaitingState>();
}

void AshChargeWaitingState::Update() {
  if (!Mind->TargetIsDead && Mind->TargetIsInFront()) Machine->SwitchState<AshChargerAttackState>();
}

void AshChargerAttackState::OnStateEnter() {
  Mind->StopMovement();
  Mind->Attack();
}
