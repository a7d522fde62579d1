#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/MindState.h"
#include "entities/audio/EntityAudio.h"

// Hangs on the wall, out of the sword's reach, until it hears the player. Then it floats after him and claws at him.
// Its object stays on the floor, and only moves sideways.
class FlyingPortrait : public Enemy {
  COMPONENT(FlyingPortrait, Enemy)
  FlyingPortrait();

  using Enemy::GetStun;
  void GetStun(const Hit&) override;

 protected:
  void OnStart() override;
};

class FlyingPortraitBehaviour : public EnemyBehaviour {
  COMPONENT(FlyingPortraitBehaviour, EnemyBehaviour)
  // Authored.
  float AttackCoolDown = 2;  // seconds
  float DistanceAttack = 3;
  float ChasingSpeed = 3;  // units a second

  bool IsAwake = false;  // it has left its hook

  void Wander() override;
  void Chase(engine::Object* targetTransform) override;
  void LookAtTarget(glm::vec3 targetPos) override;
  void Parry() override;
  void Execution() override;
  void Alive() override;

 protected:
  void OnUpdate() override;

 private:
  void Glide(float speed);
};

class FlyingPortraitWanderState : public MindState<FlyingPortraitBehaviour> {
 public:
  void OnStateEnter() override { Mind->Entity->DamageByContact = false; }
  void Update() override;
};

class FlyingPortraitAttackState : public MindState<FlyingPortraitBehaviour> {
 public:
  void Update() override;
  void OnStateExit() override;

 private:
  void DriftBack();

  float _attackCoolDownLapse = 0;
  bool _stopChase = false;
};

// Also holds it while it is parried or stunned.
class FlyingPortraitDeathState : public MindState<FlyingPortraitBehaviour> {
 public:
  void OnStateEnter() override;
};

class FlyingPortraitAttack : public WeaponAttack {
  COMPONENT(FlyingPortraitAttack, WeaponAttack)
  FlyingPortraitAttack() { buildsHitOnce = true; }

 protected:
  Hit WeaponHit() const override;
};

SUBCLASS(FlyingPortraitWeapon, EnemyWeapon)

class FlyingPortraitAnimator : public EnemyAnimatorInyector {
  COMPONENT(FlyingPortraitAnimator, EnemyAnimatorInyector)
  void UnHang() { Set("RELEASE", true); }
  void ResetAttack() { Set(AttackParam, false); }
  void Alive() { Play("StunToIdle"); }
  void ShowWhetherParried() { Set("IS_PARRIED", OwnerBehaviour()->GotParry); }

  // For the clips.
  void AwakeAfterUnHang();
  void WeaponAttack() { AttackAnimationEvent(); }

 protected:
  void OnUpdate() override { ShowWhetherParried(); }
};

class FlyingPortraitAudio : public EntityAudio {
  COMPONENT(FlyingPortraitAudio, EntityAudio)
  static constexpr const char *AttackEventKey = "FlyingPortraitAttack", *FloatingEventKey = "FlyingPortraitFloating",
                              *DeathEventKey = "FlyingPortraitDeath", *UnlockEventKey = "FlyingPortraitUnlock";
};

SUBCLASS(FlyingPortraitAttackBehaviour, GenericEnemyAttackBehaviour)
