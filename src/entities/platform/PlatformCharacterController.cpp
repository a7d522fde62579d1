/*
 * Turns actions into walking, jumping, dropping and climbing. Each tick handles ladders first;
 * only a character that isn't climbing then walks, which gathers accelerations, lets the physics
 * work out a step, applies it and fits the result to slopes and falling ground. Between walks the
 * collider reports what it touched through OnSideCollision, which leaves a slope angle and stopped
 * speeds for the next one. IsGrounded is shared by all of this and can be rewritten several times
 * in a tick, so the order of the calls matters.
 */
#include "entities/platform/PlatformCharacterController.h"

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/input/Input.h"
#include "engine/scene/Time.h"

using enum eControllerActions;
using Side = SmartRectCollider2D::Side;

// After who steers it.
DESCRIBE(PlatformCharacterController,
         FIELDS(MaxSlope, PlatformDropTime, MaxWalkingSpeed, WalkingAcc, WalkingDrag, JumpingSpeed, JumpingAccTime,
                JumpingAcc, AirborneAcc, GhostJumpDelay, LadderJumpTimeThreshold, ClimbingSpeed, ClimbingLayers,
                ClimbingLadderWidthFactor, InAirLadderGrabSensitivity, PlatformCharacterPhysics) PLACE(-40))

void PlatformCharacterController::Wake() { SmartPlatformCollider = Get<::SmartPlatformCollider>(); }

void PlatformCharacterController::Begin() {
  ::SmartPlatformCollider& collider = *SmartPlatformCollider;
  collider.OnSideCollision.Add(this, &PlatformCharacterController::OnSideCollision);
  // Kept because DropDown empties the collider's mask for a while and has to put it back.
  m_savedOneWayCollisionDown = collider.OneWayCollisionDown;
  m_prevPos = Position();
  // Floors that give way and ladders are never solid from all sides.
  collider.LayerCollision.bits &= ~(collider.OneWayCollisionDown | ClimbingLayers).bits;
}

void PlatformCharacterController::SetActionState(eControllerActions action, bool value) {
  m_actionFlags = value ? m_actionFlags | int(action) : m_actionFlags & ~int(action);
}

void PlatformCharacterController::CommitActions() {
  m_actionChanged = m_actionFlags ^ m_prevActionFlags;
  m_prevActionFlags = m_actionFlags;
}

void PlatformCharacterController::ResetPreviousPosition() {
  // After a jump to another place, the old position would make InstantVelocity count the distance
  // as speed.
  m_prevPos = Position();
  PlatformCharacterPhysics.PutAt(m_prevPos);
}

bool PlatformCharacterController::StandsOnGround() const {
  return SmartPlatformCollider->Enabled() && SmartPlatformCollider->IsGrounded();
}

void PlatformCharacterController::Tick() {
  const float seconds = engine::Time::delta;
  if (seconds <= 0) return;  // the game stands still
  if (m_deltaLadderJumpTimeThreshold > 0) m_deltaLadderJumpTimeThreshold -= seconds;
  if (!IsClimbing) CurrentClimbingCollider = nullptr;
  DoClimbing(seconds);
  // Comes after DoClimbing, which may set IsGrounded as it leaves a ladder, so that the timer
  // starts afresh there.
  _ghostJumpTimer = IsGrounded ? 0 : _ghostJumpTimer + seconds;
  // m_prevPos follows a climber, so the first walk after the ladder doesn't take the climb for
  // speed.
  if (IsClimbing)
    m_prevPos = Position();
  else
    Walk(seconds);
  CommitActions();
}

void PlatformCharacterController::Walk(float seconds) {
  ::PlatformCharacterPhysics& physics = PlatformCharacterPhysics;
  const float scale = std::max(HorizontalSpeedScale, 0.f);
  StartJump();
  if (GetActionState(Right)) physics.Acceleration.x += HorizontalMovingAcc() * scale;
  if (GetActionState(Left)) physics.Acceleration.x -= HorizontalMovingAcc() * scale;
  DropDown(seconds);
  Boost(seconds);

  const glm::vec3 before = Position();
  // Measured from the places themselves, so it includes what pushed or stopped the character since
  // the last walk.
  InstantVelocity = (before - m_prevPos) / seconds;
  m_prevPos = before;
  physics.Drag = {WalkingDrag, 0, 0};
  physics.MaxHSpeed = scale * MaxWalkingSpeed;
  physics.Position = before;
  physics.UpdatePhysics(seconds);

  const glm::vec3 step = physics.DeltaDisp();
  const bool wasGrounded = IsGrounded;
  // On the way up the collider may still report the floor just left, so a rising step doesn't
  // count as grounded here.
  IsGrounded = StandsOnGround() && step.y <= 0;
  SetPosition(before + Host().Rotation() * step);
  FollowSlope(step);
  GroundDist = FindGroundDist();
  if ((wasGrounded || IsGrounded) && step.y <= 0) StayOnGround(std::abs(step.x));
  // Used up: unless the collider reports a slope again, the next walk is on flat ground.
  SlopeAngle = 0;
}

