#pragma once
#include "engine/animation/StateBehaviour.h"
#include "engine/scene/Component.h"

class Enemy;
class Entity;
class Execution;

// What an enemy's animation states do, for graphs to name. The animated picture lies below the enemy.
class EnemyStateBehaviour : public engine::StateBehaviour {
  DESCRIBED(EnemyStateBehaviour, engine::StateBehaviour)
 protected:
  Enemy& Body(engine::Animator& animator);

 private:
  engine::Ref<Enemy> _body;
};

// It is attacking for as long as the state plays.
class GenericEnemyAttackBehaviour : public EnemyStateBehaviour {
  DESCRIBED(GenericEnemyAttackBehaviour, EnemyStateBehaviour)
 public:
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

// It is turning. Its clip ends mirrored, and then the picture itself is flipped.
class EnemyTurnBehaviour : public EnemyStateBehaviour {
  DESCRIBED(EnemyTurnBehaviour, EnemyStateBehaviour)
 public:
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

// The body is removed when it has fallen, or at a part of the clip before that.
class GenericDeathDestructionBehaviour : public EnemyStateBehaviour {
  DESCRIBED(GenericDeathDestructionBehaviour, EnemyStateBehaviour)
 public:
  float removedAt = 1;  // authored
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

// After a parry it comes round by itself, unless the player is finishing somebody.
class ParryBehaviour : public EnemyStateBehaviour {
  DESCRIBED(ParryBehaviour, EnemyStateBehaviour)
 public:
  float RemainTimeParried = 1;  // authored
  void OnStateEnter(engine::Animator&, const engine::StateInfo&) override { _currentTimeParried = 0; }
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override;

 private:
  float _currentTimeParried = 0;
};

// The parried one is drawn elsewhere; afterwards it stands where it stood.
class ParryAnimationBehaviour : public engine::StateBehaviour {
  DESCRIBED(ParryAnimationBehaviour, engine::StateBehaviour)
 public:
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;

 private:
  engine::Ref<::Entity> Entity;
  glm::vec2 DefaultSpritePosition{0};
};

// On the execution that is offered over a stunned enemy: when the enemy has been stunned long enough, it comes round
// and the offer is gone. One that died meanwhile stays dead.
class StuntBehaviour : public engine::StateBehaviour {
  DESCRIBED(StuntBehaviour, engine::StateBehaviour)
 public:
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override;

 private:
  engine::Ref<Execution> _execution;
  float _currentStuntTime = 0;
};

// A thing that is used again shows no trail from where it was before.
class ResetTrailRendererOnEnable : public engine::Component {
  COMPONENT(ResetTrailRendererOnEnable, engine::Component)
  void Clean();

 protected:
  void OnEnable() override;
  void OnDisable() override;
};
