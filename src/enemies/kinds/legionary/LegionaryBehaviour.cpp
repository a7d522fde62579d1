/*
 * Decides in each frame whether a foot soldier patrols, runs at his target, stands or strikes. The
 * wander state hands over to the attack state on sight, and that one hands back after enough time
 * without it. Hits raise a counter that, once full, turns the next hit into a lightning summon;
 * the animator's state classes at the end empty it and tidy up after a clip. GotParry, set by
 * Parry, holds the attack state still until a hit or a revival clears it.
 */
#include "enemies/kinds/legionary/LegionaryBehaviour.h"

#include "enemies/attacks/AreaAttacks.h"
#include "engine/math/Random.h"
#include "engine/scene/Time.h"
#include "entities/motion/MotionLerper.h"
#include "entities/motion/PlatformCharacterController.h"

DESCRIBE(LegionaryBehaviour, FIELDS(MoveSpeed, MinDistanceAttack, LightMeleeAttackWeight, SpinMeleeAttackWeight,
                                    MaxHitsWhileHurt, TimeLapseToGoPatrolling))
DESCRIBE(LegionaryHurtBehaviour)
DESCRIBE(LegionaryLightningSummonBehaviour)
DESCRIBE(LegionaryMeleeAttackBehaviour)

void LegionaryBehaviour::OnStart() {
  Entity->StateMachine->SwitchState<LegionaryWanderState>();
  Entity->OnDeath.Add(this, &LegionaryBehaviour::OnDeath);
}

void LegionaryBehaviour::OnPlayerDead() {
  // Without this the next Update could set him moving again after Stop.
  Entity->StateMachine->SetEnabled(false);
  Stop();
}

void LegionaryBehaviour::OnDeath() {
  Entity->Sound("StopSlideAttack_AUDIO");
  Entity->StateMachine->SetEnabled(false);
  StopMovement();
}

// ---- moving

void LegionaryBehaviour::Move(float speed) {
  Entity->Controller->SetMaxWalkingSpeed(speed);
  PushStick();
}

void LegionaryBehaviour::Wander() {
  Legionary->AnimatorInjector->Walk(true);
  Move(MoveSpeed.x);
  if (!CanWalk()) ReverseOrientation();
}

void LegionaryBehaviour::Chase(engine::Object* target) {
  Legionary->AnimatorInjector->Run(true);
  LookAtTarget(target->Position());
  Move(MoveSpeed.y);
}

void LegionaryBehaviour::Stop() {
  Legionary->AnimatorInjector->Walk(false);
  Legionary->AnimatorInjector->Run(false);
  StopMovement();
}

// ---- fighting

void LegionaryBehaviour::RandMeleeAttack() {
  // He chooses again in each frame until his animation strikes, and only the last choice counts.
  for (const char* attack : {"LIGHT_ATTACK", "SPIN_ATTACK"}) SetAnimator(attack, false);
  // With weights 3 and 1, draws 0 to 2 give the light attack and 3 the spin. A weight of 0 rules
  // its attack out.
  const int drawn = engine::Random::Range(0, LightMeleeAttackWeight + SpinMeleeAttackWeight);
  if (drawn < LightMeleeAttackWeight) return MeleeLightAttack();
  if (drawn - LightMeleeAttackWeight < SpinMeleeAttackWeight) MeleeSpinAttack();
}

void LegionaryBehaviour::LightningSummonAttack() {
  if (HasTarget()) Legionary->LightningSummonAttack->SummonAreaOnPoint(Entity->Target->Position());
}

void LegionaryBehaviour::Damage() {
  // The test comes before the count: at a limit of 3 the third hit still finds 2, raises it to 3
  // and makes him flinch.
  if (!CanTakeHits()) {
    Legionary->CanTakeDamage = false;
    return Legionary->AnimatorInjector->LightningSummon();
  }
  ++_hitsWhileHurtCounter;
  Legionary->AnimatorInjector->Hurt();
}

void LegionaryBehaviour::ResetHitsCounter() {
  // A part-filled count survives, so hits add up across several attacks; a full one is dropped
  // when a melee clip starts or a summon ends.
  if (!CanTakeHits()) _hitsWhileHurtCounter = 0;
}

void LegionaryBehaviour::Parry() {
  Legionary->AnimatorInjector->Parry();
  GotParry = true;
  Legionary->MotionLerper->StopLerping();
}

void LegionaryBehaviour::Alive() {
  EnemyBehaviour::Alive();
  // Left set, it would keep the revived body standing in the attack state.
  GotParry = false;
  Legionary->AnimatorInjector->Play("Idle");
}

// ---- his states

void LegionaryWanderState::Update() {
  Mind->Wander();
  if (Mind->CanSeeTarget()) Machine->SwitchState<LegionaryAttackState>();
}

void LegionaryAttackState::Update() {
  constexpr float kAside = 0.6f, kHigh = 10;  // units
  LegionaryBehaviour& he = *Mind;
  if (he.GotParry || !he.HasTarget()) return he.Stop();
  CountTimeOutOfSight();
  const bool canWalk = he.CanWalk(), busy = he.IsAttacking() || he.IsHurt();
  const bool inReach = he.DistanceToTarget() <= he.MinDistanceAttack;
  const bool below = he.IsTargetWithin(kAside, kHigh);  // he would run to and fro there
  // Running needs all four conditions. Past this line he stands, whether to strike, to finish a
  // clip or to wait under the player.
  if (canWalk && !busy && !inReach && !below) return he.Chase(he.GetTarget());
  he.Stop();
  if (!canWalk) {
    he.Legionary->MotionLerper->StopLerping();
    // Turned round, he may have free ground ahead and can run again in a later frame.
    if (busy || !inReach) he.FaceTarget();
  }
  if (!busy && inReach) he.RandMeleeAttack();
}

void LegionaryAttackState::CountTimeOutOfSight() {
  // OnStateEnter refills the lapse, so only an unbroken stretch out of sight, 5 seconds by
  // default, sends him back to patrol.
  if (Mind->CanSeeTarget()) return OnStateEnter();
  TargetLostLapse -= engine::Time::delta;
  if (TargetLostLapse <= 0) Machine->SwitchState<LegionaryWanderState>();
}

// ---- the states of his animation

void LegionaryLightningSummonBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo& state) {
  GenericEnemyAttackBehaviour::OnStateExit(animator, state);
  BehaviourAs<LegionaryBehaviour>(animator).ResetHitsCounter();
}

void LegionaryMeleeAttackBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) {
  GenericEnemyAttackBehaviour::OnStateEnter(animator, state);
  BehaviourAs<LegionaryBehaviour>(animator).ResetHitsCounter();
}

void LegionaryMeleeAttackBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo& state) {
  GenericEnemyAttackBehaviour::OnStateExit(animator, state);
  auto& legionary = BodyAs<Legionary>(animator);
  legionary.Sound("StopSlideAttack_AUDIO");
  // A clip that was cut short has not switched them off.
  legionary.LightAttack->SetDealsDamage(false);
  legionary.SpinAttack->SetDealsDamage(false);
  // The target may have passed him during the swing.
  legionary.Behaviour->FaceTarget();
}
