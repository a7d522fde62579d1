#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/Hover.h"
#include "entities/audio/EntityAudio.h"

class HeadThrower;

// Flies after the player through all walls, and bursts against him.
class ChasingHead : public Enemy {
  COMPONENT(ChasingHead, Enemy)
  ChasingHead();

  engine::Ref<HeadThrower> OwnHeadThrower;  // empty for one that a level has placed

  void SetTarget(engine::Object* target) { Target = target; }
};

// The body makes for the player's feet; the picture circles around its own parent.
class ChasingHeadBehaviour : public EnemyBehaviour {
  COMPONENT(ChasingHeadBehaviour, EnemyBehaviour)
  // Authored.
  float amplitudeX = 10, amplitudeY = 5;  // units
  float speedX = 1, speedY = 2;           // radians a second
  float ChasingElongation = 0.5f;         // seconds by which it lags
  float Speed = 5;                        // units a second at most
  float hurtDisplacement = 2;             // units

  Core::SimpleEvent OnHurtDisplacement;

  void Chase(engine::Object* targetPosition) override;
  void Floating(bool clockWise);
  void Damage() override;
  void Death() override;

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void HurtDisplacement();
  void OnStartDisplacement() { OnHurtDisplacement(); }

  Hover _hover;
  bool _clockWise = false;
  glm::vec3 _velocity{0};
};

// Base of both heads' attacks: a head that touches the player bursts.
class HeadAttack : public WeaponAttack {
  COMPONENT(HeadAttack, WeaponAttack)
  engine::Ref<::AttackArea> AttackArea;
  bool EntityAttacked = false;

 protected:
  static constexpr engine::AnimatorId DeathAnim = "Death";

  virtual void AttackAreaOnStay(ICollisionEmitter&, const Collider2DParam&) {}
  Hit HitOf(::DamageType type, float amount, float force) const;
  void Burst();

  void OnAwake() override;
  void OnStart() override;
};

// Bites once.
class ChasingHeadAttack : public HeadAttack {
  COMPONENT(ChasingHeadAttack, HeadAttack)

 protected:
  Hit WeaponHit() const override;
  void OnStart() override;
  void AttackAreaOnStay(ICollisionEmitter&, const Collider2DParam&) override;
};

// Bites, and blows up at the end of its death, also when it was killed. The blast hurts enemies too. Such a head is
// never knocked back.
class ExplodingHeadAttack : public HeadAttack {
  COMPONENT(ExplodingHeadAttack, HeadAttack)
  void RangeAttack();  // a clip event: the blast
  using HeadAttack::CurrentWeaponAttack;
  void CurrentWeaponAttack() override;

 protected:
  void OnStart() override;
  void AttackAreaOnStay(ICollisionEmitter&, const Collider2DParam& contact) override;

 private:
  using HeadAttack::ContactAttack;
  void ContactAttack();

  Hit _chasingHeadNormalHit, _chasingHeadHeavyHit;
  engine::LayerMask _enemyLayer;
};

// A head that has struck can't be hit any more.
class ChasingHeadWeapon : public EnemyWeapon {
  COMPONENT(ChasingHeadWeapon, EnemyWeapon)
  void OnHit(Hit) override;
};

class ChasingHeadAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(ChasingHeadAnimatorInyector, EnemyAnimatorInyector)
  void Hurt() { Set("HURT", true); }
  void PlayDeath() { BodyAs<Enemy>().Sound("PlayExplode"); }  // a clip event
};

class ChasingHeadAudio : public EntityAudio {
  COMPONENT(ChasingHeadAudio, EntityAudio)
  std::string FloatingEventKey, ExplodeEventKey;  // authored

  void PlayFloating() { PlayEvent(_explodingHeadFloating, FloatingEventKey); }
  void UpdateFloating() { UpdateEvent(_explodingHeadFloating); }
  void StopFloating() { StopEvent(_explodingHeadFloating); }
  void PlayExplode() { PlayOneShotEvent(ExplodeEventKey, FxSoundCategory::Motion); }

 protected:
  void OnUpdate() override;
  void Gone() override;

 private:
  engine::EventInstance _explodingHeadFloating;
};

SUBCLASS(ChasingHeadHurtBehaviour, EnemyHurtBehaviour)

// On leaving, takes the head off its thrower's list and destroys it.
class ChasingHeadDeathBehaviour : public EnemyHurtBehaviour {
  DESCRIBED(ChasingHeadDeathBehaviour, EnemyHurtBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};
