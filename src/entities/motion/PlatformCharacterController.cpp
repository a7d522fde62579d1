/*
 * Turns action flags into movement, frame by frame. Tick deals with ladders first and then, unless
 * the character climbs, walks: jump, push and drop feed the physics, whose displacement moves the
 * object before slopes correct it. Flags are committed at the end of Tick and so act in the next
 * one. Between updates the smart collider reports contacts, which stop opposed speed and leave a
 * slope angle for the next walk. m_isGrounded changes several times within a frame and later steps
 * read it, so their order matters.
 */
#include "entities/motion/PlatformCharacterController.h"

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "core/UpdateOrder.h"
#include "engine/scene/Time.h"
#include "input/InputManager.h"

using enum eControllerActions;

// Updates after NPCInputs and PlatformCharacterInput, which set its actions.
DESCRIBE(PlatformCharacterController,
         FIELDS(m_maxSlope, m_platformDropTime, m_maxWalkingSpeed, m_walkingAcc, m_walkingDrag, m_jumpingSpeed,
                m_jumpingTime, m_jumpingAcc, m_airborneAcc, m_ghostJumpDelay, m_ladderJumpTimeThreshold,
                m_climbingSpeed, m_climbingLayers, m_ladderWidthFactor, m_inAirLadderGrabSensitivity, m_platformPhysics)
             UPDATES(UpdateOrder::Controller))

void PlatformCharacterController::Wake() { m_smartCollider = Get<::SmartPlatformCollider>(); }

void PlatformCharacterController::Begin() {
  ::SmartPlatformCollider& collider = *m_smartCollider;
  collider.OnSideCollision.Add(this, &PlatformCharacterController::OnSideCollision);
  // DropDown empties the collider's mask and restores it from this copy, so a change made to that
  // mask after Begin is lost when a drop ends.
  m_savedOneWayCollisionDown = collider.OneWayCollisionDown;
  m_prevPos = Position();
  // One-way floors and ladders are never solid from all sides.
  collider.LayerCollision.bits &= ~(collider.OneWayCollisionDown | m_climbingLayers).bits;
}

void PlatformCharacterController::SetActionState(eControllerActions action, bool value) {
  m_actionFlags = value ? m_actionFlags | int(action) : m_actionFlags & ~int(action);
}

void PlatformCharacterController::ForgetActions() {
  // Both sets lose the same bits, so the next commit reports no change for a forgotten action
  // unless it has been set again.
  for (int* flags : {&m_actionFlags, &m_prevActionFlags}) *flags &= int(PlatformDropDown);
}

void PlatformCharacterController::CommitActions() {
  // The bits that differ: from Right (1) to Right and Jump (17) gives 16. With both still held,
  // the next commit gives 0, so JustSet holds for a single update.
  m_actionChanged = m_actionFlags ^ m_prevActionFlags;
  m_prevActionFlags = m_actionFlags;
}

void PlatformCharacterController::ResetPreviousPosition() {
  m_prevPos = Position();
  m_platformPhysics.PutAt(m_prevPos);
}

bool PlatformCharacterController::StandsOnGround() const {
  return m_smartCollider->Enabled() && m_smartCollider->IsGrounded();
}

void PlatformCharacterController::Tick() {
  const float seconds = engine::Time::delta;
  // Walk divides by this time. Leaving before CommitActions also keeps flags set meanwhile for the
  // next moving frame.
  if (seconds <= 0) return;  // the game stands still
  if (m_deltaLadderJumpTimeThreshold > 0) m_deltaLadderJumpTimeThreshold -= seconds;
  // Grab stores the ladder even when StartClimbing refuses it, as it does shortly after a jump off
  // one. Left in place, it would make DoClimbing move the character along it.
  if (!m_isClimbing) m_currentClimbingCollider = nullptr;
  DoClimbing(seconds);
  _ghostJumpTimer = m_isGrounded ? 0 : _ghostJumpTimer + seconds;
  // Following the position while climbing keeps that distance out of the velocity measured by the
  // first walk afterwards.
  if (m_isClimbing)
    m_prevPos = Position();
  else
    Walk(seconds);
  CommitActions();
}

