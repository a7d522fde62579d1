#pragma once
#include <array>

#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/WalkingEnemy.h"
#include "entities/audio/EntityAudio.h"

class EntityDisplacement;
class MotionLerper;
class NewFlagellantAnimatorInyector;
class NewFlagellantAttack;
class NewFlagellantBehaviour;

// A penitent of the salt gardens under a wreath of thorns. He brings a flail down from above, or darts in and swings
// it from below; nothing hurts him while he darts.
class NewFlagellant : public WalkingEnemy {
  COMPONENT(NewFlagellant, WalkingEnemy)
  NewFlagellant();

  // Authored.
  engine::Ref<NewFlagellantAttack> Attack, FastAttack;
  engine::ContactFilter overlapFilter;       // of CheckOverlappingEnemies
  float MAX_SPEED = 3.5f, MIN_SPEED = 1.4f;  // units a second, chasing and patrolling; each body varies them a little

  engine::Ref<::NewFlagellantBehaviour> NewFlagellantBehaviour;
  engine::Ref<::EntityDisplacement> EntityDisplacement;
  engine::Ref<::MotionLerper> MotionLerper;  // his dash
  bool IsTargetVisible = false;

  NewFlagellantAnimatorInyector& Driver() const;
  void SetMovementSpeed(float newSpeed);
  void KillByTrap();
  void CheckOverlappingEnemies();  // dashes away from an enemy that stands inside him. Unused so far

 protected:
  bool Ignores(const Hit&) const override;
  void React(const Hit& hit) override;
  void OnAwake() override;
  void OnStart() override;
  void ContactEnter(engine::Collider& other) override;

 private:
  static constexpr float kSlower = -0.2f, kFaster = 0.1f;
  void OnBodyDeath();

  std::array<engine::Ref<engine::Collider>, 3> contacts;
};

class NewFlagellantAttack : public WeaponAttack {
  COMPONENT(NewFlagellantAttack, WeaponAttack)
 protected:
  Hit WeaponHit() const override;
};

SUBCLASS(NewFlagellantWeapon, MeleeWeapon)

class NewFlagellantAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(NewFlagellantAnimatorInyector, EnemyAnimatorInyector)
  engine::Event<NewFlagellantAnimatorInyector&> OnAttackAnimationFinished;

  void Walk(bool walks) { Set(WalkParam, walks); }
  void Run(bool runs) { Set("RUN", runs); }
  void StopAttack() { Set(AttackParam, false); }  // "ATTACK" is a flag: the clips that follow it call this
  void FastAttack() { Set("FASTATTACK", true); }
  void Dash() { Set("DASH", true); }
  void ResetDash() { Set("DASH", false); }
  void Hurt();
  void Falling() { Set("FALL", true); }
  void Landing() { Set("LAND", true); }
  void IsParried(bool parried) { Set("IS_PARRIED", parried); }
  void Death() override;
  void AttackAnimationFinished() { OnAttackAnimationFinished(*this); }

  // ---- for the clips
  void AnimationEvent_HeavyAttack();
  void AnimationEvent_FastAttack();
  void AnimationEvent_AttackDisplacement();
  void TriggerDash();
};

class NewFlagellantAudio : public EntityAudio {
  COMPONENT(NewFlagellantAudio, EntityAudio)
};

// Sets IsAttacking, and tells the attack state when the animation is over.
class NewFlagellantAttackBehaviour : public EnemyStateBehaviour {
  DESCRIBED(NewFlagellantAttackBehaviour, EnemyStateBehaviour)
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};
