#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/WalkingEnemy.h"
#include "entities/audio/EntityAudio.h"

// An old nun who shuffles towards the player and swings her censer over her head. What she does, and when, is said by
// her tree.
class Nun : public WalkingEnemy {
  COMPONENT(Nun, WalkingEnemy)
  Nun() { gravityScaleOnceLanded = 1; }
};

class NunBehaviour : public WalkingBehaviour {
  COMPONENT(NunBehaviour, WalkingBehaviour)
  NunBehaviour() { comesRoundAtHalfLife = false; }

  using WalkingBehaviour::Chase;
  void Chase(engine::Object*) override {}  // she walks to places only
  void Death() override;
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
  void SpawnOilPuddle() {}  // a clip may ask for it, but she spills none
};

class NunAudio : public EntityAudio {
  COMPONENT(NunAudio, EntityAudio)
  static constexpr const char *WalkEventKey = "NunWalk", *AttackEventKey = "NunAttack", *TurnEventKey = "NunTurn",
                              *DeathEventKey = "NunDeath", *NunBotafumeiroEventKey = "NunBotafumeiro";

  void PlayDeath();  // it cuts her swing short

  // The censer, which clinks wherever she is seen.
  void PlayBotafumeiro() { PlayEvent(Held(NunBotafumeiroEventKey), NunBotafumeiroEventKey); }
  void UpdateBotafumeiro() { UpdateEvent(Held(NunBotafumeiroEventKey)); }
  void StopBotafumeiro() { StopHeld(NunBotafumeiroEventKey); }

 protected:
  void OnUpdate() override;
  void OnDisable() override { StopBotafumeiro(); }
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