void PlatformCharacterController::Walk(float seconds) {
  ::PlatformCharacterPhysics& physics = m_platformPhysics;
  // Comes first because a take-off clears m_isGrounded: the push below then uses the airborne
  // acceleration, and DropDown can't start in the same frame.
  StartJump();
  const glm::vec3 push(HorizontalMovingAcc() * m_horSpeedScale, 0, 0);
  if (GetActionState(Right)) physics.AddAcceleration(push);
  if (GetActionState(Left)) physics.AddAcceleration(-push);
  DropDown(seconds);
  Boost(seconds);

  const glm::vec3 before = Position();
  m_instantVelocity = (before - m_prevPos) / seconds;
  m_prevPos = before;
  physics.SetDrag({m_walkingDrag, 0, 0});
  physics.SetMaxHSpeed(m_horSpeedScale * m_maxWalkingSpeed);
  // The physics starts again from where the object really is, since the collider or others may
  // have moved it after the last step.
  physics.SetPosition(before);
  physics.UpdatePhysics(seconds);

  const glm::vec3 step = physics.DeltaDisp();
  m_groundDist = FindGroundDist();
  // Read after StartJump has cleared it, so StayOnGround can hold a character whose floor has just
  // fallen away, but not one that has just jumped.
  const bool wasGrounded = m_isGrounded;
  m_isGrounded = StandsOnGround() && step.y <= 0;
  SetPosition(before + Host().Rotation() * step);
  FollowSlope(step);
  if ((wasGrounded || m_isGrounded) && step.y <= 0 && step.x != 0) StayOnGround(std::abs(step.x));
  // Used up by this walk. Only a new contact sets it again; otherwise a slope already left behind
  // would go on lifting the character.
  m_slopeAngle = 0;
}

// ---- jumps and drops

// Releasing the button ends the acceleration upwards. If it is still held at the landing, the next jump begins.
void PlatformCharacterController::StartJump() {
  if (!GetActionState(Jump)) {
    m_jumpingTimer = -1;
    return;
  }
  if (m_jumpingTimer >= 0 || !(m_isGrounded || CanGhostJump())) return;
  // Uses up the grace time. Otherwise releasing and pressing again within m_ghostJumpDelay would
  // start a second jump in the air.
  _ghostJumpTimer = m_ghostJumpDelay;
  m_jumpingTimer = m_jumpingTime;
  m_platformPhysics.SetVSpeed(m_jumpingSpeed * jumpFactor);
  m_isGrounded = false;
}

void PlatformCharacterController::Boost(float seconds) {
  // With 0.5 seconds and frames of 0.02 the boost lasts about 25 frames. The last one gets the
  // full acceleration even if less time was left.
  if (m_jumpingTimer <= 0) return;
  m_jumpingTimer -= seconds;
  m_platformPhysics.AddAcceleration(Host().Up() * m_jumpingAcc);
}

void PlatformCharacterController::DropDown(float seconds) {
  ::SmartPlatformCollider& collider = *m_smartCollider;
  if (m_isGrounded && m_platformDropTimer <= 0 && GetActionState(PlatformDropDown)) {
    // Has to read the one-way mask before the next line empties it.
    collider.LayerCollision.bits &= ~collider.OneWayCollisionDown.bits;
    collider.OneWayCollisionDown = {};
    m_platformDropTimer = m_platformDropTime;
    // Else a platform that sinks would catch him again.
    m_platformPhysics.SetVSpeed(std::min(m_platformPhysics.VSpeed(), m_instantVelocity.y));
  }
  // Only Walk gets here, so the countdown rests while the character climbs, and one-way floors
  // stay ignored until it has walked the remaining time.
  if (m_platformDropTimer <= 0) return;
  m_platformDropTimer -= seconds;
  if (m_platformDropTimer <= 0) collider.OneWayCollisionDown = m_savedOneWayCollisionDown;
}

// ---- the ground

void PlatformCharacterController::OnSideCollision(const SmartCollision2D& collision, engine::Object&) {
  // Each contact overwrites the angle, so the last one reported before the walk decides, even if
  // it resets the angle to 0.
  m_slopeAngle = collision.impulse.y > 0 && m_smartCollider->IsGrounded()
                     ? ::SmartPlatformCollider::SlopeOf(collision.contacts[0].normal)
                     : 0;
  // A push back ends the speed against it, unless a side barely touches a slope.
  constexpr float kTouch = 0.0001f;
  // A push of 0.3 against a speed of -4 has a negative product and stops it; a push along the
  // movement leaves the speed alone.
  const auto opposes = [](float push, float speed) { return speed * push < 0 && std::abs(push) > kTouch; };
  if (opposes(collision.impulse.x, m_platformPhysics.HSpeed())) m_platformPhysics.SetHSpeed(0);
  if (opposes(collision.impulse.y, m_platformPhysics.VSpeed())) m_platformPhysics.SetVSpeed(0);
}

