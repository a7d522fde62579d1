#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/TreeWalkerBehaviour.h"
#include "entities/audio/EntityAudio.h"

// An old nun who shuffles towards the player and swings her censer over her head. Her behaviour tree is
// enemies/striker.
class Nun : public WalkingEnemy {
  COMPONENT(Nun, WalkingEnemy)
  Nun() { gravityScaleOnceLanded = 1; }
};

class NunBehaviour : public TreeWalkerBehaviour {
  COMPONENT(NunBehaviour, TreeWalkerBehaviour)
  using TreeWalkerBehaviour::Chase;
  void Chase(engine::Object*) override {}  // her tree chases positions
  void Death() override;

 protected:
  void OnPlayerDead() override;
};

class NunAttack : public AreaAttack {
  COMPONENT(NunAttack, AreaAttack)
  NunAttack() { buildsHitOnce = true; }

 protected:
  Hit WeaponHit() const override;
};

SUBCLASS(NunWeapon, MeleeWeapon)

class NunAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(NunAnimatorInyector, EnemyAnimatorInyector)
  void SpawnOilPuddle() {}  // a clip may ask for it, but she spills none
};

class NunAudio : public EntityAudio {
  COMPONENT(NunAudio, EntityAudio)
  static constexpr const char *WalkEventKey = "NunWalk", *AttackEventKey = "NunAttack", *TurnEventKey = "NunTurn",
                              *DeathEventKey = "NunDeath", *NunBotafumeiroEventKey = "NunBotafumeiro";

  void PlayDeath();  // also cuts the sound of her swing

  // The censer's loop, which plays while she is visible and alive.
  void PlayBotafumeiro() { PlayEvent(Held(NunBotafumeiroEventKey), NunBotafumeiroEventKey); }
  void UpdateBotafumeiro() { UpdateEvent(Held(NunBotafumeiroEventKey)); }
  void StopBotafumeiro() { StopHeld(NunBotafumeiroEventKey); }

 protected:
  void OnUpdate() override;
  void OnDisable() override { StopBotafumeiro(); }
};

// At the end of an attack she turns to the player, and its sound stops.
class NunAttackBehaviour : public GenericEnemyAttackBehaviour {
  DESCRIBED(NunAttackBehaviour, GenericEnemyAttackBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;
};

class NunTurnAroundBehaviour : public EnemyTurnBehaviour {
  DESCRIBED(NunTurnAroundBehaviour, EnemyTurnBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;
};

SUBCLASS(NunDeathBehaviour, GenericDeathDestructionBehaviour)
