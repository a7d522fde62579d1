/*
 * Moves a character by gravity, added acceleration, drag and speed limits, and solves the same
 * motion backwards for tuning. UpdatePhysics turns the acceleration gathered since the last update
 * into a step and a new speed, then clears it, so a lasting push must be added before each update.
 * The Solve functions change no state; those for jumps and falls leave out drag and the terminal
 * velocity.
 */
#include "entities/motion/PlatformCharacterPhysics.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/scene/Time.h"

DESCRIBE(PlatformCharacterPhysics, FIELDS(m_gravity, m_gravityScale, m_terminalVel))

void PlatformCharacterPhysics::LimitSpeed() {
  if (m_terminalVel > 0) m_vel.y = std::max(m_vel.y, -m_terminalVel);
  if (m_maxHSpeed >= 0) m_vel.x = std::clamp(m_vel.x, -m_maxHSpeed, m_maxHSpeed);
}

void PlatformCharacterPhysics::UpdatePhysics(float seconds) {
  m_acc += m_gravity * m_gravityScale;
  LimitSpeed();
  glm::vec3 step = m_vel * seconds + 0.5f * m_acc * seconds * seconds;
  // Limiting the speed isn't enough, since the acceleration term adds to the step.
  if (m_maxHSpeed >= 0) step.x = std::clamp(step.x, -m_maxHSpeed * seconds, m_maxHSpeed * seconds);
  m_prevPos = m_pos;
  m_pos += step;
  m_vel += m_acc * seconds;
  LimitSpeed();
  // Held at 0 from below: a drag of 60 over 0.02 seconds would give -0.2 and turn the speed
  // around.
  m_vel.x *= std::clamp(1 - m_drag.x * seconds, 0.f, 1.f);
  m_vel.y *= std::clamp(1 - m_drag.y * seconds, 0.f, 1.f);
  m_acc = {};
}

float PlatformCharacterPhysics::SolveMaxSpeedWithAccAndDrag(float acc, float drag) {
  // The speed v that a step leaves as it is: v = (v + acc * kStep) * (1 - drag * kStep), in the
  // order of UpdatePhysics.
  return drag > 0 ? (1 - drag * engine::Time::kStep) * acc / drag : std::numeric_limits<float>::infinity();
}

float PlatformCharacterPhysics::SolveJumpSpeedToReachHeight(float height) const {
  return std::sqrt(-2 * FallAcceleration() * height);
}

float PlatformCharacterPhysics::SolveTimeToPosY(float y) const {
  const float g = FallAcceleration(), v = m_vel.y;
  return (-v - std::sqrt(v * v - 2 * g * (m_pos.y - y))) / g;
}

// The push lasts for whole steps.
static float PushTime(float jumpAccTime) {
  constexpr float kStep = engine::Time::kStep;
  const float rest = std::fmod(jumpAccTime, kStep);
  return rest > 0.00001f ? jumpAccTime - rest + kStep : jumpAccTime;
}

float PlatformCharacterPhysics::SolveMaxJumpHeight(float jumpSpeed, float jumpAcc, float jumpAccTime) const {
  const float g = FallAcceleration(), push = g + jumpAcc;
  const float seconds = PushTime(jumpAccTime);
  if (jumpSpeed + push * seconds <= 0) return -jumpSpeed * jumpSpeed / (2 * push);  // it is at its top before that
  const float speed = jumpSpeed + push * seconds;
  return jumpSpeed * seconds + push * seconds * seconds / 2 - speed * speed / (2 * g);
}

// The same equation, solved for the push.
float PlatformCharacterPhysics::SolveJumpAccToReachHeight(float height, float jumpSpeed, float jumpAccTime) const {
  const float g = FallAcceleration(), seconds = PushTime(jumpAccTime);
  // With g -10, speed 4, a push time of 0.2 and height 1.15, a is 0.04, b 2 and c 9, so the push
  // is -5 and the result 5.
  const float a = seconds * seconds, b = 2 * jumpSpeed * seconds - g * a;
  const float c = jumpSpeed * jumpSpeed - 2 * g * jumpSpeed * seconds + 2 * g * height;
  const float push = (-b + std::sqrt(b * b - 4 * a * c)) / (2 * a);  // gravity included
  return push - g;
}

float PlatformCharacterPhysics::SolveTimeToReachSpeed(float speed, float acc, float drag, float precision) {
  constexpr float kStep = engine::Time::kStep;
  if (std::abs(kStep * drag - 1) < 0.000001f) return 0;
  if (std::abs(speed) > SolveMaxSpeedWithAccAndDrag(acc, drag)) return std::numeric_limits<float>::infinity();
  float time = 0;
  // Speed nears its limit ever more slowly, so `precision` decides when it counts as reached. At
  // the time cap the loop gives up and returns about that time.
  for (float reached = 0; time < k_MaxTimeToSolveTimeToReachSpeed && std::abs(speed) - reached > precision;
       time += kStep)
    reached = (reached + acc * kStep) * (1 - drag * kStep);
  return time;
}
