#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/MindState.h"
#include "enemies/framework/WalkingEnemy.h"
#include "entities/audio/EntityAudio.h"

class GhostTrailGenerator;
class MotionLerper;
class ViciousDasherAnimatorInyector;

// A fencer who lunges at whoever he sees, and then strikes for AttackTime. Nothing hurts him during the lunge.
class ViciousDasher : public WalkingEnemy {
  COMPONENT(ViciousDasher, WalkingEnemy)
  ViciousDasher();

  engine::Ref<::MotionLerper> MotionLerper;
  engine::Ref<::GhostTrailGenerator> Trail;

 protected:
  void OnAwake() override;
  bool Ignores(const Hit&) const override;
  void React(const Hit& hit) override;  // a hit ends his parried state and starts a second of recovery

 private:
  void OnLerpStart();
  void OnLerpStop();
};

class ViciousDasherBehaviour : public EnemyBehaviour {
  COMPONENT(ViciousDasherBehaviour, EnemyBehaviour)
  // Authored.
  float DashDistance = 0;  // units; he attacks a player who is nearer
  float CloseRange = 2;    // units; he strikes if a lunge ends at most this far from the player
  float AttackTime = 3;    // seconds of one strike

  bool IsDashBlocked = false;  // by a wall or an edge

  void Dash();  // to 1 unit short of the player
  void StopMovement() override;
  void Parry() override;
  void Execution() override;
  void Alive() override;
  void ResetParryRecover() { _parryRecoverTime = 1; }
  void EndParry();
  ViciousDasher& Body() const { return BodyAs<ViciousDasher>(); }
  ViciousDasherAnimatorInyector& Animation() const;

 protected:
  void OnUpdate() override;
  void LateTick() override;
  void OnPlayerDead() override { _targetIsDead = true; }

 private:
  float _parryRecoverTime = 0;  // seconds left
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

// He stands still: dead, parried, stunned or recovering.
class ViciousDasherDeathState : public MindState<ViciousDasherBehaviour> {
 public:
  void OnStateEnter() override { Mind->StopMovement(); }
  void Update() override;
};

class ViciousDasherAttack : public WeaponAttack {
  COMPONENT(ViciousDasherAttack, WeaponAttack)
 protected:
  Hit WeaponHit() const override;
};

SUBCLASS(ViciousDasherWeapon, MeleeWeapon)

class ViciousDasherAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(ViciousDasherAnimatorInyector, EnemyAnimatorInyector)
  void Dash() { Set(Dash1, true); }
  void ResetDash() { Set(Dash1, false); }
  void StopAttack() { Set(AttackParam, false); }
  void IsParried(bool isParried) { Set(Parried, isParried); }
  void Death() override;

  // ---- for the clips
  void TriggerDash() { BehaviourAs<ViciousDasherBehaviour>().Dash(); }
  void AttackEvent() { AttackAnimationEvent(); }
  void ResetParryRecover() { BehaviourAs<ViciousDasherBehaviour>().ResetParryRecover(); }

 private:
  static constexpr engine::AnimatorId Parried = "IS_PARRIED", Dash1 = "DASH";
};

class ViciousDasherAudio : public EntityAudio {
  COMPONENT(ViciousDasherAudio, EntityAudio)
};
