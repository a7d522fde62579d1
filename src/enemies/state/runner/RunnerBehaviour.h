#pragma once
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/MindState.h"
#include "enemies/framework/WalkingEnemy.h"

class Runner;
namespace engine {
class Particles;
}

// He chases as long as he sees the player, and a little longer. He is too fast to turn at once: he overshoots, and
// slides before he comes back. Below half of his life he goes into a frenzy that never ends.
class RunnerBehaviour : public WalkingBehaviour {
  COMPONENT(RunnerBehaviour, WalkingBehaviour)
  static constexpr float MaxSpeed = 7;

  // Authored.
  float ChasingRemainTime = 2;   // the chase goes on for so long after he last saw the player
  float ChasingImpasse = 1;      // and in the old direction for so long after he has passed him
  float DecelerationFactor = 2;  // of a slide, units a second in a second
  float frenzyFactor = 1.4f;
  engine::Ref<engine::Particles> angryParticles;

  bool IsScreaming = false;

  using EnemyBehaviour::Chase;
  void Chase(engine::Object* target) override;
  void StopMovement() override;  // he slides on for a while
  void Stop();                   // on the spot
  bool CanChase() const;         // there is floor ahead, and no wall
  void LookAtTarget(glm::vec3 targetPos) override;
  void Scream();
  bool LessThanHalfHP() const;

  void Death() override;
  void Execution() override;

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnPlayerDead() override;
  void EnableAttack(bool enable) override;

 private:
  Runner& Body() const;
  void SetFrenzy();
  engine::Sequence ReduceSpeed();

  float _currentChasingTime = 0;
  bool frenzy = false;
};

class RunnerIdleState : public MindState<RunnerBehaviour> {
 public:
  void OnStateEnter() override { Mind->StopMovement(); }
};

class RunnerChaseState : public MindState<RunnerBehaviour> {
 public:
  void OnStateEnter() override;
  void Update() override;

 private:
  float CurrentChasingImpasse = 0;  // left of it
};

// ---- states of his animation

class RunnerScreamBehaviour : public EnemyStateBehaviour {
  DESCRIBED(RunnerScreamBehaviour, EnemyStateBehaviour)
 public:
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

// Half way through he faces the other side, and at the end he may feel like screaming.
class RunnerTurnAroundBehaviour : public EnemyTurnBehaviour {
  DESCRIBED(RunnerTurnAroundBehaviour, EnemyTurnBehaviour)
 public:
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) override;
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;

 private:
  bool _turned = false, _throwScream = false;
};
