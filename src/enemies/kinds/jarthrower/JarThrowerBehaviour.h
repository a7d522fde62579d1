#pragma once
#include "enemies/framework/MindState.h"
#include "enemies/kinds/jarthrower/JarThrower.h"

// What the jar thrower's three states can make him do.
class JarThrowerBehaviour : public EnemyBehaviour {
  COMPONENT(JarThrowerBehaviour, EnemyBehaviour)
  // Authored.
  float AttackDistance = 0;                  // units; he jumps after the player until he is this near
  float ThrowingDistance = 0;                // units; then he runs until he is nearer than this
  float HealingLapse = 2;                    // seconds between two chances to drink
  float HealingRatio = 25;                   // percent of his base life in a drink
  float AttackCooldown = 2;                  // seconds
  float TimeChasing = 2;                     // seconds that he waits for a player whom he has lost
  float WalkSpeed = 1.25f, RunSpeed = 2.5f;  // units a second
  float JarProjectileSpeed = 10;             // units a second

  bool IsHealing = false;
  bool TargetIsDead = false;  // he only wanders from then on

  bool TargetSeen() { return CanSeeTarget(); }
  void LookAtTarget(glm::vec3 targetPos) override;  // not between a throw and the landing
  void Move(float speed);
  void Wander() override;
  void Chase(engine::Object* targetTransform) override;
  void StopMovement() override;
  void Jump() { Driver().Jump(); }
  void Attack() override;
  void Healing();  // only below half of his life
  void Damage() override {}
  void Death() override { Start(KeepDying()); }

 protected:
  void OnStart() override;
  void OnPlayerDead() override;

 private:
  JarThrowerAnimator& Driver() const { return *BodyAs<JarThrower>().AnimatorInjector; }
  void OnDeath();
  engine::Sequence KeepDying();
};

class JarThrowerWanderState : public MindState<JarThrowerBehaviour> {
 public:
  void OnStateEnter() override { CurrentHealingLapse = Mind->HealingLapse; }
  void Update() override;
  void OnStateExit() override { Mind->IsHealing = false; }

 private:
  float CurrentHealingLapse = 0;
};

// He jumps at the player whenever he sees him from the ground.
class JarThrowerChaseState : public MindState<JarThrowerBehaviour> {
 public:
  void OnStateEnter() override;
  void Update() override;

 private:
  float CurrentTimeChasing = 0;
};

class JarThrowerAttackState : public MindState<JarThrowerBehaviour> {
 public:
  void OnStateEnter() override;
  void Update() override;

 private:
  bool CanAttack() const { return CurrentAttackCoolDown <= 0; }

  float CurrentAttackCoolDown = 0;
};
