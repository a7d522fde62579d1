#pragma once
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyAttack.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/WalkingEnemy.h"
#include "entities/EntityAudio.h"

// An old nun who shuffles towards the player and swings her censer over her head. What she does, and when, is said by
// her tree.
class Nun : public WalkingEnemy {
  COMPONENT(Nun, WalkingEnemy)
};

class NunBehaviour : public WalkingBehaviour {
  COMPONENT(NunBehaviour, WalkingBehaviour)
  NunBehaviour() { comesRoundAtHalfLife = false; }
};

class NunAttack : public AreaAttack {
  COMPONENT(NunAttack, AreaAttack)
 protected:
  Hit Stated() const override { return {.Unnavoidable = true}; }
};

class NunWeapon : public EnemyWeapon {
  COMPONENT(NunWeapon, EnemyWeapon)
};

class NunAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(NunAnimatorInyector, EnemyAnimatorInyector)
};

class NunAudio : public EntityAudio {
  COMPONENT(NunAudio, EntityAudio)
 protected:
  void OnUpdate() override;  // the censer clinks wherever she is seen
  void Gone() override;
};

// The end of an attack: she looks for the player again.
class NunAttackBehaviour : public GenericEnemyAttackBehaviour {
  DESCRIBED(NunAttackBehaviour, GenericEnemyAttackBehaviour)
 public:
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;
};

class NunTurnAroundBehaviour : public EnemyTurnBehaviour {
  DESCRIBED(NunTurnAroundBehaviour, EnemyTurnBehaviour)
 public:
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;
};

class NunDeathBehaviour : public GenericDeathDestructionBehaviour {
  DESCRIBED(NunDeathBehaviour, GenericDeathDestructionBehaviour)
};
