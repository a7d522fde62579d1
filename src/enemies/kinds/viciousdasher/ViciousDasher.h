#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/MindState.h"
#include "enemies/framework/WalkingEnemy.h"
#include "entities/audio/EntityAudio.h"

class GhostTrailGenerator;
class MotionLerper;

// A fencer who lunges at whoever he sees, and then strikes for as long as his breath lasts. Nothing hurts him during
// the lunge.
class ViciousDasher : public WalkingEnemy {
  COMPONENT(ViciousDasher, WalkingEnemy)
  ViciousDasher();

  engine::Ref<::StateMachine> StateMachine;
  engine::Ref<::MotionLerper> MotionLerper;
  engine::Ref<::GhostTrailGenerator> Trail;

 protected:
  void OnAwake() override;
  bool Ignores(const Hit&) const override;
  void React(const Hit& hit) override;  // a blow ends his dizziness after a parry, but he has to rest

 private:
  void OnLerpStart();
  void OnLerpStop();
};

class ViciousDasherBehaviour : public WalkingBehaviour {
  COMPONENT(ViciousDasherBehaviour, WalkingBehaviour)
  ViciousDasherBehaviour() { turning = Turning::Lazy; }

  // Authored.
  float DashDistance = 0;  // so near he begins
  float CloseRange = 2;    // so near he strikes after a lunge
  float AttackTime = 3;    // seconds of one strike

  bool IsDashBlocked = false;  // by a wall or an edge

  void Dash();  // to one step before the player
  void StopMovement() override;
  void Parry() override;
  void Execution() override;
  void Alive() override;
  void Death() override;
  void ResetParryRecover() { _parryRecoverTime = 1; }
  void SetAttack(bool on) { SetAnimator("ATTACK", on); }
  void EndParry();

 protected:
  void OnUpdate() override;
  void LateTick() override;
  void OnPlayerDead() override { _targetIsDead = true; }

 private:
  ViciousDasher& Body() const { return static_cast<ViciousDasher&>(*Entity); }
  float _parryRecoverTime = 0;  // left
  bool _targetIsDead = false;
};

class ViciousDasherIdleState : public MindState<ViciousDasherBehaviour> {
 public:
  void OnStateEnter() override { Mind->StopMovement(); }
  void Update() override;
};

class ViciousDasherAttackState : public MindState<ViciousDasherBehaviour> {
 public:
  void OnStateInitialize(StateMachine& machine) override;
  void OnStateEnter() override;
  void OnStateExit() override;
  void Update() override;

 private:
  void OnLerpStop();
  bool IsClose() const { return Mind->DistanceToTarget() <= Mind->CloseRange; }
  float _currentAttackTime = 0;  // of the strike
};

// He stands still, since he is dead or dizzy.
class ViciousDasherDeathState : public MindState<ViciousDasherBehaviour> {
 public:
  void OnStateEnter() override { Mind->StopMovement(); }
  void Update() override;
};

class ViciousDasherAttack : public WeaponAttack {
  COMPONENT(ViciousDasherAttack, WeaponAttack)
 protected:
  Hit Stated() const override { return {}; }
};

class ViciousDasherWeapon : public EnemyWeapon {
  COMPONENT(ViciousDasherWeapon, EnemyWeapon)
};

class ViciousDasherAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(ViciousDasherAnimatorInyector, EnemyAnimatorInyector)
  void TriggerDash();
  void ResetParryRecover();
};

class ViciousDasherAudio : public EntityAudio {
  COMPONENT(ViciousDasherAudio, EntityAudio)
};
