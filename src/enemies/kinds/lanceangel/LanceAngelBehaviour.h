#pragma once
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/Hover.h"
#include "enemies/framework/MindState.h"
#include "engine/math/Curve.h"

class LanceAngel;

// The angel's moves. Its three states, below, choose among them and switch themselves.
class LanceAngelBehaviour : public EnemyBehaviour {
  COMPONENT(LanceAngelBehaviour, EnemyBehaviour)
  // Authored: hovering and following.
  float StartHeightPosition = 4;          // units above the floor
  float AmplitudeX = 10, AmplitudeY = 5;  // units
  float SpeedX = 1, SpeedY = 2;           // radians a second
  float ChasingElongation = 0.5f;         // seconds by which it lags
  float ChasingSpeed = 5;                 // twice its top speed
  glm::vec2 TargetOffset{0};              // x: how far beside the player it stays
  glm::vec2 RandomTargetOffset{0};        // x: by how much that differs between angels
  engine::LayerMask targetFloorMask;

  // Authored: the attack.
  float DistanceAttack = 5;
  float AttackCooldown = 2, RepositionTime = 1.5f;          // seconds
  engine::Curve RepositionCurve = engine::Curve::Linear();  // the share of the spline over the share of the time
  float AttackSpeed = 7;                                    // units a second

  engine::Ref<::LanceAngel> LanceAngel;
  Core::SimpleEvent OnParry;
  bool IsRepositioning = false;  // from the start of a swoop to the end of the charge
  glm::vec3 PathOrigin{0};       // where the spline is pinned meanwhile

  void Floating();
  void Chasing(glm::vec3 targetPosition);
  void LookAtTarget(glm::vec3 targetPos) override;
  void Swoop();
  void Dash();
  void HurtDisplacement();
  void ShowTrail(bool shown);

  void Damage() override;
  void Parry() override;

 protected:
  void OnStart() override;

 private:
  static constexpr float _minHeight = 1;  // the swoop ends so close to the floor
  static constexpr float kDashLength = 7;

  bool HasRoomToSwoop(glm::vec2 above, float aside) const;  // from a place so far beside a point above the player
  glm::vec3 GetChasingTargetPosition(glm::vec3 targetPosition) const;
  glm::vec2 GetPointBelow(glm::vec2 p, float maxDistance) const;
  float GetHeight() const;  // 0 without a floor in reach
  void SetRepositionDirection();
  engine::Sequence TargetReposition(engine::Callback<> callBack, float callbackPercentage);
  glm::vec2 GetAttackDirection();
  void OnDeath();

  Hover _hover;
  glm::vec3 _velocity{0};
  engine::SequenceHandle _swoop;
};

class LanceAngelIdleState : public MindState<LanceAngelBehaviour> {
 public:
  void Update() override;
};

// It never gives up: only a parry or its death ends this state.
class LanceAngelAttackState : public MindState<LanceAngelBehaviour> {
 public:
  void OnStateInitialize(StateMachine& machine) override;
  void OnStateEnter() override { ResetCooldown(); }
  void Update() override;
  void LateUpdate() override;

 private:
  void ResetCooldown();
  void OnDashFinished();

  float _cooldownCounter = 0;
};

// It hangs still until it is hit.
class LanceAngelParryState : public MindState<LanceAngelBehaviour> {
 public:
  void OnStateInitialize(StateMachine& machine) override;
  void OnStateEnter() override;
  void OnStateExit() override { SetKnockBack(_defaultDisplacement, _defaultLapse); }

 private:
  void SetKnockBack(float distance, float seconds);

  float _defaultDisplacement = 0, _defaultLapse = 0;
};
