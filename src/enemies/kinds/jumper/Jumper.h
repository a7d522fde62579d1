#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/WalkingEnemy.h"
#include "entities/audio/EntityAudio.h"

// A madman whose arms are tied. He throws himself at the player, and hurts only in the air.
class Jumper : public WalkingEnemy {
  COMPONENT(Jumper, WalkingEnemy)
  Jumper();

 protected:
  void OnUpdate() override;
};

class JumperBehaviour : public EnemyBehaviour {
  COMPONENT(JumperBehaviour, EnemyBehaviour)
  // Authored.
  float ActivationDistance = 0;  // units; he jumps at a player who is at most this far
  float LongJumpRange = 0;       // units; a farther player gets a long jump
  float LongJumpSpeed = 10;      // units a second, upwards

  bool IsJumping = false;  // from the crouch until he stands again

  void Jump();  // towards the player
  void Land();
  void Chase(engine::Object*) override {}
  void StopMovement() override { ReleaseStick(); }

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnPlayerDead() override { IsPlayerDead = true; }

 private:
  void OnDeathJumper();

  float _defaultJumpSpeed = 0;
  bool IsPlayerDead = false;
};

class JumperAttack : public EnemyAttack {
  COMPONENT(JumperAttack, EnemyAttack)
  using EnemyAttack::CurrentWeaponAttack;
  void CurrentWeaponAttack() override;
  bool TargetInAttackArea = false;  // something entered the area in mid-jump and has not left

 protected:
  void OnStart() override;

 private:
  engine::Ref<::AttackArea> AttackArea;
  Hit _jumperHit;
};

// Leads the animation through the phases of a jump.
class JumperAnimator : public EnemyAnimatorInyector {
  COMPONENT(JumperAnimator, EnemyAnimatorInyector)
 protected:
  void OnUpdate() override;

 private:
  float _currentTimeAscending = 0;
};

class JumperAudio : public EntityAudio {
  COMPONENT(JumperAudio, EntityAudio)
};

// ---- states of his animation

class JumperReadyAnimationBehaviour : public EnemyStateBehaviour {
  DESCRIBED(JumperReadyAnimationBehaviour, EnemyStateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

class JumperAscendingAnimationBehaviour : public EnemyStateBehaviour {
  DESCRIBED(JumperAscendingAnimationBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
};

class JumperLandingAnimationBehaviour : public EnemyStateBehaviour {
  DESCRIBED(JumperLandingAnimationBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

class JumperDeathAnimationBehaviour : public GenericDeathDestructionBehaviour {
  DESCRIBED(JumperDeathAnimationBehaviour, GenericDeathDestructionBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override {
    Body(animator).DamageByContact = false;
  }
};
