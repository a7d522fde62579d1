#pragma once
#include <functional>
#include <glm/vec2.hpp>

#include "bosses/framework/EnemyAction.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "engine/tween/Tween.h"
#include "entities/motion/Steering.h"

// Base of the behaviours that are led by actions alone: what behaviour trees order other enemies to do has no effect.
class ActionBehaviour : public EnemyBehaviour {
 public:
  void Idle() override {}
  void Wander() override {}
  void Chase(engine::Object*) override {}
  void Attack() override {}
  void Damage() override {}
  void StopMovement() override {}
};

// ---- the actions that bosses build theirs from

class WaitSeconds_EnemyAction : public EnemyAction {
 public:
  EnemyAction& StartAction(EnemyBehaviour& e, float _minSeconds, float _maxSeconds);
  EnemyAction& StartAction(EnemyBehaviour& e, float _seconds) { return StartAction(e, _seconds, _seconds); }

 private:
  engine::Sequence BaseCoroutine() override;

  float minSeconds = 0, maxSeconds = 0;
};

// Base of the actions that do all their work inside StartAction, and finish a frame later.
class OneFrame_EnemyAction : public EnemyAction {
 private:
  engine::Sequence BaseCoroutine() override;
};

struct LaunchMethod {
  std::function<void()> method;
};
class LaunchMethod_EnemyAction : public ActionWith<LaunchMethod, OneFrame_EnemyAction> {
  void DoOnStart() override { method(); }
};

struct LaunchMethodWithVector {
  std::function<void(glm::vec2)> method;
  glm::vec2 vector{0};
};
class LaunchMethodWithVector_EnemyAction : public ActionWith<LaunchMethodWithVector, OneFrame_EnemyAction> {
  void DoOnStart() override { method(vector); }
};

struct LaunchMethodWithTwoVectors {
  std::function<void(glm::vec2, glm::vec2)> method;
  glm::vec2 firstVector{0}, lastVector{0};
};
class LaunchMethodWithTwoVectors_EnemyAction : public ActionWith<LaunchMethodWithTwoVectors, OneFrame_EnemyAction> {
  void DoOnStart() override { method(firstVector, lastVector); }
};

// Glides to a point by the Arrive on the agent's object. Its waitForCallback ends within closeDistance of the point.
class MoveToPointUsingAgent_EnemyAction : public EnemyAction {
 public:
  using Agent = Tolvan::SteeringBehaviors::AutonomousAgent;

  EnemyAction& StartAction(EnemyBehaviour& e, Agent& _agent, glm::vec2 _target, float _closeDistance = 2);
  static engine::Sequence WaitUntilClose(engine::Ref<engine::Object> t, glm::vec2 target, float distance = 0.01f);

 private:
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override { agent->SetEnabled(false); }

  engine::Ref<Agent> agent;
  engine::Ref<Tolvan::SteeringBehaviors::Arrive> arriveBehaviour;
  glm::vec2 point{0};
  float closeDistance = 0;
};

// Moves the owner, or another object, by a tween. A stop leaves it where it is.
class MoveEasing_EnemyAction : public EnemyAction {
 public:
  static constexpr float kOvershoot = 1.7f;

  EnemyAction& StartAction(EnemyBehaviour& e, glm::vec2 _target, float _seconds, engine::Ease _easing,
                           engine::Object* _transformToMove = nullptr, bool _timeScaled = true,
                           engine::Callback<> _tweenUpdateCallback = {}, bool _tweenOnX = true, bool _tweenOnY = true,
                           float _overShootOrAmplitude = kOvershoot);
  // In a random direction.
  EnemyAction& StartAction(EnemyBehaviour& e, float distance, float _seconds, engine::Ease _easing,
                           float _overShootOrAmplitude = kOvershoot);

 private:
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override { t.Kill(); }
  engine::Tween StartTween() const;

  engine::Ref<engine::Object> transformToMove;
  glm::vec2 point{0};
  float seconds = 0;
  bool tweenOnX = true, tweenOnY = true;
  engine::TweenOptions _options;
  engine::Tween t;
};

// ---- for trying things out

struct DebugText {
  std::string text;
};
class DebugText_EnemyAction : public ActionWith<DebugText, OneFrame_EnemyAction> {
  void DoOnStart() override;
};

class CountdownFromTen_EnemyAction : public EnemyAction {
 private:
  engine::Sequence BaseCoroutine() override;

  WaitSeconds_EnemyAction& ACT_WAIT = SubAction<WaitSeconds_EnemyAction>();
  DebugText_EnemyAction& ACT_TEXT = SubAction<DebugText_EnemyAction>();
};
