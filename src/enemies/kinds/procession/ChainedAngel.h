#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/MindState.h"
#include "entities/audio/EntityAudio.h"

class BellGhostFloatingMotion;
class BodyChainLink;
class BodyChainMaster;

// A caged angel that throws itself at the player, as far as its chain lets it. The chain's lowest link lies at its
// spawn point, or is carried by a Processioner.
class ChainedAngel : public Enemy {
  COMPONENT(ChainedAngel, Enemy)
  ChainedAngel();

  bool IsAnchored = false;  // authored: the lowest link lies 2 units below the spawn point

  engine::Ref<::BodyChainMaster> BodyChainMaster;
  engine::Ref<BellGhostFloatingMotion> FloatingMotion;

  BodyChainLink* GetLowerLink() const;  // null without links
  glm::vec3 GetSpawnPosition() const;
  void OnPlayerSpawn(Zerizazu&) override { EnemyBehaviour->SetEnabled(true); }

 protected:
  void OnAwake() override;
  void OnStart() override;
  void React(const Hit&) override;  // a hit breaks its strike off
};

class ChainedAngelBehaviour : public EnemyBehaviour {
  COMPONENT(ChainedAngelBehaviour, EnemyBehaviour)
  // Authored.
  float AttackLapse = 2;              // seconds between two strikes
  glm::vec2 AttackOffsetPosition{0};  // from the player's feet to where it aims

  ChainedAngel& Angel() const { return BodyAs<ChainedAngel>(); }
  void LookAtTarget(glm::vec3 targetPos) override { TurnAtOnce(targetPos); }
  void Attack() override;
  void OnDeath();

 protected:
  void OnStart() override;
};

class ChainedAngelIdleState : public MindState<ChainedAngelBehaviour> {
 public:
  void OnStateEnter() override;
  void Update() override;
};

class ChainedAngelAttackState : public MindState<ChainedAngelBehaviour> {
 public:
  void OnStateEnter() override;
  void Update() override;

 private:
  float _currentAttackLapse = 0;   // seconds towards the next strike
  float _attackAwaitingLapse = 0;  // seconds without sight
};

// Hurts during a strike, once until something leaves its area.
class ChainedAngelAttack : public WeaponAttack {
  COMPONENT(ChainedAngelAttack, WeaponAttack)
  ChainedAngelAttack() { buildsHitOnce = true; }

 protected:
  Hit WeaponHit() const override;
  void OnStart() override;

 private:
  void OnStay(ICollisionEmitter&, const Collider2DParam&);
  void OnExit(ICollisionEmitter&, const Collider2DParam&) { _targetAttacked = false; }

  bool _targetAttacked = false;
};

SUBCLASS(ChainedAngelWeapon, MeleeWeapon)

class ChainedAngelAnimatorInjector : public EnemyAnimatorInyector {
  COMPONENT(ChainedAngelAnimatorInjector, EnemyAnimatorInyector)
  void AnimationEvent_Dispose();  // takes the chain away too
};

class ChainedAngelAudio : public EntityAudio {
  COMPONENT(ChainedAngelAudio, EntityAudio)
  static constexpr const char *FlyEventKey = "AngelFly", *AttackEventKey = "CageAngelAttack",
                              *DeathEventKey = "CageAngelDeath";
};