// Measures from the feet to the nearest ground under the bottom check points, or gives kNoGround.
// During a drop the one-way mask is empty, so the floor being dropped through doesn't count.
float PlatformCharacterController::FindGroundDist() const {
  const ::SmartPlatformCollider& collider = *m_smartCollider;
  const glm::vec2 down = -Host().Up();
  float nearest = kNoGround;
  // The ground is nearly always close, and short rays are much cheaper.
  for (const float reach : {1.f, std::numeric_limits<float>::infinity()}) {
    for (const glm::vec2 point : collider.BottomCheckPoints()) {
      const SmartRaycastHit ground = collider.SmartRaycast(Host().ToWorld({point, 0}), down, reach,
                                                           collider.LayerCollision | collider.OneWayCollisionDown);
      // The skin's width is taken off: a hit at 0.3 with a skin of 0.1 leaves a gap of 0.2. Ground
      // within the skin gives a negative gap.
      if (ground) nearest = std::min(nearest, ground.distance - collider.m_skinBottomWidth);
    }
    if (nearest != kNoGround) break;
  }
  return nearest;
}

bool PlatformCharacterController::PutOnGround(float reach) {
  const float gap = FindGroundDist();
  // kNoGround exceeds any smaller reach, so no ground means no move; the reach must therefore be
  // finite. A negative gap passes and lifts the character out of the ground.
  if (gap > reach) return false;
  SetPosition(Position() - Host().Up() * gap);
  return m_isGrounded = true;
}

// Follows the slope of the last frame. One steeper than m_maxSlope stops a character that walks up.
void PlatformCharacterController::FollowSlope(const glm::vec3& step) {
  if (m_slopeAngle == 0) return;
  if (std::abs(m_slopeAngle) <= std::nearbyint(m_maxSlope)) {
    // On a slope of 30 degrees a step of 0.1 to the right lifts it by about 0.058, and one to the
    // left lowers it by as much.
    SetPosition(Position() + Host().Up() * (step.x * std::tan(glm::radians(m_slopeAngle))));
    if (step.y <= 0) m_isGrounded = true;  // he doesn't jump off it
  } else if ((m_slopeAngle > 0) == (step.x >= 0)) {
    // m_prevPos is where this walk began, so just the sideways step is undone and the height
    // stays.
    SetPosition({m_prevPos.x, Position().y, Position().z});
    m_platformPhysics.SetPosition(Position());
    m_platformPhysics.SetHSpeed(0);
    m_isGrounded = true;
  }
}

// Puts the feet back onto ground that falls away by no more than m_maxSlope.
void PlatformCharacterController::StayOnGround(float way) {
  const float gap = FindGroundDist();
  // At 45 degrees a step of 0.1 allows a gap of up to about 0.1. A wider one counts as an edge,
  // and the character falls.
  if (gap <= 0 || gap > way * std::tan(glm::radians(m_maxSlope))) return;
  m_groundDist = gap + 0.00001f;
  SetPosition(Position() - Host().Up() * m_groundDist);
  m_isGrounded = true;
}

// ---- ladders

void PlatformCharacterController::StartClimbing() {
  if (m_isClimbing || m_deltaLadderJumpTimeThreshold > 0) return;
  m_isClimbing = true;
  // Without this, the speed of a fall or jump would return as soon as the character lets go of the
  // ladder.
  m_platformPhysics.SetVelocity({});
  m_jumpingTimer = -1;
}

void PlatformCharacterController::StopClimbing() {
  if (!m_isClimbing) return;
  m_isClimbing = false;
  m_currentClimbingCollider = nullptr;
  SetPosition(Position() - glm::vec3(0, 0.0001f, 0));
}

void PlatformCharacterController::ResetLadderJumpTimeThreshold() {
  // A running countdown isn't restarted, so repeated calls don't prolong it.
  if (m_deltaLadderJumpTimeThreshold <= 0) m_deltaLadderJumpTimeThreshold = m_ladderJumpTimeThreshold;
}

