#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/MindState.h"
#include "enemies/framework/WalkingEnemy.h"
#include "entities/audio/EntityAudio.h"

// A dead man who paces up and down behind his gravestone, through which no blow goes. He chases nobody, but lets the
// stone fall on whoever stands in his way.
class WalkingTomb : public WalkingEnemy {
  COMPONENT(WalkingTomb, WalkingEnemy)
  WalkingTomb();
  using WalkingEnemy::GetStun;
  void GetStun(const Hit& hit) override;

 protected:
  void Guarded(const Hit& hit) override;
};

class WalkingTombBehaviour : public WalkingBehaviour {
  COMPONENT(WalkingTombBehaviour, WalkingBehaviour)
  void Wander() override;
  void Attack() override { SetAttack(true); }
  void StopMovement() override;
  void SetAttack(bool on) { SetAnimator("ATTACK", on); }
  bool CanStrike();  // somebody who stands before him

  void Death() override;
  void Execution() override;
  void Alive() override;

 protected:
  void OnStart() override;
  void OnUpdate() override {}
  void OnPlayerDead() override;

 private:
  StateMachine& States() const { return *Get<StateMachine>(); }
  bool TargetIsInFront();
  bool TargetIsDead = false;  // he has no other enemies
};

class WalkingTombWalkState : public MindState<WalkingTombBehaviour> {
 public:
  void Update() override;
};

class WalkingTombAttackState : public MindState<WalkingTombBehaviour> {
 public:
  void OnStateEnter() override;
  void Update() override;
};

class WalkingTombAttack : public WeaponAttack {
  COMPONENT(WalkingTombAttack, WeaponAttack)
 protected:
  Hit Stated() const override { return {.DamageType = DamageType, .Unnavoidable = true}; }
};

class WalkingTombWeapon : public EnemyWeapon {
  COMPONENT(WalkingTombWeapon, EnemyWeapon)
};

class WalkingTombAnimatorInjector : public EnemyAnimatorInyector {
  COMPONENT(WalkingTombAnimatorInjector, EnemyAnimatorInyector)
};

class WalkingTombAudio : public EntityAudio {
  COMPONENT(WalkingTombAudio, EntityAudio)
  void PlayGuardHit() { PlayOneShotEvent("DravosBackHit", FxSoundCategory::Damage); }
};
