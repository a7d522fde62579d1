#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/MindState.h"
#include "enemies/framework/WalkingEnemy.h"
#include "entities/audio/EntityAudio.h"

// A dead man who paces up and down behind his gravestone, which blocks every hit. He chases nobody, but lets the stone
// fall on a player who stands in his way.
class WalkingTomb : public WalkingEnemy {
  COMPONENT(WalkingTomb, WalkingEnemy)
  void OnPlayerSpawn(Zerizazu&) override { EnemyBehaviour->SetEnabled(true); }

 protected:
  void OnAwake() override;  // disables the behaviour until there is a player
  void TakeHit(const Hit& hit) override;
};

class WalkingTombBehaviour : public EnemyBehaviour {
  COMPONENT(WalkingTombBehaviour, EnemyBehaviour)
  float MinAttackDistance = 2;  // authored, in units; he strikes a player who is nearer

  bool TargetIsDead = false;  // once the player has died, he never attacks again

  void Wander() override;
  void Attack() override { SetAttack(true); }
  void StopMovement() override { Halt(); }
  void Damage() override {}
  void SetAttack(bool on) { SetAnimator("ATTACK", on); }
  bool TargetIsInFront();  // and seen
  bool TargetIsOnAttackDistance() { return DistanceToTarget() < MinAttackDistance; }

  void Execution() override;
  void Alive() override;

 protected:
  void OnStart() override;
  void OnPlayerDead() override;

 private:
  void OnDeath();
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
  Hit WeaponHit() const override;
};

SUBCLASS(WalkingTombWeapon, MeleeWeapon)

class WalkingTombAnimatorInjector : public EnemyAnimatorInyector {
  COMPONENT(WalkingTombAnimatorInjector, EnemyAnimatorInyector)
  void AnimationEvent_Attack() { AttackAnimationEvent(); }
  void AnimationEvent_DisableEntity() { Dispose(); }
};

SUBCLASS(WalkingTombAttackBehaviour, GenericEnemyAttackBehaviour)

class WalkingTombAudio : public EntityAudio {
  COMPONENT(WalkingTombAudio, EntityAudio)
};
