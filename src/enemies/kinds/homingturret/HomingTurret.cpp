/*
 * Runs a fixed turret that notices the player, charges and shoots. The behaviour decides in each
 * update between idle, attack and dead, and SwitchToState hands the choice to the state machine.
 * The attack state times charge and release through the behaviour, which passes them to the
 * animator; the projectile itself leaves on an animation event. Sight of the target governs both
 * the start and the end of an attack.
 */
#include "enemies/kinds/homingturret/HomingTurret.h"

#include "effects/MasterShaderEffects.h"
#include "enemies/framework/EnemyTraits.h"
#include "engine/scene/Time.h"

// ---- the body

DESCRIBE(HomingTurret)

HomingTurret::HomingTurret() {
  using enum HitStep;
  hitSteps = {Hurt, Sleep, Blink, Death, React};
}

void HomingTurret::OnStart() {
  Enemy::OnStart();
  // Makes the blink of the hit steps last as long as the flash of the effect; without an effect
  // blinkSeconds keeps its value.
  if (DamageEffect) blinkSeconds = DamageEffect->FlashTimeAmount;
  SetPositionAtStart();
}

void HomingTurret::SetPositionAtStart() {
  constexpr float kLongestDrop = 5;
  // Landing makes further calls harmless: the ray is cast on the first one alone.
  if (!std::exchange(Landing, true)) LandByRay(kLongestDrop);
}

void HomingTurret::Die() {
  Enemy::Die();
  DisableEnemyBarrier();
}

void HomingTurret::DisableEnemyBarrier() {
  if (auto* barrier = Host().GetBelow<EnemyBarrier>()) barrier->Host().SetActive(false);
}

// ---- her decisions

DESCRIBE(HomingTurretBehaviour, FIELDS(DetectionTime, ReadyAttackTime, AttackCooldown, maxHitsInHitstun))

HomingTurretAnimationInyector& HomingTurretBehaviour::Driver() const {
  return static_cast<HomingTurretAnimationInyector&>(*Entity->AnimatorInyector);
}

void HomingTurretBehaviour::SwitchToState(TurretStates targetState) {
  // CurrentState and the machine must change together, since OnUpdate decides by the one while the
  // other runs the state. Setting CurrentState alone would leave the old state running.
  CurrentState = targetState;
  StateMachine& machine = *Entity->StateMachine;
  if (targetState == TurretStates::Idle) machine.SwitchState<HomingTurretIdleState>();
  if (targetState == TurretStates::Attack) machine.SwitchState<HomingTurretAttackState>();
  if (targetState == TurretStates::Dead) machine.SwitchState<HomingTurretDeadState>();
}

void HomingTurretBehaviour::OnUpdate() {
  // The second test makes the switch happen once, not in each frame of her death.
  if (IsDead() && CurrentState != TurretStates::Dead) SwitchToState(TurretStates::Dead);
  if (IsDead()) return;
  if (CurrentState == TurretStates::Dead) {  // she has been revived
    SwitchToState(TurretStates::Idle);
    Spawn();
  }
  CurrentState == TurretStates::Idle ? Idle() : Attack();
}

void HomingTurretBehaviour::Idle() {
  if (!CanSeeTarget()) {
    // Sight must be unbroken: with a DetectionTime of 2, a target seen for 1.5 seconds and lost
    // for one frame needs the full 2 again.
    currentDetectionTime = 0;
    return;
  }
  currentDetectionTime += engine::Time::delta;
  if (currentDetectionTime >= DetectionTime) SwitchToState(TurretStates::Attack);
}

void HomingTurretBehaviour::Attack() {
  currentDetectionTime = 0;
  // A single frame without sight ends the attack, and she must then detect the target afresh.
  if (!CanSeeTarget()) SwitchToState(TurretStates::Idle);
}

