#pragma once
#include "engine/animation/StateBehaviour.h"
#include "engine/scene/Component.h"

class Enemy;
class EnemyBehaviour;
class Entity;
class Execution;

// The base of the state behaviours in enemies' animation graphs. The animator's object is a child of the enemy.
class EnemyStateBehaviour : public engine::StateBehaviour {
  DESCRIBED(EnemyStateBehaviour, engine::StateBehaviour)
 protected:
  Enemy& Body(engine::Animator& animator);
  template <class T>
  T& BodyAs(engine::Animator& animator) {
    return static_cast<T&>(Body(animator));
  }
  template <class T>
  T& BehaviourAs(engine::Animator& animator) {
    return static_cast<T&>(Behaviour(animator));
  }
  EnemyBehaviour& Behaviour(engine::Animator& animator);

 private:
  engine::Ref<Enemy> _body;
};

// Sets the enemy's IsAttacking while the state plays.
class GenericEnemyAttackBehaviour : public EnemyStateBehaviour {
  DESCRIBED(GenericEnemyAttackBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

// Sets TurningAround while the state plays. The clip ends in a mirrored pose; the sprite is flipped on leaving.
class EnemyTurnBehaviour : public EnemyStateBehaviour {
  DESCRIBED(EnemyTurnBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

// Sets the enemy's Status.IsHurt while the state plays.
class EnemyHurtBehaviour : public EnemyStateBehaviour {
  DESCRIBED(EnemyHurtBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

// Destroys the enemy when the state is left, so the graph needs an empty state after it, or at removedAt.
class GenericDeathDestructionBehaviour : public EnemyStateBehaviour {
  DESCRIBED(GenericDeathDestructionBehaviour, EnemyStateBehaviour)
  float removedAt = 1;  // authored: normalised time of the clip; 1 waits until the state is left
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

// Calls the behaviour's Alive once the state has lasted RemainTimeParried, unless the player is in an execution.
class ParryBehaviour : public EnemyStateBehaviour {
  DESCRIBED(ParryBehaviour, EnemyStateBehaviour)
  float RemainTimeParried = 1;  // authored, in seconds
  void OnStateEnter(engine::Animator&, const engine::StateInfo&) override { _currentTimeParried = 0; }
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override;

 private:
  float _currentTimeParried = 0;
};

// On leaving the state, puts the entity back where it stood on entering. Unused so far.
class ParryAnimationBehaviour : public engine::StateBehaviour {
  DESCRIBED(ParryAnimationBehaviour, engine::StateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;

 private:
  engine::Ref<::Entity> Entity;
  glm::vec2 DefaultSpritePosition{0};
};

// For the stunned state of an execution object. After the enemy's StuntTime it calls the behaviour's Alive, unless the
// enemy has died, and destroys the execution object.
class StuntBehaviour : public engine::StateBehaviour {
  DESCRIBED(StuntBehaviour, engine::StateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override;

 private:
  engine::Ref<Execution> _execution;
  float _currentStuntTime = 0;
};
