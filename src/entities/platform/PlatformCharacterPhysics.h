#pragma once
#include <glm/vec3.hpp>

#include "engine/classes/Describe.h"

// How a point falls and runs: constant gravity, what pushes it in this frame, drag, and limits of its speed.
struct PlatformCharacterPhysics {
  RECORD(PlatformCharacterPhysics)
  static constexpr float k_MaxTimeToSolveTimeToReachSpeed = 5;

  // Authored.
  glm::vec3 Gravity{0, -9.8f, 0};
  float GravityScale = 1;
  float TerminalVelocity = 0;  // of a fall; 0: none

  glm::vec3 Position{0}, Velocity{0}, Acceleration{0};
  glm::vec3 Drag{0};    // the share of its speed that it loses in a second
  float MaxHSpeed = 0;  // 0 holds it in place, below 0 there is no limit

  void AddAcceleration(const glm::vec3& acceleration) { Acceleration += acceleration; }
  void UpdatePhysics(float seconds);
  glm::vec3 DeltaDisp() const { return Position - _before; }  // of the last update
  void PutAt(const glm::vec3& position) { Position = _before = position; }

  // ---- for who tunes a character or aims a jump
  static float SolveMaxSpeedWithAccAndDrag(float acc, float drag);
  float SolveMapHorizontalSpeedWithAcc(float acc) const { return SolveMaxSpeedWithAccAndDrag(acc, Drag.x); }
  float SolveJumpSpeedToReachHeight(float height) const;
  float SolveTimeToPosY(float y) const;  // when a fall from here, at this speed, comes by
  // A jump that is pushed on for a while by holding the button.
  float SolveMaxJumpHeight(float jumpSpeed, float jumpAcc, float jumpAccTime) const;
  float SolveJumpAccToReachHeight(float height, float jumpSpeed, float jumpAccTime) const;
  static float SolveTimeToReachSpeed(float speed, float acc, float drag, float precision);

 private:
  float FallAcceleration() const { return Gravity.y * GravityScale; }
  void LimitSpeed();
  glm::vec3 _before{0};
};