int HomingTurretBehaviour::GetOrientationToTarget() {
  // Zero means no target; Spawn treats it like -1 and turns her left. A target at her own x counts
  // as right.
  if (!HasTarget()) return 0;
  return Entity->Target->Position().x >= Position().x ? 1 : -1;
}

void HomingTurretBehaviour::Spawn() {
  Entity->SetOrientation(GetOrientationToTarget() == 1 ? EntityOrientation::Right : EntityOrientation::Left);
  Driver().Spawn();
}

void HomingTurretBehaviour::ChargeAttack() { Driver().ChargeAttack(); }

void HomingTurretBehaviour::ReleaseAttack() {
  Driver().ReleaseAttack();
  // Each release gives her a fresh allowance of hurt animations.
  hitStunCounter = 0;
}

void HomingTurretBehaviour::Damage() {
  // With a maximum of 3, three hits play the hurt animation and a fourth doesn't until she has
  // released a shot, so steady hits can't hold her in it.
  if (hitStunCounter >= maxHitsInHitstun) return;
  ++hitStunCounter;
  Driver().Damage();
}

void HomingTurretAttackState::OnStateInitialize(StateMachine& machine) {
  MindState::OnStateInitialize(machine);
  Mind->Spawn();
}

void HomingTurretAttackState::Update() {
  currentCooldown -= engine::Time::delta;
  if (currentCooldown > 0) return;
  // Zero marks the first frame of a charge, so the charge is triggered once. With a cooldown of 2,
  // a ready time of 1 and frames of 0.5, the fourth frame after a release starts the charge and
  // the fifth releases it.
  if (currentReadyAttackTime == 0) Mind->ChargeAttack();
  currentReadyAttackTime += engine::Time::delta;
  if (currentReadyAttackTime < Mind->ReadyAttackTime) return;
  currentReadyAttackTime = 0;
  currentCooldown = Mind->AttackCooldown;
  Mind->ReleaseAttack();
}

// ---- her animation

DESCRIBE(HomingTurretAnimationInyector, CALLS(EventAnimation_Attack))

void HomingTurretAnimationInyector::ChargeAttack() {
  Set("HOLD", true);
  Set("CHARGE", true);
}

void HomingTurretAnimationInyector::EventAnimation_Attack() {
  // The shot is timed by the clip, not by ReleaseAttack. An owner with another kind of behaviour
  // fires nothing.
  if (auto* behaviour = dynamic_cast<HomingTurretBehaviour*>(OwnerBehaviour()))
    behaviour->TurretAttack->FireProjectileToZerizazu();
}

// ---- her sounds

static constexpr EntitySound kSounds[] = {
    {"PlayWakeUp", HomingTurretAudio::WakeupEventKey, EntitySound::Motion},
    {"PlayChargeProjectile", HomingTurretAudio::ChargeProjectileKey, EntitySound::Attack, true},
    {"PlayShotProjectile", HomingTurretAudio::ShotProjectileEventKey, EntitySound::Attack},
    {"PlayDeath", HomingTurretAudio::DeathEventKey, EntitySound::Motion}};
DESCRIBE(HomingTurretAudio, CALLS(PlayIdle, StopIdle) DescribeSounds<kSounds>(info);)

void HomingTurretAudio::PlayIdle() {
  Play({"PlayIdle", IdleEventKey, EntitySound::Restarted});
  _isPlayingIdle = true;
  _onMute = false;
}

void HomingTurretAudio::StopIdle() {
  StopHeld(IdleEventKey);
  _isPlayingIdle = false;
}

void HomingTurretAudio::OnUpdate() {
  if (Owner->Status.Dead) return;
  // _onMute is set when the sound was stopped for being out of sight, so it resumes once she is
  // seen. A StopIdle called during play leaves the flag false, and the sound stays off.
  if (_onMute && IsSeen()) return PlayIdle();
  if (!_isPlayingIdle || IsSeen()) return;
  StopIdle();
  _onMute = true;
}
