#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/WalkingEnemy.h"
#include "entities/audio/EntityAudio.h"

// The reek: a bladder of foul gas on two legs. It swells and bursts when it reaches the player, and when it is killed.
// It vanishes when it has been off screen for a while, or when its leader dies.
class ExplodingEnemy : public WalkingEnemy {
  COMPONENT(ExplodingEnemy, WalkingEnemy)
  ExplodingEnemy();

  float InvisibleTimeBeforeRecycle = 2;  // authored: seconds off screen

  // Set by whoever summons it, before its first frame.
  engine::Ref<Enemy> ReekLeader;
  bool IsSummoned = false;

  glm::vec2 StartPosition{0};  // where it landed

  void SetPositionAtStart() override;
  void ReuseObject() { IsSummoned = true; }
  // The states that end its life call this. If its leader lives, his ReekSpawner takes it off his list and calls
  // Destroy.
  void ReturnToSpawner();
  void Destroy();  // frees the ReekSpawnPoint that it came out of; the state destroys the object itself

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void OnDeathReekLeader() { Vanish(); }
  void Vanish();

  float _currentInvisibleTime = 0;
  bool _vanishes = false;  // because it was off screen for too long
};

class ExplodingEnemyBehaviour : public WalkingBehaviour {
  COMPONENT(ExplodingEnemyBehaviour, WalkingBehaviour)
  // Authored.
  float ActivationDistance = 0;           // units; within it the tree is started whenever it does not run
  float MaxTimeAwaitingBeforeGoBack = 0;  // seconds of idling away from StartPosition
  engine::LayerMask GroundLayerMask;
  float _myWidth = 0, _myHeight = 0;  // the ground probe starts 0.75 widths ahead and two heights down

  bool IsChargingExplosion = false, IsExploding = false;  // set by the animation's states
  bool IsMelting = false;                                 // a tree may set it: Chase then stands still

  bool IsGoingBack() const { return _isGoingBack; }
  bool Grounded() const;  // there is ground ahead
  bool TargetCanBeVisible() { return CanSeeTarget(); }

  void Idle() override;
  void GoBack();
  void Chase(glm::vec3 position);
  void Chase(engine::Object*) override {}
  void Wander() override {}
  void Attack() override {}
  void ChargeExplosion();  // stops it and its tree; the tree calls the driver's Swell first
  void Damage() override { SetAnimator(IsDead() ? engine::AnimatorId("CHARGE_EXPLOSION") : "HURT", true); }

 protected:
  void OnUpdate() override;

 private:
  bool IsAwayFromStart() const;

  float _currentTimeAwaitingBeforeGoBack = 0;
  bool _isGoingBack = false;
};

// Strikes once each time that the player enters its area. In the state "Explode" the area grows and the hit is heavy.
class ExplodingEnemyAttack : public WeaponAttack {
  COMPONENT(ExplodingEnemyAttack, WeaponAttack)
  // Authored.
  glm::vec2 ExplodingAttackAreaSize{0}, ExplodingAttackAreaOffset{0};
  std::string ExplosionHitSound;

  bool HasExplode = false;  // the blast is over, and entering the area does nothing

  using WeaponAttack::CurrentWeaponAttack;
  void CurrentWeaponAttack() override;  // also when it is dead
  void SetDefaultAttackAreaSize() { Resize(_defaultAttackAreaSize, _defaultAttackAreaOffset); }

 protected:
  void OnAwake() override;
  void OnStart() override;

 private:
  void Resize(glm::vec2 size, glm::vec2 offset);

  engine::Ref<::AttackArea> AttackArea;
  glm::vec2 _defaultAttackAreaSize{0}, _defaultAttackAreaOffset{0};
  bool _attackDone = false;
};

SUBCLASS(ExplodingenemyWeapon, EnemyWeapon)

class ExplodingEnemyAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(ExplodingEnemyAnimatorInyector, EnemyAnimatorInyector)
  void Swell() { Set("CHARGE_EXPLOSION", true); }
  void DisableExplosionAttack();
};

class ExplodingEnemyAudio : public EntityAudio {
  COMPONENT(ExplodingEnemyAudio, EntityAudio)
  static constexpr const char *AppearEventKey = "ExplodingEnemyAppear", *WalkEventKey = "ExplodingEnemyWalk",
                              *DeathEventKey = "ExplodingEnemyDeath", *ExplodingEventKey = "ExplodingEnemyExplode";

  void Appear();  // only if its position is on screen: it may not have been drawn yet
};

// ---- the states of its animation

// It is harmless while it rises.
class ExplodingEnemySpawnBehaviour : public EnemyStateBehaviour {
  DESCRIBED(ExplodingEnemySpawnBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

SUBCLASS(ExplodingEnemyWalkBehaviour, EnemyStateBehaviour)
SUBCLASS(ExplodingEnemyTurnAround, EnemyTurnBehaviour)
SUBCLASS(ExplodingEnemyHurtBehaviour, EnemyHurtBehaviour)

class ExplodingEnemyChargeExplosionBehaviour : public EnemyStateBehaviour {
  DESCRIBED(ExplodingEnemyChargeExplosionBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

// Strikes on entering, and destroys the body on leaving.
class ExplodingEnemyExplosionBehaviour : public EnemyStateBehaviour {
  DESCRIBED(ExplodingEnemyExplosionBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

// Destroys the body on leaving.
class ExplodingEnemyVanishBehaviour : public EnemyStateBehaviour {
  DESCRIBED(ExplodingEnemyVanishBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};
