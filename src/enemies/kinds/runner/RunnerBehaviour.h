#pragma once
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/MindState.h"
#include "enemies/kinds/runner/Runner.h"
#include "engine/picture/Particles.h"

// Runs at the player for as long as it sees him, and a little longer; turns with a slide when he got behind it; screams
// when it touched him. Below half of its life it rages.
class RunnerBehaviour : public EnemyBehaviour {
  COMPONENT(RunnerBehaviour, EnemyBehaviour)
  static constexpr float MaxSpeed = 7;

  // Authored.
  float ChasingRemainTime = 2;  // seconds that it chases after it last saw the player
  float ChasingImpasse = 1;     // seconds that it runs on with the player behind it
  float DecelerationFactor = 2;
  float frenzyFactor = 1.4f;
  engine::Ref<engine::Particles> angryParticles;

  bool IsScreaming = false;

  void Chase(engine::Object* targetPosition) override;
  void StopMovement() override;  // slides to a halt
  void LookAtTarget(glm::vec3 targetPos) override;
  void Stop();
  void Scream();
  bool CanChase() const { return CanWalk(); }
  bool IsTargetBehind();
  bool LessThanHalfHP() const;
  void SetFrenzy();

  void Execution() override;
  void Alive() override;

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnPlayerDead() override;

 private:
  Runner& Body() const { return BodyAs<Runner>(); }
  void OnContactDamage(engine::Referable*) { Scream(); }
  bool SlidesBackOverAnEdge() const;
  engine::Sequence ReduceSpeed();

  float _currentChasingTime = 0;  // seconds left
  bool frenzy = false;            // it never ends
};

class RunnerIdleState : public MindState<RunnerBehaviour> {
 public:
  void OnStateEnter() override;
};

class RunnerChaseState : public MindState<RunnerBehaviour> {
 public:
  void OnStateEnter() override;
  void Update() override;

 private:
  float CurrentChasingImpasse = 0;  // seconds left until it turns
};

// ---- states of his animation

class RunnerScreamBehaviour : public EnemyStateBehaviour {
  DESCRIBED(RunnerScreamBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

// Flips his orientation halfway through the clip; near its end he screams by chance.
class RunnerTurnAroundBehaviour : public EnemyTurnBehaviour {
  DESCRIBED(RunnerTurnAroundBehaviour, EnemyTurnBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) override;
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;

 private:
  bool _turned = false, _throwScream = false;
};