// ---- jumps and drops

// Holding the button starts no second jump while one goes on; releasing it ends the push.
void PlatformCharacterController::StartJump() {
  if (!GetActionState(Jump)) {
    // -1 means ready for a jump, above 0 that the push goes on, and 0 that it is over while the
    // button is still held.
    m_jumpingTimer = -1;
    return;
  }
  if (m_jumpingTimer >= 0 || !(IsGrounded || CanGhostJump())) return;
  _ghostJumpTimer = GhostJumpDelay;
  m_jumpingTimer = JumpingAccTime;
  PlatformCharacterPhysics.Velocity.y = JumpingSpeed;
  IsGrounded = false;
}

void PlatformCharacterController::Boost(float seconds) {
  if (m_jumpingTimer <= 0) return;
  // Stops at 0, since below it a held button could jump again: 0.01 left less 0.016 gives 0, not
  // -0.006.
  m_jumpingTimer = std::max(m_jumpingTimer - seconds, 0.f);
  PlatformCharacterPhysics.AddAcceleration(Host().Up() * JumpingAcc);
}

void PlatformCharacterController::DropDown(float seconds) {
  ::SmartPlatformCollider& collider = *SmartPlatformCollider;
  if (m_platformDropTimer > 0) {
    m_platformDropTimer -= seconds;
    if (m_platformDropTimer <= 0) collider.OneWayCollisionDown = m_savedOneWayCollisionDown;
  } else if (IsGrounded && GetActionState(PlatformDropDown)) {
    // FindGroundDist reads the same mask, so StayOnGround doesn't pull the feet back to the floor
    // that it drops through.
    collider.OneWayCollisionDown = {};
    m_platformDropTimer = PlatformDropTime;
  }
}

// ---- the ground

void PlatformCharacterController::OnSideCollision(const SmartCollision2D& collision, engine::Object&) {
  SlopeAngle = collision.impulse.y > 0 && SmartPlatformCollider->IsGrounded()
                   ? SmartPlatformCollider::SlopeOf(collision.contacts[0].normal)
                   : 0;
  // What pushes back ends the speed against it. A slope that a side barely touches doesn't.
  constexpr float kTouch = 0.0001f;
  // Only a push against the motion counts: falling at -5 and pushed by 0.02 ends the fall, while
  // rising at 5 keeps its speed.
  const auto stop = [](float& speed, float push) {
    if (speed * push < 0 && std::abs(push) > kTouch) speed = 0;
  };
  stop(PlatformCharacterPhysics.Velocity.x, collision.impulse.x);
  stop(PlatformCharacterPhysics.Velocity.y, collision.impulse.y);
}

float PlatformCharacterController::FindGroundDist() const {
  const ::SmartPlatformCollider& collider = *SmartPlatformCollider;
  float nearest = kNoGround;
  for (const glm::vec2 point : collider.CheckPoints(Side::Bottom)) {
    const engine::Hit ground =
        collider.SmartRaycast(Host().ToWorld({point, 0}), -Host().Up(), std::numeric_limits<float>::infinity(),
                              collider.LayerCollision | collider.OneWayCollisionDown);
    // Less the skin, since feet at rest float that far above the floor: a hit at 0.3 with a skin
    // of 0.1 gives 0.2.
    if (ground) nearest = std::min(nearest, ground.distance - collider.m_skinBottomWidth);
  }
  return nearest;
}

// Along the slope that it met in the last frame; one that is too steep stops who climbs it.
void PlatformCharacterController::FollowSlope(const glm::vec3& step) {
  if (SlopeAngle == 0) return;
  if (std::abs(SlopeAngle) <= std::nearbyint(MaxSlope)) {
    // The angle is signed, so the same product lifts it uphill and lowers it downhill: 0.1 along
    // at 45 degrees lifts it by 0.1.
    SetPosition(Position() + Host().Up() * (step.x * std::tan(glm::radians(SlopeAngle))));
    IsGrounded = true;
  } else if ((SlopeAngle > 0) == (step.x >= 0)) {
    // Too steep, and walking up it: back to the x before the step. Walking down a steep slope
    // matches neither case and goes on.
    SetPosition({m_prevPos.x, Position().y, Position().z});
    PlatformCharacterPhysics.Position.x = m_prevPos.x;
    PlatformCharacterPhysics.Velocity.x = 0;
    IsGrounded = true;
  }
}

