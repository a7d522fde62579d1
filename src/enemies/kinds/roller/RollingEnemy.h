#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/WalkingEnemy.h"
#include "entities/audio/EntityAudio.h"

// What Roller and AxeRoller share.

class CollisionSensor;
class StraightProjectile;

// The roll's sound goes on to its ending when its parameter "End" is set.
class RollingAudio : public EntityAudio {
  COMPONENT(RollingAudio, EntityAudio)
  void PlayRolling();
  void StopRolling();

 protected:
  const char* rollKey = "";

 private:
  bool _disposeFlag = false;  // the held sound is ending; the next roll replaces it
};

class RollerAudio : public RollingAudio {
  COMPONENT(RollerAudio, RollingAudio)
  static constexpr const char *DeathEventKey = "RangedRollerDeath", *AttackEventKey = "RangedRollerAttack",
                              *BreathEventKey = "RangedRollerBreath", *ScratchEventKey = "RangedRollerSand",
                              *PreAttackEventKey = "RangedRollerPreAttack", *ReloadEventKey = "RangedRollerReload",
                              *RollEventKey = "RangedRollerRoll";
  RollerAudio() { rollKey = RollEventKey; }
};

class AxeRollerAudio : public RollingAudio {
  COMPONENT(AxeRollerAudio, RollingAudio)
  static constexpr const char *DeathEventKey = "AxeRollerDeath", *AttackEventKey = "AxeRollerAttack",
                              *BreathEventKey = "AxeRollerBreath", *ScratchEventKey = "AxeRollerSand",
                              *PreAttackEventKey = "AxeRollerPreAttack", *ReloadEventKey = "AxeRollerReload",
                              *RollEventKey = "AxeRollerRoll", *PreRollEventKey = "AxeRollerPreRoll";
  AxeRollerAudio() { rollKey = RollEventKey; }

  void PlayAnticipateRoll() { PlayOneShotEvent(PreRollEventKey, FxSoundCategory::Attack); }
};

class RollingEnemy : public WalkingEnemy {
  COMPONENT(RollingEnemy, WalkingEnemy)
 protected:
  void OnUpdate() override;
};

class RollingAnimatorInjector : public EnemyAnimatorInyector {
  COMPONENT(RollingAnimatorInjector, EnemyAnimatorInyector)
  virtual void Rolling(bool isRolling);  // also drops a shot that has not begun
  void DestroyEnemy();                   // at the end of the death clip
};

class RollingBehaviour : public EnemyBehaviour {
  COMPONENT(RollingBehaviour, EnemyBehaviour)
  // Authored.
  float EscapeDistance = 0;      // units; he rolls when the player is this near at the moment of a shot
  float ProjectileCoolDown = 1;  // seconds
  float MaxRollingTime = 3.5f;   // seconds

  bool IsRolling = false;

  void Idle() override {}
  void Wander() override {}
  void Chase(engine::Object*) override {}
  void StopMovement() override;
  void Execution() override;
  void Alive() override;

 protected:
  bool CanDecide() { return !IsDead() && !Entity->IsStunt && HasTarget(); }
  RollingAnimatorInjector& Driver() const { return static_cast<RollingAnimatorInjector&>(*Entity->AnimatorInyector); }
  RollingAudio& Sounds() const { return static_cast<RollingAudio&>(*Entity->Audio); }
  void OnDisable() override;

  float _currentCoolDown = 0;  // the shot clock, in seconds; a roll begins only while it is 0
  float _currentRollingTime = 0;
};

// A weapon for a straight shot that stops and plays "IMPACT" at whatever it meets, and at the sword. It goes back to
// its pool when its sprite is not seen, so that clip hides it at its end. Unused so far.
class RollerProjectile : public EnemyWeapon, public IDamageable {
  COMPONENT(RollerProjectile, EnemyWeapon)
  // Authored.
  float DamageAmount = 10;
  std::string HitSoundId, DestroyedByHitFx;

  void SetOwner(Entity& owner);  // it flies the way that he faces
  void OnObjectReuse() override;
  void Damage(Hit) override;
  glm::vec3 GetPosition() const override { return Position(); }

 protected:
  void OnAwake() override;
  void OnUpdate() override;

 private:
  void OnEnter(ICollisionEmitter&, const Collider2DParam&);
  void StopByImpact();

  engine::Ref<engine::Animator> ProjectileAnimator;
  engine::Ref<StraightProjectile> Motion;
  engine::Ref<engine::SpriteRenderer> SpriteRenderer;
  engine::Ref<::CollisionSensor> CollisionSensor;
  Hit _projectileHit;
  glm::vec2 _defaultMotionVelocity{0};
  bool _wallImpact = false;
};

SUBCLASS(AxeRollerProjectile, RollerProjectile)  // Unused so far.
