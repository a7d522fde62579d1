#pragma once
#include "enemies/attacks/MovingAttacks.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/WalkingEnemy.h"
#include "entities/audio/EntityAudio.h"

// A brine carrier. He bounds after the player, throws a jar from the top of a leap, and drinks when he is left alone.
class JarThrower : public WalkingEnemy {
  COMPONENT(JarThrower, WalkingEnemy)
  engine::Ref<class JarThrowerAnimator> AnimatorInjector;
  engine::Ref<BossJumpAttack> JumpAttack;
  engine::Ref<BossStraightProjectileAttack> JarAttack;
  bool IsRunLanding = false;  // he crouches, and can't walk

  void Jump();  // in an arc, to the ground below the player
  void OnPlayerSpawn(Zerizazu&) override { EnemyBehaviour->SetEnabled(true); }

 protected:
  void OnAwake() override;
  void OnUpdate() override;
  void TakeHit(const Hit& hit) override;
  void ContactEnter(engine::Collider& other) override;
};

SUBCLASS(JarThrowerAttack, EnemyAttack)

// On a jar, beside its StraightProjectile and its animator. It passes through the player and breaks on all else.
class JarWeapon : public EnemyWeapon {
  COMPONENT(JarWeapon, EnemyWeapon)
  // Authored.
  std::string ImpactSound, BlastSound;

  void SetDamage(float amount) { _jarImpactHit.DamageAmount = amount; }
  void Recycle() { Destroy(); }  // at the end of the clip that "CRASH" leads to
  void OnObjectReuse() override { Projectile->ResetTTL(); }

 protected:
  void OnAwake() override;

 private:
  void OnEnter(ICollisionEmitter&, const Collider2DParam& met);

  engine::Ref<engine::Animator> Animator;
  engine::Ref<StraightProjectile> Projectile;
  Hit _jarImpactHit;
};

class JarThrowerAnimator : public EnemyAnimatorInyector {
  COMPONENT(JarThrowerAnimator, EnemyAnimatorInyector)
  // ---- for the behaviour
  void Walk(bool walk);
  void Run(bool run);
  void Healing() { Set("DRINK", true); }
  void Jump() { Body().IsAttacking ? JumpAttack() : JumpChase(); }
  void Death() override;

  // ---- for the clips
  void UseJumpCurve();  // he leaves the ground
  void ThrowJar();
  void ResetJumpAttack();
  void DisableEntity();

  glm::vec2 GetTargetPosition(glm::vec2 targetPosition) const;  // never behind the hand that throws

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  static constexpr engine::AnimatorId kJump = "JUMP", kAttacking = "ATTACKING", kAtTheTop = "REACH_MAX_HEIGHT";

  JarThrower& Body() const { return BodyAs<JarThrower>(); }
  void JumpAttack();
  void JumpChase();
  void Crouch();
  void JumpAttackOnOnJumpAdvancedEvent(glm::vec2 direction);
  void OnJumpLanded();
};

class JarThrowerAudio : public EntityAudio {
  COMPONENT(JarThrowerAudio, EntityAudio)
  static constexpr const char *JarExplodingEventKey = "BotijoExplode", *ThrowJarEventKey = "DadezuvuThrowBotijo",
                              *JumpEventKey = "DadezuvuJump", *LandingEventKey = "DadezuvuLanding",
                              *RunEventKey = "DadezuvuRun", *FootstepEventKey = "DadezuvuFootsteps",
                              *DeathEventKey = "DadezuvuDeath";
};

// ---- states of his animation

class JarThrowerHealingBehaviour : public EnemyStateBehaviour {
  DESCRIBED(JarThrowerHealingBehaviour, EnemyStateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

// Sets IsRunLanding while the state plays.
class JarThrowerLandingBehaviour : public EnemyStateBehaviour {
  DESCRIBED(JarThrowerLandingBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

// He hangs in the air while the state plays.
class JarThrowerMaxHeightAttackBehaviour : public EnemyStateBehaviour {
  DESCRIBED(JarThrowerMaxHeightAttackBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;

 private:
  float DefaultGravityScale = 1;
};
