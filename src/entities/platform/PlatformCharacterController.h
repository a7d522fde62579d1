#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Layers.h"
#include "entities/platform/PlatformCharacterPhysics.h"
#include "entities/platform/SmartPlatformCollider.h"

enum class eControllerActions { None = 0, Right = 1, Left = 2, Up = 4, Down = 8, Jump = 16, PlatformDropDown = 32 };

// Walks, jumps, falls and climbs ladders. Who steers it, a player or an enemy's mind, only says which way and when to
// jump; those wishes count from the next frame on. The smart collider beside it keeps it out of walls.
class PlatformCharacterController : public engine::Component {
  COMPONENT(PlatformCharacterController, engine::Component)

  // ---- authored; all may be written at any time
  float MaxSlope = 45;                   // the steepest that it climbs, in degrees
  float PlatformDropTime = 0.1f;         // for so long it falls through one-way floors when asked to
  float MaxWalkingSpeed = 0;             // a motion profile computes it
  float WalkingAcc = 12;                 // units a second, each second
  float WalkingDrag = 8;                 // the share of its speed that is lost in a second, also in the air
  float JumpingSpeed = 2;                // at the start of a jump
  float JumpingAccTime = 0.5f;           // for so long holding the button pushes it on
  float JumpingAcc = 5;                  // by so much
  float AirborneAcc = 8;                 // instead of WalkingAcc
  float GhostJumpDelay = 0.1f;           // for so long it can still jump after it walked off an edge
  float LadderJumpTimeThreshold = 0.5f;  // for so long it takes no ladder after it jumped off one
  float ClimbingSpeed = 1;
  engine::LayerMask ClimbingLayers;     // of ladders
  float ClimbingLadderWidthFactor = 2;  // a ladder narrower than so many times its own width draws it to its middle
  float InAirLadderGrabSensitivity = 0.25f;
  ::PlatformCharacterPhysics PlatformCharacterPhysics;

  // ---- steering
  void SetActionState(eControllerActions action, bool value);
  bool GetActionState(eControllerActions action) const { return m_prevActionFlags & int(action); }
  bool GetIfActionHasChanged(eControllerActions action) const { return m_actionChanged & int(action); }
  float HorizontalSpeedScale = 1, VerticalSpeedScale = 1;  // how far the stick is pushed

  // ---- how it goes
  bool IsGrounded = false;
  glm::vec3 InstantVelocity{0};  // as it really moved, walls and platforms included
  float SlopeAngle = 0;          // that it met in this frame, in degrees, rising to the right
  static constexpr float kNoGround = std::numeric_limits<float>::max();
  float GroundDist = kNoGround;  // between its feet and what lies below, as it last walked or fell
  float FindGroundDist() const;  // the same at this moment
  float HorizontalMovingAcc() const { return IsGrounded ? WalkingAcc : AirborneAcc; }
  bool CanGhostJump() const { return _ghostJumpTimer < GhostJumpDelay; }
  engine::Ref<::SmartPlatformCollider> SmartPlatformCollider;
  void ResetPreviousPosition();  // it was put elsewhere, which is no speed

  // ---- ladders
  bool IsClimbing = false;
  engine::Ref<engine::Collider> CurrentClimbingCollider;
  void StartClimbing();
  void StopClimbing();
  void ResetLadderJumpTimeThreshold();  // it jumps off one now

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
  engine::Collider* LadderAt(SmartRectCollider2D::Side side, float reach) const;
  void Grab(engine::Collider* ladder);

  int m_actionFlags = 0;      // wished since the last update
  int m_prevActionFlags = 0;  // what the next one acts on
  int m_actionChanged = 0;
  glm::vec3 m_prevPos{0};
  float m_jumpingTimer = -1;                     // left of the push; below 0: no jump
  float m_deltaLadderJumpTimeThreshold = 0;      // left of the time without ladders
  float m_platformDropTimer = 0;                 // left of a drop through floors
  engine::LayerMask m_savedOneWayCollisionDown;  // which are solid otherwise
  float _ghostJumpTimer = 0;                     // since it last stood
};
