#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "entities/Entity.h"
#include "entities/audio/EntityAudio.h"
#include "player/companions/SmoothChase.h"

class AlliedCherubBehaviour;
class AlliedCherubSystem;
class BellGhostFloatingMotion;
class BossInstantProjectileAttack;
class Enemy;
class MasterShaderEffects;
class StateMachine;
class VisionCone;

// One cherub of the prayer's flight. It follows the player until it is launched, strikes once, and vanishes.
class AlliedCherub : public Entity {
  COMPONENT(AlliedCherub, Entity)
  engine::Ref<engine::Object> exitEffect;  // authored: a template, shown when it comes and when it goes

  engine::Ref<::StateMachine> StateMachine;
  engine::Ref<AlliedCherubBehaviour> Behaviour;
  engine::Ref<BellGhostFloatingMotion> FloatingMotion;
  engine::Ref<Entity> Ally;
  engine::Ref<AlliedCherubSystem> CherubSystem;
  glm::vec2 FlyingOffset{0};  // from the player

  void Deploy(glm::vec2 offset, AlliedCherubSystem& system);
  void Store();  // it vanishes into its system

 protected:
  void OnAwake() override;
  void OnStart() override;

 private:
  void ShowEffect(glm::vec2 pos) const;
};

class AlliedCherubBehaviour : public engine::Component {
  COMPONENT(AlliedCherubBehaviour, engine::Component)
  // Authored. An elongation is a smoothing time in seconds, a speed is in units a second.
  float ChasingElongation = 0.5f, ChasingSpeed = 5;
  float ChasingEnemyElongation = 0.25f, ChasingEnemySpeed = 6;
  engine::Ref<BossInstantProjectileAttack> railgun;
  float attackRange = 5;  // units
  float cherubBaseDamage = 60;

  engine::Ref<::AlliedCherub> AlliedCherub;
  engine::Ref<Entity> Target;

  bool CanSeeEnemy(const Enemy& t) const;
  void Attack(Entity& target);
  bool IsLaunched() const;
  bool CanAttack() const { return attackCd <= 0; }
  bool IsShooting() const { return shooting; }
  bool IsInAttackRange(glm::vec2 v) const { return glm::distance(glm::vec2(Position()), v) < attackRange; }
  void ChasingAlly();
  void ChaseEntity(const glm::vec3& entityPos, float elongation, float speed);
  void ShootRailgun(engine::Collider& target) { Start(Shot(&target)); }
  void OnTargetLost();

 protected:
  void Wake() override;
  void OnEnable() override;
  void Begin() override;
  void Tick() override;
  void OnDisable() override;

 private:
  static constexpr float kFirstShotAfter = 1, kChargeSeconds = 0.4f, kAirborneElongation = 0.15f;  // seconds
  static constexpr float kLunge = 2;                                                               // units
  static constexpr float kTurningSpeed = 0.1f, kStrengthShare = 0.125f;

  void SetAttackDamage();
  engine::Sequence Shot(engine::Ref<engine::Collider> target);

  engine::Ref<MasterShaderEffects> spriteEffects;
  engine::Ref<VisionCone> visionCone;
  SmoothChase _chase{.offset = {0, 1, 0}};
  float attackCd = kFirstShotAfter;
  bool shooting = false;
};

// Strikes whatever the cherub touches.
class AlliedCherubAttack : public EnemyAttack {
  COMPONENT(AlliedCherubAttack, EnemyAttack)
 protected:
  void OnAwake() override;

 private:
  void OnEnterAtackArea(ICollisionEmitter&, const Collider2DParam&);
};

// A hit uses its cherub up.
class AlliedCherubWeapon : public EnemyWeapon {
  COMPONENT(AlliedCherubWeapon, EnemyWeapon)
  void OnHit(Hit) override { static_cast<AlliedCherub&>(*WeaponOwner).Store(); }
};

SUBCLASS(AlliedCherubAudio, EntityAudio)
SUBCLASS(AlliedCherubAnimatorInjector, EnemyAnimatorInyector)
