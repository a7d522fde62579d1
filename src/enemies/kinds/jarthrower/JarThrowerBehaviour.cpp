/*
 * Decides what the jar thrower does, through three states that share this behaviour as their mind.
 * He starts out wandering, sight of the player leads to the chase, and coming within
 * AttackDistance leads to the attack. Losing sight leads back from the attack to the chase, and
 * from there to wandering once TimeChasing has run out. The states call the moves further down,
 * which set the stick, the walking speed and the animation together. Death switches the state
 * machine off, so no state can move the corpse.
 */
#include "enemies/kinds/jarthrower/JarThrowerBehaviour.h"

#include "enemies/framework/EnemyInputs.h"
#include "engine/scene/Time.h"
#include "entities/motion/PlatformCharacterController.h"

DESCRIBE(JarThrowerBehaviour, FIELDS(AttackDistance, ThrowingDistance, HealingLapse, HealingRatio, AttackCooldown,
                                     TimeChasing, WalkSpeed, RunSpeed, JarProjectileSpeed))

// ---- his three states

void JarThrowerWanderState::Update() {
  CurrentHealingLapse -= engine::Time::delta;
  if (CurrentHealingLapse <= 0) {
    Mind->Healing();
    // The lapse starts anew even if Healing refused because he had life enough, so the next chance
    // is a full HealingLapse away.
    CurrentHealingLapse = Mind->HealingLapse;
  }
  // While he drinks he neither walks nor looks for the player.
  if (Mind->IsHealing) return Mind->StopMovement();
  Mind->Wander();
  if (!Mind->TargetIsDead && Mind->TargetSeen()) Machine->SwitchState<JarThrowerChaseState>();
}

void JarThrowerChaseState::OnStateEnter() {
  Mind->StopMovement();
  CurrentTimeChasing = Mind->TimeChasing;
}

void JarThrowerChaseState::Update() {
  Mind->StopMovement();
  const bool seen = Mind->TargetSeen();
  // Sight refills the timer and blindness drains it. With TimeChasing at 2, a glimpse after 1.5
  // seconds gives him the full 2 again.
  CurrentTimeChasing = seen ? Mind->TimeChasing : CurrentTimeChasing - engine::Time::delta;
  if (!seen && CurrentTimeChasing <= 0) Machine->SwitchState<JarThrowerWanderState>();
  if (Mind->DistanceToTarget() <= Mind->AttackDistance) Machine->SwitchState<JarThrowerAttackState>();
  if (seen && Mind->Entity->Status.IsGrounded) Mind->Jump();
}

void JarThrowerAttackState::OnStateEnter() {
  Mind->BodyAs<JarThrower>().AnimatorInjector->Walk(false);
  // The first throw waits out a full cooldown too.
  CurrentAttackCoolDown = Mind->AttackCooldown;
}

void JarThrowerAttackState::Update() {
  CurrentAttackCoolDown -= engine::Time::delta;
  // An attack leap under way is finished even if the player drops out of sight.
  if (!Mind->TargetSeen() && !Mind->IsAttacking()) return void(Machine->SwitchState<JarThrowerChaseState>());
  if (Mind->CanWalk() && Mind->DistanceToTarget() >= Mind->ThrowingDistance) return Mind->Chase(Mind->GetTarget());
  Mind->StopMovement();
  // The way on foot is blocked, so he turns to the player and hands over to the chase, which can
  // leap.
  if (!Mind->CanWalk()) {
    Mind->FaceTarget();
    Machine->SwitchState<JarThrowerChaseState>();
  } else if (CanAttack()) {
    Mind->Attack();
    // Counted from the start of the attack, so the leap itself uses up part of the cooldown.
    CurrentAttackCoolDown = Mind->AttackCooldown;
  }
}

// ---- moves

void JarThrowerBehaviour::OnStart() {
  Entity->StateMachine->SwitchState<JarThrowerWanderState>();
  Entity->OnDeath.Add(this, &JarThrowerBehaviour::OnDeath);
}

void JarThrowerBehaviour::LookAtTarget(glm::vec3 targetPos) {
  if (!Entity->IsFalling) TurnAtOnce(targetPos);
}

void JarThrowerBehaviour::Move(float speed) {
  // In the air and while he crouches after a landing the stick is let go, though the speed is
  // still set for the next step.
  BodyAs<JarThrower>().IsRunLanding || !Entity->Status.IsGrounded ? ReleaseStick() : PushStick();
  Entity->Controller->SetMaxWalkingSpeed(speed);
}

void JarThrowerBehaviour::Wander() {
  Move(WalkSpeed);
  Driver().Walk(true);
  if (!CanWalk()) ReverseOrientation();
}

void JarThrowerBehaviour::Chase(engine::Object* targetTransform) {
  if (!targetTransform) return;
  LookAtTarget(targetTransform->Position());
  Driver().Run(true);
  Move(RunSpeed);
}

void JarThrowerBehaviour::StopMovement() {
  Halt();
  Driver().Walk(false);
  Driver().Run(false);
}

void JarThrowerBehaviour::Attack() {
  // Must come before Jump, which reads it to choose the attack leap over the chase leap.
  Entity->IsAttacking = true;
  Jump();
}

void JarThrowerBehaviour::Healing() {
  // With a maximum of 100 he refuses at 50 and drinks at 49. A base life of 100 and a ratio of 25
  // then bring him to 74.
  if (Entity->CurrentLife() >= Entity->Stats.Life.CurrentMax() / 2) return;
  IsHealing = true;
  Driver().Healing();
  StopMovement();
  Entity->SetCurrentLife(Entity->CurrentLife() + Entity->Stats.Life.Base * HealingRatio / 100);
}

// ---- deaths

void JarThrowerBehaviour::OnPlayerDead() {
  Entity->StateMachine->SwitchState<JarThrowerWanderState>();
  // Keeps the wander state from starting a new chase.
  TargetIsDead = true;
}

void JarThrowerBehaviour::OnDeath() {
  Entity->StateMachine->SetEnabled(false);
  Entity->Input->Jump = false;  // or his corpse would leap again as it lands
  StopMovement();
  Death();
}

// Forces the state "Death" once a second, in case the graph has not found its way there.
engine::Sequence JarThrowerBehaviour::KeepDying() {
  while (Enabled()) {
    Driver().Death();
    co_await engine::Seconds(1);
    Driver().Play("Death");
  }
}
