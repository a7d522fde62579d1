#pragma once
#include <algorithm>
#include <glm/vec3.hpp>

#include "engine/classes/Describe.h"

// Integrates a character's position from gravity, this frame's acceleration, drag and speed limits.
class PlatformCharacterPhysics {
 public:
  RECORD(PlatformCharacterPhysics)
  static constexpr float k_MaxTimeToSolveTimeToReachSpeed = 5;

  // ---- position, velocity and acceleration
  const glm::vec3& Position() const { return m_pos; }
  void SetPosition(const glm::vec3& position) { m_pos = position; }
  void PutAt(const glm::vec3& position) { m_pos = m_prevPos = position; }
  glm::vec3 DeltaDisp() const { return m_pos - m_prevPos; }  // of the last update
  const glm::vec3& Velocity() const { return m_vel; }
  void SetVelocity(const glm::vec3& velocity) { m_vel = velocity; }
  float HSpeed() const { return m_vel.x; }
  void SetHSpeed(float speed) { m_vel.x = speed; }
  float VSpeed() const { return m_vel.y; }
  void SetVSpeed(float speed) { m_vel.y = speed; }
  const glm::vec3& Acceleration() const { return m_acc; }
  void SetAcceleration(const glm::vec3& acceleration) { m_acc = acceleration; }
  void AddAcceleration(const glm::vec3& acceleration) { m_acc += acceleration; }

  void UpdatePhysics(float seconds);

  // ---- gravity, drag and limits
  const glm::vec3& Gravity() const { return m_gravity; }
  void SetGravity(const glm::vec3& gravity) { m_gravity = gravity; }
  float GravityScale() const { return m_gravityScale; }
  void SetGravityScale(float scale) { m_gravityScale = std::max(scale, 0.f); }
  float TerminalVelocity() const { return m_terminalVel; }
  void SetTerminalVelocity(float speed) { m_terminalVel = speed; }
  float MaxHSpeed() const { return m_maxHSpeed; }
  void SetMaxHSpeed(float speed) { m_maxHSpeed = speed; }
  const glm::vec3& Drag() const { return m_drag; }
  void SetDrag(const glm::vec3& drag) { m_drag = drag; }
  float HDrag() const { return m_drag.x; }

  // ---- formulas for tuning a character or aiming a jump
  static float SolveMaxSpeedWithAccAndDrag(float acc, float drag);
  float SolveMapHorizontalSpeedWithAcc(float acc) const { return SolveMaxSpeedWithAccAndDrag(acc, HDrag()); }
  float SolveJumpSpeedToReachHeight(float height) const;
  float SolveTimeToPosY(float y) const;  // seconds until a fall at the current speed reaches y
  // A jump that is pushed on for a while by holding the button.
  float SolveMaxJumpHeight(float jumpSpeed, float jumpAcc, float jumpAccTime) const;
  float SolveJumpAccToReachHeight(float height, float jumpSpeed, float jumpAccTime) const;
  static float SolveTimeToReachSpeed(float speed, float acc, float drag, float precision);

 private:
  float FallAcceleration() const { return m_gravity.y * m_gravityScale; }
  void LimitSpeed();

  // Authored.
  glm::vec3 m_gravity{0, -9.8f, 0};
  float m_gravityScale = 1;
  float m_terminalVel = 0;  // of a fall; 0: none

  glm::vec3 m_pos{0}, m_vel{0};
  glm::vec3 m_acc{0};     // for the next update alone
  glm::vec3 m_drag{0};    // the share of its speed that it loses in a second
  float m_maxHSpeed = 0;  // 0 holds it in place, below 0 there is no limit
  glm::vec3 m_prevPos{0};
};
