#pragma once
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/MindState.h"

class NewFlagellant;
class NewFlagellantAnimatorInyector;

// Keeps his timers, and senses and moves for the states below, which decide.
class NewFlagellantBehaviour : public EnemyBehaviour {
  COMPONENT(NewFlagellantBehaviour, EnemyBehaviour)
  // Authored.
  float attackCooldown = 3;         // seconds from the start of one attack to the next
  float maxParryTime = 2;           // seconds that a parry holds him
  float maxPlayerRememberTime = 2;  // seconds that he chases after a sighting
  bool flinchDuringAttacks = true;
  bool IsDashBlocked = false;

  NewFlagellant& Body() const;
  NewFlagellantAnimatorInyector& Driver() const;

  // ---- senses
  bool CanReachPlayer();
  bool CanReachPosition(float x, float y) const;  // not far above or below, and with floor all the way
  bool CanGoDownToReachPlayer();
  bool IsTargetInsideAttackRange() const;

  // ---- timers
  bool IsWaiting() const { return _waitTimer > 0; }
  void StartWait(float seconds) { _waitTimer = seconds; }
  bool CanAttack() const { return _attackCD <= 0; }
  void ResetCooldown() { _attackCD = attackCooldown; }
  float HurtTime() const { return _currentHurtTime; }
  void UpdateHurtTime();
  void ResetHurtTime() { _currentHurtTime = 0; }
  bool StillRemembersPlayer() const { return rememberTime > 0; }
  void UpdateRememberTime();
  void ResetRememberTime() { rememberTime = maxPlayerRememberTime; }
  void ResetParryRecover() { _parryRecoverTime = 1; }

  // ---- moves
  void Patrol();
  using EnemyBehaviour::Chase;
  void Chase();
  void CheckFall();
  void LookAtZerizazu() { FaceTarget(); }
  void StopMovement() override;
  void StopDash();
  void Dash();  // to one unit short of the target, so backwards if he is nearer
  void AttackDisplacement();
  void OnBouncedBackByOverlapping() {}

  // ---- what happens to him
  void Damage() override;
  void Hurt();
  void Parry() override;
  void Execution() override;
  void Alive() override;

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  static constexpr float kAttackRange = 3, kMostHeight = 4, kDashStopsShort = 1;  // units
  static constexpr float kStep = 1.2f, kStepSeconds = 0.25f;
  static constexpr float kPauseSeconds = 0.5f;  // when something is in the way of his chase

  void CheckParryCounter();
  bool FindsFloor(glm::vec2 from, float range) const;

  float _parryRecoverTime = 0, _attackCD = 0, _waitTimer = 0, rememberTime = 0;  // seconds left
  float _currentHurtTime = 0;
};

using NewFlagellantState = MindState<NewFlagellantBehaviour>;

class NewFlagellantIdleState : public NewFlagellantState {
 public:
  void OnStateEnter() override;
  void Update() override;

 private:
  static constexpr float minIdleTime = 1, maxIdleTime = 2;
  float _secondsLeft = 0;
};

class NewFlagellantPatrolState : public NewFlagellantState {
 public:
  void OnStateEnter() override;
  void Update() override;
  void OnStateExit() override;

 private:
  static constexpr float minPatrolTime = 4, maxPatrolTime = 7;
  float _secondsLeft = 0;
};

// He stands still here while the attack's cool-down runs.
class NewFlagellantChaseState : public NewFlagellantState {
 public:
  void OnStateEnter() override;
  void Update() override;
  void OnStateExit() override;

 private:
  static constexpr float kGivesUpAt = 10;  // units
};

class NewFlagellantAttackState : public NewFlagellantState {
 public:
  void OnStateEnter() override { Mind->StopMovement(); }
  void Update() override;

 private:
  static constexpr float kFastShare = 0.33f;
  void OnAnimationFinished(NewFlagellantAnimatorInyector& driver);
};

class NewFlagellantHurtState : public NewFlagellantState {
 public:
  void OnStateEnter() override { Mind->StopMovement(); }
  void Update() override;

 private:
  static constexpr float hurtRecoveryTime = 1.2f;
};

class NewFlagellantFallingState : public NewFlagellantState {
 public:
  void OnStateEnter() override;
  void Update() override;
  void OnStateExit() override;
};

// Holds him still while he is dead, stunned or parried.
class NewFlagellantDeathState : public NewFlagellantState {
 public:
  void OnStateEnter() override { Mind->StopMovement(); }
  void Update() override;
};
