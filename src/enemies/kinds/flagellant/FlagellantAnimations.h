#pragma once
#include "enemies/framework/Patroller.h"
#include "entities/EntityAnimationEvents.h"

class Flagellant;

class FlagellantAnimatorInyector : public PatrollerAnimatorInyector {
  COMPONENT(FlagellantAnimatorInyector, PatrollerAnimatorInyector)
  void Chase(bool isGrounded);
  void Hurt();  // ends his walk or run
  void DamageImpact() { Set(HurtParam, true); }
  void Death() override { Play("Death"); }
  void Stunt() { Play("Stunt"); }
  void Fall() {}
};

// The events of his attack, idle and death clips.
class FlagellantAttackAnimations : public AttackAnimationsEvents {
  COMPONENT(FlagellantAttackAnimations, AttackAnimationsEvents)
  float TimeTakenDuringLerp = 0;  // authored: seconds of the strike step

  void MoveFlagellant(float distance);  // the strike step; not at a ledge or above a trap
  void CurrentWeaponAttack(DamageType damageType) override;
  void WeaponBlowUp(float weaponBlowUp) override;

  void PlayBasicAttack() { SoundOnCamera("PlayBasicAttack"); }
  void PlaySelfLash() { SoundOnCamera("PlaySelfLash"); }
  void PlayVaporizationDeath() { SoundOnCamera("PlayVaporizationDeath"); }
  void PlaySlashHit();
  void PlayDeath();

 protected:
  void Wake() override;

 private:
  void SoundOnCamera(std::string_view operation);

  engine::Ref<Flagellant> _flagellant;
};

class FlagellantMoveAnimations : public PatrollerMoveAnimations {
  COMPONENT(FlagellantMoveAnimations, PatrollerMoveAnimations)
  void PlayLanding() { SoundOnCamera("PlayLandingSound"); }
};

// ---- the states of his graph

// He still turns to the target while he begins to wind up.
class FlagellantAttackBehaviour : public EnemyStateBehaviour {
  DESCRIBED(FlagellantAttackBehaviour, EnemyStateBehaviour)
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override {
    Body(animator).IsAttacking = false;
  }
};

class FlagellantAttackSubStateBehaviour : public EnemyStateBehaviour {
  DESCRIBED(FlagellantAttackSubStateBehaviour, EnemyStateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

class FlagellantFallingSubStateBehaviour : public EnemyStateBehaviour {
  DESCRIBED(FlagellantFallingSubStateBehaviour, EnemyStateBehaviour)
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override { Body(animator).IsFalling = true; }
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override { Body(animator).IsFalling = false; }
};

// A heavy hit pushes him back; a dead body goes on to "Overthrow".
class FlagellantHurtBehaviour : public EnemyHurtBehaviour {
  DESCRIBED(FlagellantHurtBehaviour, EnemyHurtBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) override;
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override {
    Behaviour(animator).StopMovement();
  }
};

// A dead body goes on to "Death".
class FlagellantOverthrowBehaviour : public EnemyHurtBehaviour {
  DESCRIBED(FlagellantOverthrowBehaviour, EnemyHurtBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) override;
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;
};

SUBCLASS(FlagellantGetUpBehaviour, EnemyHurtBehaviour)

class FlagellantDeathBehaviour : public EnemyStateBehaviour {
  DESCRIBED(FlagellantDeathBehaviour, EnemyStateBehaviour)
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;
};
