/*
 * Implements the small actions that larger boss actions are put together from: waiting, moving,
 * and running a step that takes one frame. StartAction stores its parameters and then hands over
 * to EnemyAction::StartAction; BaseCoroutine reads them later, does the waiting and reports the
 * end through FinishAction. An action object holds one set of parameters, so starting it again
 * overwrites those of the previous run.
 */
#include "bosses/framework/StockActions.h"

#include "enemies/framework/EnemyBehaviour.h"
#include "engine/math/Random.h"
#include "engine/scene/Object.h"
#include "projectiles/Projectile.h"

EnemyAction& WaitSeconds_EnemyAction::StartAction(EnemyBehaviour& e, float _minSeconds, float _maxSeconds) {
  minSeconds = _minSeconds;
  maxSeconds = _maxSeconds;
  return EnemyAction::StartAction(e);
}

engine::Sequence WaitSeconds_EnemyAction::BaseCoroutine() {
  // The overload with a single duration passes it as both bounds, which makes the wait exact.
  co_await engine::Seconds(engine::Random::Range(minSeconds, maxSeconds));
  FinishAction();
}

engine::Sequence OneFrame_EnemyAction::BaseCoroutine() {
  // The frame in between gives the caller time to await waitForCompletion after StartAction has
  // returned, as CountdownFromTen_EnemyAction does.
  co_await engine::NextFrame();
  FinishAction();
}

// ---- moving

EnemyAction& MoveToPointUsingAgent_EnemyAction::StartAction(EnemyBehaviour& e, Agent& _agent, glm::vec2 _target,
                                                            float _closeDistance) {
  agent = &_agent;
  point = _target;
  closeDistance = _closeDistance;
  arriveBehaviour = agent->Get<Tolvan::SteeringBehaviors::Arrive>();
  if (arriveBehaviour)
    arriveBehaviour->target = glm::vec3(point, 0);
  else
    engine::Error("Movement requires an Arrive component linked to the autonomous agent");
  // Without an Arrive the agent stays off, and BaseCoroutine still calls back and finishes after
  // one frame, so whoever awaits this action is not left hanging.
  agent->SetEnabled(bool(arriveBehaviour));
  return EnemyAction::StartAction(e);
}

engine::Sequence MoveToPointUsingAgent_EnemyAction::WaitUntilClose(engine::Ref<engine::Object> t, glm::vec2 target,
                                                                   float distance) {
  while (glm::distance(glm::vec2(t->Position()), target) > distance) co_await engine::NextFrame();
}

engine::Sequence MoveToPointUsingAgent_EnemyAction::BaseCoroutine() {
  const engine::Ref<engine::Object> body = &owner->Host();
  if (arriveBehaviour) {
    // Arrival has two stages. With a target at (10, 0) and a closeDistance of 2, the callback
    // comes once the body reaches (8, 0), while the action itself goes on until the body is within
    // 0.01 of the target.
    co_await WaitUntilClose(body, point, closeDistance);
    Callback();
    co_await WaitUntilClose(body, point);
  } else {
    co_await engine::NextFrame();
    Callback();
  }
  // DoOnStop switches the agent off too, so it does not go on steering after either ending.
  agent->SetEnabled(false);
  FinishAction();
}

EnemyAction& MoveEasing_EnemyAction::StartAction(EnemyBehaviour& e, glm::vec2 _target, float _seconds,
                                                 engine::Ease _easing, engine::Object* _transformToMove,
                                                 bool _timeScaled, engine::Callback<> _tweenUpdateCallback,
                                                 bool _tweenOnX, bool _tweenOnY, float _overShootOrAmplitude) {
  // A null object means the owner itself.
  transformToMove = _transformToMove ? _transformToMove : &e.Host();
  point = _target;
  seconds = _seconds;
  tweenOnX = _tweenOnX;
  tweenOnY = _tweenOnY;
  _options = {.ease = {_easing, _overShootOrAmplitude}, .realTime = !_timeScaled, .onStep = _tweenUpdateCallback};
  return EnemyAction::StartAction(e);
}

EnemyAction& MoveEasing_EnemyAction::StartAction(EnemyBehaviour& e, float distance, float _seconds,
                                                 engine::Ease _easing, float _overShootOrAmplitude) {
  const float x = engine::Random::Range(-1.f, 1.f), y = engine::Random::Range(-1.f, 1.f);
  // Bringing the random vector to unit length puts the target exactly the given distance away:
  // draws of 0.3 and 0.4 with a distance of 5 give an offset of (3, 4).
  const glm::vec2 target = glm::vec2(e.Position()) + Projectile::Unit(glm::vec2(x, y)) * distance;
  return StartAction(e, target, _seconds, _easing, nullptr, true, {}, true, true, _overShootOrAmplitude);
}

engine::Tween MoveEasing_EnemyAction::StartTween() const {
  if (tweenOnX && tweenOnY) return engine::Tween::Move(*transformToMove, glm::vec3(point, 0), seconds, _options);
  // A tween on one axis leaves the other coordinate free for something else to move.
  if (tweenOnX) return engine::Tween::MoveX(*transformToMove, point.x, seconds, _options);
  if (tweenOnY) return engine::Tween::MoveY(*transformToMove, point.y, seconds, _options);
  engine::Error("MoveEasing_EnemyAction::BaseCoroutine: tweenOnX or tweenOnY should be set to true!");
  return {};
}

engine::Sequence MoveEasing_EnemyAction::BaseCoroutine() {
  t = StartTween();
  if (!t) co_await engine::NextFrame();  // so that the caller can still subscribe to its end
  co_await t;
  FinishAction();
}

// ---- for trying things out

void DebugText_EnemyAction::DoOnStart() { engine::Note("<color=blue>DebugText_EA:" + text + "</color>"); }

engine::Sequence CountdownFromTen_EnemyAction::BaseCoroutine() {
  for (int i = 10; i > 0; --i) {
    // The wait precedes the number, so "10" appears after a second. Both sub-actions are reused in
    // each round, which is why each is awaited before the loop starts it again.
    co_await ACT_WAIT.StartAction(*owner, 1).waitForCompletion;
    ACT_TEXT.StartAction(*owner, std::to_string(i));
    co_await ACT_TEXT.waitForCompletion;
  }
  FinishAction();
}
