#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Layers.h"
#include "entities/motion/PlatformCharacterPhysics.h"
#include "entities/motion/SmartPlatformCollider.h"

enum class eControllerActions { None = 0, Right = 1, Left = 2, Up = 4, Down = 8, Jump = 16, PlatformDropDown = 32 };

// Walks, jumps, falls and climbs ladders. The player's input or an enemy's behaviour sets action flags, which take
// effect in the next frame. The SmartPlatformCollider on the same object keeps it out of walls.
class PlatformCharacterController : public engine::Component {
  COMPONENT(PlatformCharacterController, engine::Component)
  static constexpr float kNoGround = std::numeric_limits<float>::max();

  ::PlatformCharacterPhysics& PlatformCharacterPhysics() { return m_platformPhysics; }
  const ::PlatformCharacterPhysics& PlatformCharacterPhysics() const { return m_platformPhysics; }
  const engine::Ref<::SmartPlatformCollider>& SmartPlatformCollider() const { return m_smartCollider; }

  // ---- steering
  void SetActionState(eControllerActions action, bool value);
  void ForgetActions();  // at once, so that it doesn't still begin a jump or a climb; a drop goes on
  bool GetActionState(eControllerActions action) const { return m_prevActionFlags & int(action); }
  bool GetIfActionHasChanged(eControllerActions action) const { return m_actionChanged & int(action); }
  float HorizontalSpeedScale() const { return m_horSpeedScale; }
  void SetHorizontalSpeedScale(float scale) { m_horSpeedScale = std::max(scale, 0.f); }
  float VerticalSpeedScale() const { return m_verSpeedScale; }
  void SetVerticalSpeedScale(float scale) { m_verSpeedScale = std::max(scale, 0.f); }

  // ---- state
  bool IsGrounded() const { return m_isGrounded; }
  void SetIsGrounded(bool grounded) { m_isGrounded = grounded; }
  const glm::vec3& InstantVelocity() const { return m_instantVelocity; }
  void SetInstantVelocity(const glm::vec3& velocity) { m_instantVelocity = velocity; }
  float SlopeAngle() const { return m_slopeAngle; }
  float CurrentSlopeAngle() const { return m_slopeAngle; }
  float GroundDist() const { return m_groundDist; }
  float FindGroundDist() const;   // measures GroundDist now
  bool PutOnGround(float reach);  // if there is some within that distance below
  float HorizontalMovingAcc() const { return m_isGrounded ? m_walkingAcc : m_airborneAcc; }
  bool CanGhostJump() const { return _ghostJumpTimer < m_ghostJumpDelay; }
  void ResetPreviousPosition();  // call after a teleport, so that it does not count as velocity

  // ---- ladders
  bool IsClimbing() const { return m_isClimbing; }
  engine::Collider* CurrentClimbingCollider() const { return m_currentClimbingCollider; }
  void SetCurrentClimbingCollider(engine::Collider* ladder) { m_currentClimbingCollider = ladder; }
  void StartClimbing();
  void StopClimbing();
  void ResetLadderJumpTimeThreshold();  // call when jumping off a ladder

  // ---- settings, explained at the fields below; they may change at any time
  float MaxSlope() const { return m_maxSlope; }
  float PlatformDropTime() const { return m_platformDropTime; }
  float MaxWalkingSpeed() const { return m_maxWalkingSpeed; }
  void SetMaxWalkingSpeed(float speed) { m_maxWalkingSpeed = speed; }
  float WalkingAcc() const { return m_walkingAcc; }
  void SetWalkingAcc(float acc) { m_walkingAcc = acc; }
  float WalkingDrag() const { return m_walkingDrag; }
  void SetWalkingDrag(float drag) { m_walkingDrag = drag; }
  float AirborneAcc() const { return m_airborneAcc; }
  void SetAirborneAcc(float acc) { m_airborneAcc = acc; }
  float JumpingSpeed() const { return m_jumpingSpeed; }
  void SetJumpingSpeed(float speed) { m_jumpingSpeed = speed; }
  float jumpFactor = 1;  // times JumpingSpeed, for a move that jumps higher whatever mud or beads have set
  float JumpingAcc() const { return m_jumpingAcc; }
  void SetJumpingAcc(float acc) { m_jumpingAcc = acc; }
  float JumpingAccTime() const { return m_jumpingTime; }
  void SetJumpingAccTime(float seconds) { m_jumpingTime = seconds; }
  float GhostJumpDelay() const { return m_ghostJumpDelay; }
  float LadderJumpTimeThreshold() const { return m_ladderJumpTimeThreshold; }
  float ClimbingSpeed() const { return m_climbingSpeed; }
  void SetClimbingSpeed(float speed) { m_climbingSpeed = speed; }
  engine::LayerMask ClimbingLayers() const { return m_climbingLayers; }
  void SetClimbingLayers(engine::LayerMask ladders) { m_climbingLayers = ladders; }
  float ClimbingLadderWidthFactor() const { return m_ladderWidthFactor; }

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;

