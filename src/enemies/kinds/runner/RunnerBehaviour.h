#pragma once
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/MindState.h"
#include "enemies/kinds/runner/Runner.h"
#include "engine/picture/Particles.h"

// Runs at the player for as long as it sees him, and a little longer; turns with a slide when he got behind it; screams
// when it touched him. Below half of its life it rages.
class RunnerBehaviour : public WalkingBehaviour {
  COMPONENT(RunnerBehaviour, WalkingBehaviour)
  static constexpr float MaxSpeed = 7;
  RunnerBehaviour() { stunCountsAsParry = false; }

  // Authored.
  float ChasingRemainTime = 2;  // after it last saw him
  float ChasingImpasse = 1;     // before it notices that he is behind
  float DecelerationFactor = 2;
  float frenzyFactor = 1.4f;
  engine::Ref<engine::Particles> angryParticles;

  bool IsScreaming = false;

  using WalkingBehaviour::Chase;
  void Chase(engine::Object* targetPosition) override;
  void StopMovement() override;  // slides to a halt
  void LookAtTarget(glm::vec3 targetPos) override;
  void Stop();
  void Scream();
  bool CanChase() const;  // there is floor ahead, and no wall
  bool IsTargetBehind();
  bool LessThanHalfHP() const;
  void SetFrenzy();

  // Running is all that it can do.
  void Idle() override { throw engine::NotImplemented(); }
  void Attack() override { throw engine::NotImplemented(); }
  void Damage() override { throw engine::NotImplemented(); }

  void Execution() override;

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnPlayerDead() override;
  void EnableAttack(bool enable) override;

 private:
  Runner& Body() const { return static_cast<Runner&>(*Entity); }
  void OnContactDamage(engine::Referable*) { Scream(); }
  bool SlidesBackOverAnEdge() const;
  engine::Sequence ReduceSpeed();

  float _currentChasingTime = 0;  // left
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
  void TurnToTarget();
  float CurrentChasingImpasse = 0;  // left until it turns
};

// ---- states of his animation

class RunnerScreamBehaviour : public EnemyStateBehaviour {
  DESCRIBED(RunnerScreamBehaviour, EnemyStateBehaviour)
 public:
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

// He already runs back while the clip still turns him, and sometimes he screams at that.
class RunnerTurnAroundBehaviour : public EnemyTurnBehaviour {
  DESCRIBED(RunnerTurnAroundBehaviour, EnemyTurnBehaviour)
 public:
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) override;
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;

 private:
  bool _turned = false, _throwScream = false;
};