void PlatformCharacterController::Grab(engine::Collider* ladder) {
  m_currentClimbingCollider = ladder;
  StartClimbing();
}

// The ladder within `reach` below the middle of the check points: those of the feet, or of the head.
engine::Collider* PlatformCharacterController::LadderAt(const std::vector<glm::vec2>& checkPoints, float reach) const {
  const glm::vec2 from = Host().ToWorld({checkPoints[(checkPoints.size() + 1) / 2], 0});
  return engine::Physics::Ray(from, -Host().Up(), reach * std::abs(Host().LocalScale().y), m_climbingLayers).collider;
}

void PlatformCharacterController::DoClimbing(float seconds) {
  if (!m_climbingLayers && !m_isClimbing) return;
  const auto axis = [this](eControllerActions positive, eControllerActions negative, float scale) {
    return (float(GetActionState(positive)) - float(GetActionState(negative))) * scale;
  };
  // Opposite actions cancel out: Right alone at a scale of 0.5 gives 0.5, Right and Left together
  // give 0.
  glm::vec2 stick(axis(Right, Left, m_horSpeedScale), axis(Up, Down, m_verSpeedScale));
  if (m_currentClimbingCollider) {
    // Only a fresh press lets go, not a button held since the grab. Tick then continues with Walk,
    // which can begin the jump or the drop in the same frame.
    if (JustSet(Jump) || JustSet(PlatformDropDown)) {
      StopClimbing();
      _ghostJumpTimer = m_ghostJumpDelay;
      m_isGrounded = true;  // so that it can jump off
      return;
    }
    Climb(stick, seconds);
  }

  const float feet = m_smartCollider->m_skinBottomWidth * 1.1f;
  // A ladder found below but not above reaches the feet and not the head, as when the character
  // stands on its top.
  engine::Collider* below = LadderAt(m_smartCollider->BottomCheckPoints(), feet + 0.00001f);
  engine::Collider* above = LadderAt(m_smartCollider->TopCheckPoints(), 0.00001f);
  const float threshold = m_isGrounded ? 0.5f : m_inAirLadderGrabSensitivity;
  // The player's own stick: nobody else has m_climbingLayers.
  if (!m_isGrounded) stick.y = engine::Input::Player().AxisRaw(InputActions::Move_Vertical);

  if (stick.y < -threshold && !m_currentClimbingCollider) {
    if (!below) return StopClimbing();
    if (!above) m_smartCollider->TeleportTo(Position() - Host().Up() * feet);  // through the top of the ladder
    return Grab(below);
  }
  // Releasing the button counts as a change too, so either one puts off a grab by a frame.
  const bool jumps = GetIfActionHasChanged(Jump);
  if (stick.y > threshold) {
    if (above && !jumps) return Grab(above);
    // Near the top the head has passed the ladder while the feet are still on it. The climb goes
    // on until a ray under the feet touches a floor.
    if (below && std::ranges::count(m_smartCollider->SkinBottomRayContacts(), true) == 0) return;
    if (!jumps) StopClimbing();
    return;
  }
  // A climber who holds down also gets here, so reaching the floor ends the climb. Off the ground
  // and with the stick at rest, he stays on the ladder.
  if (m_isGrounded || !(below || above)) StopClimbing();
}

void PlatformCharacterController::Climb(glm::vec2 stick, float seconds) {
  const engine::Rect ladder = m_currentClimbingCollider->WorldBounds();
  if (ladder.Size().x < m_ladderWidthFactor * m_smartCollider->Size().x) {
    stick.x = 0;
    const glm::vec2 up = Host().Up(), centre = ladder.Centre(), here = Position();
    // The point on the ladder's centre line at the character's own height, so that centring
    // doesn't move him up or down.
    const glm::vec2 middle = centre + up * glm::dot(here - centre, up);
    // Half of the offset goes each frame, 0.4 to 0.2 to 0.1, so he glides to the middle instead of
    // jumping there.
    SetPosition(Position() + glm::vec3((middle - here) / 2.f, 0));
  }
  if (glm::length(stick) > 0.2f)
    SetPosition(Position() + Host().Rotation() * glm::vec3(stick * m_climbingSpeed * seconds, 0));
  // Walk doesn't run during a climb, so the ground has to be checked here for DoClimbing to notice
  // that the feet have reached it.
  m_isGrounded = StandsOnGround();
}