 private:
  void OnSideCollision(const SmartCollision2D& collision, engine::Object& collidedObject);
  void Walk(float seconds);
  void StartJump();
  void DropDown(float seconds);
  void Boost(float seconds);
  void FollowSlope(const glm::vec3& step);
  void StayOnGround(float way);
  void CommitActions();
  bool StandsOnGround() const;
  bool JustSet(eControllerActions action) const { return GetIfActionHasChanged(action) && GetActionState(action); }

  void DoClimbing(float seconds);
  void Climb(glm::vec2 stick, float seconds);
  engine::Collider* LadderAt(const std::vector<glm::vec2>& checkPoints, float reach) const;
  void Grab(engine::Collider* ladder);

  // Authored.
  float m_maxSlope = 45;                   // the steepest that it climbs, in degrees
  float m_platformDropTime = 0.1f;         // seconds for which a drop ignores one-way floors
  float m_maxWalkingSpeed = 0;             // a motion profile computes it
  float m_walkingAcc = 12;                 // units a second, each second
  float m_walkingDrag = 8;                 // the share of its speed that is lost in a second, also in the air
  float m_jumpingSpeed = 2;                // at the start of a jump
  float m_jumpingTime = 0.5f;              // seconds for which holding the button adds m_jumpingAcc
  float m_jumpingAcc = 5;                  // upward acceleration while the button is held
  float m_airborneAcc = 8;                 // instead of m_walkingAcc
  float m_ghostJumpDelay = 0.1f;           // seconds in which it can still jump after leaving an edge
  float m_ladderJumpTimeThreshold = 0.5f;  // seconds in which it grabs no ladder after jumping off one
  float m_climbingSpeed = 1;
  engine::LayerMask m_climbingLayers;  // of ladders
  float m_ladderWidthFactor = 2;       // it is centred on ladders narrower than this times its width
  float m_inAirLadderGrabSensitivity = 0.25f;
  ::PlatformCharacterPhysics m_platformPhysics;

  engine::Ref<::SmartPlatformCollider> m_smartCollider;
  int m_actionFlags = 0;      // set since the last update
  int m_prevActionFlags = 0;  // what the next update acts on
  int m_actionChanged = 0;
  float m_horSpeedScale = 1, m_verSpeedScale = 1;  // how far the stick is pushed

  bool m_isGrounded = false;
  float m_slopeAngle = 0;          // that it met since its last update, in degrees, rising to the right
  float m_groundDist = kNoGround;  // between its feet and what lay below before its last step
  glm::vec3 m_prevPos{0};
  glm::vec3 m_instantVelocity{0};                // as it really moved, walls and platforms included
  float m_jumpingTimer = -1;                     // seconds of m_jumpingTime left; below 0: no jump
  float _ghostJumpTimer = 0;                     // seconds since it was last grounded
  float m_platformDropTimer = 0;                 // seconds of m_platformDropTime left
  engine::LayerMask m_savedOneWayCollisionDown;  // restored after the drop

  bool m_isClimbing = false;
  engine::Ref<engine::Collider> m_currentClimbingCollider;
  float m_deltaLadderJumpTimeThreshold = 0;  // seconds of m_ladderJumpTimeThreshold left
};
