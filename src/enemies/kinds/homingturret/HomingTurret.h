#pragma once
#include "enemies/attacks/HomingTurretAttack.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/MindState.h"
#include "entities/audio/EntityAudio.h"

// A woman who looked back and turned to salt. She sends skulls after the player, and her barrier falls with her.
class HomingTurret : public Enemy {
  COMPONENT(HomingTurret, Enemy)
  HomingTurret();

  void SetPositionAtStart() override;
  void DisableEnemyBarrier();

 protected:
  void OnStart() override;
  void Die() override;
};

class HomingTurretBehaviour : public EnemyBehaviour {
  COMPONENT(HomingTurretBehaviour, EnemyBehaviour)
  enum class TurretStates { Idle, Attack, Dead };

  // Authored; times are in seconds.
  float DetectionTime = 0;    // of unbroken sight, until she wakes
  float ReadyAttackTime = 0;  // of a charge
  float AttackCooldown = 0;   // from a release to the next charge
  int maxHitsInHitstun = 3;   // flinches between two releases

  engine::Ref<HomingTurretAttack> TurretAttack;
  TurretStates CurrentState = TurretStates::Idle;

  void SwitchToState(TurretStates targetState);
  int GetOrientationToTarget();  // 1 or -1; 0 without a player

  void Idle() override;
  void Attack() override;
  void Spawn();
  void ChargeAttack();
  void ReleaseAttack();
  void Damage() override;
  void Dead() { Death(); }
  void Wander() override {}
  void Chase(engine::Object*) override {}
  void StopMovement() override {}

 protected:
  void OnAwake() override { TurretAttack = Host().GetBelow<HomingTurretAttack>(); }
  void OnStart() override { SwitchToState(TurretStates::Idle); }
  void OnUpdate() override;

 private:
  class HomingTurretAnimationInyector& Driver() const;

  float currentDetectionTime = 0;
  int hitStunCounter = 0;
};

class HomingTurretIdleState : public State {};
class HomingTurretDeadState : public State {};

// Rests, charges and releases, again and again. A charge that is broken off goes on when she sees the player again.
class HomingTurretAttackState : public MindState<HomingTurretBehaviour> {
 public:
  void OnStateInitialize(StateMachine& machine) override;
  void OnStateEnter() override { currentCooldown = Mind->AttackCooldown; }
  void Update() override;

 private:
  float currentReadyAttackTime = 0, currentCooldown = 0;
};

class HomingTurretAnimationInyector : public EnemyAnimatorInyector {
  COMPONENT(HomingTurretAnimationInyector, EnemyAnimatorInyector)
  void Spawn() { Set("SPAWN", true); }
  void ChargeAttack();
  void ReleaseAttack() { Set("HOLD", false); }
  void Damage() { Set("DAMAGE", true); }
  void Death() override { Set("DEAD", true); }

  void EventAnimation_Attack();  // of the release clip: the shot leaves
};

// Her hum is heard only while she is on screen.
class HomingTurretAudio : public EntityAudio {
  COMPONENT(HomingTurretAudio, EntityAudio)
  static constexpr const char *WakeupEventKey = "HomingTurretWakeUp", *IdleEventKey = "HomingTurretIdle",
                              *ShotProjectileEventKey = "HomingTurretShot", *DeathEventKey = "HomingTurretDeath",
                              *ChargeProjectileKey = "ProjectileCharge";

  void PlayIdle();
  void StopIdle();

 protected:
  void OnUpdate() override;
  void OnDisable() override { StopIdle(); }

 private:
  bool _isPlayingIdle = false;
  bool _onMute = false;  // it was stopped because she left the screen
};
