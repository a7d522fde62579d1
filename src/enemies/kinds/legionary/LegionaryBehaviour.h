/*
 * Holds the tuning and the moves of a foot soldier's mind, with the two states that call them and
 * three hooks on animator states. The states reach the moves through Mind, while the hooks act
 * when a hurt, summon or melee clip begins or ends. The hurt flag that one hook sets keeps the
 * attack state from running or striking during that clip.
 */
#pragma once
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/MindState.h"
#include "enemies/kinds/legionary/Legionary.h"

// He patrols until he sees the player, then runs at him and strikes.
class LegionaryBehaviour : public EnemyBehaviour {
  COMPONENT(LegionaryBehaviour, EnemyBehaviour)
  // Authored.
  glm::vec2 MoveSpeed{1, 3};  // units a second: walking and running
  // Despite the name this is the greatest distance at which he strikes; farther off he runs
  // closer.
  float MinDistanceAttack = 3;
  // Relative shares: 1 and 1 make both attacks equally likely.
  int LightMeleeAttackWeight = 1, SpinMeleeAttackWeight = 1;
  int MaxHitsWhileHurt = 3;
  float TimeLapseToGoPatrolling = 5;  // seconds without sight

  engine::Ref<::Legionary> Legionary;

  void Wander() override;
  void Chase(engine::Object* target) override;
  void LookAtTarget(glm::vec3 targetPos) override { TurnAtOnce(targetPos); }
  void Move(float speed);
  void StopMovement() override { Halt(); }
  void Stop();  // his animation too

  void RandMeleeAttack();
  void MeleeLightAttack() { Legionary->AnimatorInjector->LightAttack(); }
  void MeleeSpinAttack() { Legionary->AnimatorInjector->SpinAttack(); }
  void LightningSummonAttack();

  bool CanTakeHits() const { return _hitsWhileHurtCounter < MaxHitsWhileHurt; }
  void ResetHitsCounter();  // does nothing until it is full
  void Damage() override;
  void Parry() override;
  void Alive() override;

 protected:
  void OnAwake() override { Legionary = Get<::Legionary>(); }
  void OnStart() override;
  void OnPlayerDead() override;

 private:
  void OnDeath();

  // Neither time nor a revival lowers it; ResetHitsCounter alone sets it back to 0.
  int _hitsWhileHurtCounter = 0;
};

class LegionaryWanderState : public MindState<LegionaryBehaviour> {
 public:
  void Update() override;
};

class LegionaryAttackState : public MindState<LegionaryBehaviour> {
 public:
  // Also called in each frame with the target in sight, to refill the lapse, so it must bear
  // repetition.
  void OnStateEnter() override { TargetLostLapse = Mind->TimeLapseToGoPatrolling; }
  void Update() override;

 private:
  void CountTimeOutOfSight();

  float TargetLostLapse = 0;
};

class LegionaryHurtBehaviour : public EnemyStateBehaviour {
  DESCRIBED(LegionaryHurtBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override {
    Behaviour(animator).SetIsHurt(true);
  }
  // Paired with the entry above: a flag left up would count him as busy, and he would neither run
  // nor strike.
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override {
    Behaviour(animator).SetIsHurt(false);
  }
};

class LegionaryLightningSummonBehaviour : public GenericEnemyAttackBehaviour {
  DESCRIBED(LegionaryLightningSummonBehaviour, GenericEnemyAttackBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;
};

class LegionaryMeleeAttackBehaviour : public GenericEnemyAttackBehaviour {
  DESCRIBED(LegionaryMeleeAttackBehaviour, GenericEnemyAttackBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;
};