// Where the ground falls away no steeper than it could walk, its feet follow at once.
void PlatformCharacterController::StayOnGround(float way) {
  // The most that the ground may fall away over this step: 0.1 along with a MaxSlope of 45 allows
  // 0.1. A deeper gap is a ledge, and it falls.
  if (GroundDist <= 0 || GroundDist > way * std::tan(glm::radians(MaxSlope))) return;
  GroundDist += 0.00001f;
  SetPosition(Position() - Host().Up() * GroundDist);
  IsGrounded = true;
}

// ---- ladders

void PlatformCharacterController::StartClimbing() {
  if (IsClimbing || m_deltaLadderJumpTimeThreshold > 0) return;
  IsClimbing = true;
  PlatformCharacterPhysics.Velocity = {};
  m_jumpingTimer = -1;
}

void PlatformCharacterController::StopClimbing() {
  if (!IsClimbing) return;
  IsClimbing = false;
  CurrentClimbingCollider = nullptr;
  SetPosition(Position() - glm::vec3(0, 0.0001f, 0));
}

void PlatformCharacterController::ResetLadderJumpTimeThreshold() {
  if (m_deltaLadderJumpTimeThreshold <= 0) m_deltaLadderJumpTimeThreshold = LadderJumpTimeThreshold;
}

void PlatformCharacterController::Grab(engine::Collider* ladder) {
  StartClimbing();
  // StartClimbing may refuse; one who climbs already only changes ladders.
  if (IsClimbing) CurrentClimbingCollider = ladder;
}

// The ladder that begins so closely below the middle of its feet, or of its head.
engine::Collider* PlatformCharacterController::LadderAt(Side side, float reach) const {
  const std::vector<glm::vec2>& points = SmartPlatformCollider->CheckPoints(side);
  const glm::vec2 from = Host().ToWorld({points[(points.size() + 1) / 2], 0});
  return engine::Physics::Ray(from, -Host().Up(), reach * std::abs(Host().LocalScale().y), ClimbingLayers).collider;
}

void PlatformCharacterController::DoClimbing(float seconds) {
  if (!ClimbingLayers && !IsClimbing) return;
  const auto axis = [this](eControllerActions positive, eControllerActions negative, float scale) {
    return (float(GetActionState(positive)) - float(GetActionState(negative))) * std::max(scale, 0.f);
  };
  glm::vec2 stick(axis(Right, Left, HorizontalSpeedScale), axis(Up, Down, VerticalSpeedScale));
  if (CurrentClimbingCollider) {
    if (JustSet(Jump) || JustSet(PlatformDropDown)) {
      StopClimbing();
      _ghostJumpTimer = GhostJumpDelay;
      IsGrounded = true;  // so that it can jump off
      return;
    }
    Climb(stick, seconds);
  }

  // A little more than the skin's width, because the feet rest that far above a surface and a
  // shorter ray would end before it.
  const float feet = SmartPlatformCollider->m_skinBottomWidth * 1.1f;
  engine::Collider* below = LadderAt(Side::Bottom, feet + 0.00001f);
  engine::Collider* above = LadderAt(Side::Top, 0.00001f);
  const float threshold = IsGrounded ? 0.5f : InAirLadderGrabSensitivity;
  if (!IsGrounded) stick.y = engine::Input::Player().AxisRaw("Move Vertical");

  if (stick.y < -threshold && !CurrentClimbingCollider) {
    if (!below) return StopClimbing();
    if (!above) SmartPlatformCollider->TeleportTo(Position() - Host().Up() * feet);  // through the top of the ladder
    return Grab(below);
  }
  const bool jumps = GetIfActionHasChanged(Jump);
  if (stick.y > threshold) {
    if (above && !jumps) return Grab(above);
    // When the head is past the ladder but the feet are still on it and off the floor, it climbs
    // on. With the feet past it too, it lets go at the top.
    if (below && !SmartPlatformCollider->Touches(Side::Bottom)) return;
    if (!jumps) StopClimbing();
    return;
  }
  if (IsGrounded || !(below || above)) StopClimbing();
}

void PlatformCharacterController::Climb(glm::vec2 stick, float seconds) {
  const engine::Rect ladder = CurrentClimbingCollider->WorldBounds();
  if (ladder.Size().x < ClimbingLadderWidthFactor * SmartPlatformCollider->Size().x) {
    stick.x = 0;
    const glm::vec2 up = Host().Up(), centre = ladder.Centre(), here = Position();
    // The ladder's middle line at the climber's own height, so that only the sideways part of the
    // gap is left.
    const glm::vec2 middle = centre + up * glm::dot(here - centre, up);
    // Halves the gap each frame, 0.4 to 0.2 to 0.1, so it glides to the middle instead of jumping
    // there.
    SetPosition(Position() + glm::vec3((middle - here) / 2.f, 0));
  }
  if (glm::length(stick) > 0.2f)
    SetPosition(Position() + Host().Rotation() * glm::vec3(stick * ClimbingSpeed * seconds, 0));
  IsGrounded = StandsOnGround();
}
