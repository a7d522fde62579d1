#pragma once
#include "core/PoolClaim.h"
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/WalkingEnemy.h"
#include "engine/physics/Body.h"
#include "engine/tween/Tween.h"
#include "entities/audio/EntityAudio.h"

// A tanner who fell into the lime and swims on below the floor. Only his fin shows until he leaps at the player's
// feet. His object stays on the floor; it is his figure that sinks.
class Swimmer : public WalkingEnemy {
  COMPONENT(Swimmer, WalkingEnemy)
  glm::vec3 StartPoint{0};

  void SetPositionAtStart() override;

 protected:
  void OnAwake() override;
  void TakeHit(const Hit& hit) override;
  void Die() override;

 private:
  void ShowSparks() const;
};

class SwimmerBehaviour : public EnemyBehaviour {
  COMPONENT(SwimmerBehaviour, EnemyBehaviour)
  static constexpr float TargetHeightOffset = 0.1f;  // units by which a player may be lower, and still be above him

  // Authored.
  float ActivationDistance = 0;  // units; he follows a player who is at most this far
  float AttackDistance = 0.5f;   // units sideways; he leaps at one who is nearer
  glm::vec2 ChasingSpeed{0};     // least and most units a second; drawn once
  glm::vec2 LapseBeforeJump{0};  // least and most seconds
  engine::Ref<engine::Object> SwimmerTerrainEffects;

  bool IsTriggerAttack = false;  // from the decision to leap until he is underground again
  bool IsSwimming = false;
  bool IsVisible = false;

  void Chase(engine::Object* target) override;
  void StopMovement() override;
  void SetVisible(bool visible);
  void Jump();
  void Attack() override;  // hurts a player who touches him already
  void RisingTerrainEffect(bool isRising, glm::vec2 position) const;

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  static constexpr float kFadeSeconds = 0.5f;

  class SwimmerAttack& Weapons() const;
  void SwitchFloorCollision();
  void OnBecomeInvisible();
  engine::Sequence WaitAndJump();

  glm::vec2 JumpPosition{0};
  engine::Tween _fade;
  PoolClaim _bursts;
};

// His touch, which hurts only in the air, and the two gobs that he throws to both sides.
class SwimmerAttack : public EnemyAttack {
  COMPONENT(SwimmerAttack, EnemyAttack)
  // Authored.
  float FiringAngle = 0;                   // units a second, added to the gobs' upward speed
  float ProjectileRange = 4;               // units a second, sideways
  engine::Ref<engine::Object> Projectile;  // a template with a SwimmerWeapon

  glm::vec3 JumpPosition{0};
  bool IsTargetTouched = false;

  void ThrowProjectile();

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  PoolClaim _gobs;
};

// A gob, moved by its dynamic body. It is gone at the first thing that it meets.
class SwimmerWeapon : public EnemyWeapon {
  COMPONENT(SwimmerWeapon, EnemyWeapon)
  std::string HitSoundFx;  // authored

  engine::Ref<engine::Body> RigidBody;

  void SetOwner(Entity& owner);
  void OnObjectReuse() override { RigidBody->SetVelocity({}); }

 protected:
  void OnAwake() override { RigidBody = Get<engine::Body>(); }
  void OnStart() override;

 private:
  void OnEnter(ICollisionEmitter&, const Collider2DParam& met);

  Hit _swimmerProjectileHit;
};

// The mud that bursts where he breaks the floor. Its clips end with Recycle.
class SwimmerTerrainEffect : public PoolObject {
  COMPONENT(SwimmerTerrainEffect, PoolObject)
  engine::Ref<engine::Animator> Animator;

  void Recycle() { Destroy(); }

 protected:
  void Wake() override { Animator = Get<engine::Animator>(); }
};

// Sets "GROUNDED", and "LEAPS" from his decision to leap on, so that the graph can announce it.
class SwimmerAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(SwimmerAnimatorInyector, EnemyAnimatorInyector)
  glm::vec2 GroundPosition{0};  // where he last stood

  // ---- for the clips
  void Attack() { OwnerBehaviour()->Attack(); }
  void TerrainEffectRising(int isRising);

 protected:
  void OnUpdate() override;
};

class SwimmerAudio : public EntityAudio {
  COMPONENT(SwimmerAudio, EntityAudio)
  static constexpr const char *JumpEventKey = "UndergroundSwimmerJump", *DeathEventKey = "UndergroundSwimmerDeath",
                              *LandingEventKey = "UndergroundSwimmerLanding", *SwimEventKey = "UndergroundSwimmerSwim";

  void PlaySwim();
  void StopSwim() { StopHeld(SwimEventKey); }
  void PlayJump();  // not when he only falls

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  engine::Ref<SwimmerBehaviour> _behaviour;
};

// ---- states of his animation

// He can't be hit while the state plays, and decides anew.
class SwimmerUndergroundAnimBehaviour : public EnemyStateBehaviour {
  DESCRIBED(SwimmerUndergroundAnimBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

// Plays "MaxHeight" once he falls.
class UndergroundSwimmerAscendingBehaviour : public EnemyStateBehaviour {
  DESCRIBED(UndergroundSwimmerAscendingBehaviour, EnemyStateBehaviour)
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override;
};

// Marks the state in which he leaves the floor.
SUBCLASS(UndergroundSwimmerJumpBehaviour, EnemyStateBehaviour)
