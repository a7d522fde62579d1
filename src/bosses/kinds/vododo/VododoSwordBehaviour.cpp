/*
 * Moves the floating sword every frame through a small state machine: it follows his hand, follows
 * while spinning, or drifts to a fixed point. A state first settles the target, then ApplyPosition
 * and ApplyRotation go a share of the way there, which makes the sword lag softly behind. The
 * drift borrows the same share, lowers it for its duration, and then passes on to spinning.
 */
#include "bosses/kinds/vododo/VododoSwordBehaviour.h"

#include "core/util/GameplayUtils.h"
#include "effects/GhostTrailGenerator.h"
#include "engine/math/Motion.h"
#include "entities/motion/RootMotionDriver.h"

DESCRIBE(VododoSwordBehaviour, FIELDS(invertedYOffset, smoothTranslationFactor, smoothRotationFactor)
                                   CALLS(SetSpinning, SetVisible, SetGhostTrail, SetReversed, GoToPoint,
                                         ReturnToSpinFollow, SetSpeedFactor, SetNormalSpeed))

void VododoSwordBehaviour::OnAwake() { ghostTrail = Host().GetBelow<GhostTrailGenerator>(); }

void VododoSwordBehaviour::SetGhostTrail(bool active) { ghostTrail->EnableGhostTrail = active; }

void VododoSwordBehaviour::SetSpinning(bool spin) {
  spin ? _fsm.ChangeState(stSpinning) : _fsm.ChangeState(stIdle);
  DelaySparks();
  Animator->Set("SPIN", spin);
}

void VododoSwordBehaviour::GoToPoint(glm::vec2 point) {
  _targetPosition = point;
  _fsm.ChangeState(stSpinToPoint);
}

bool VododoSwordBehaviour::IsCloseToPoint() const {
  constexpr float kClose = 0.2f;
  // Going a share of the way never quite arrives, so near enough has to count. Depth is ignored.
  return glm::distance(glm::vec2(Position()), _targetPosition) < kClose;
}

// ---- following

void VododoSwordBehaviour::SetTargetPosition() {
  if (rootMotion) _targetPosition = MirroredPoint(rootMotion->Host(), ownerEntity->Status.Orientation);
}

void VododoSwordBehaviour::SetTargetRotation() {
  if (!rootMotion) return;
  // A local turn of 30 gives 30 facing right and -120 facing left. Upside down, these become 120
  // and -210.
  const float facingRight = rootMotion->Host().LocalTurn() + (_inverted ? 90 : 0);
  _targetAngle = ownerEntity->Status.Orientation == EntityOrientation::Right ? facingRight : -90 - facingRight;
}

void VododoSwordBehaviour::ApplyPosition() {
  const glm::vec2 followed = _targetPosition + _floatingOffset + glm::vec2(0, _inverted ? invertedYOffset : 0);
  SetPosition(engine::Lerp(Position(), glm::vec3(followed, 0), smoothTranslationFactor));
}

void VododoSwordBehaviour::ApplyRotation() {
  const float turn = Host().Turn();
  // Aims along the shorter arc: from 350 to 10 it heads for 370, 20 degrees on, and not 340 back.
  Host().SetTurn(engine::Lerp(turn, turn + engine::DeltaAngle(turn, _targetAngle), smoothRotationFactor));
}

// ---- its states

void VododoSwordSt_Idle::Execute(VododoSwordBehaviour& sword) {
  if (!sword.doFollow) return;
  sword.UpdateFloatingOffset();
  sword.SetTargetPosition();
  sword.SetTargetRotation();
  sword.ApplyPosition();
  sword.ApplyRotation();
}

// This state never sets the turn, so the slant left from idling is cleared before the clip spins
// the sword.
void VododoSwordSt_Spinning::Enter(VododoSwordBehaviour& sword) { sword.ResetRotation(); }

void VododoSwordSt_Spinning::Execute(VododoSwordBehaviour& sword) {
  if (sword.doFollow) {
    sword.UpdateFloatingOffset();
    sword.SetTargetPosition();
    sword.ApplyPosition();
  }
  sword.CheckCollision();
}

void VododoSwordSt_SpinToPoint::Enter(VododoSwordBehaviour& sword) {
  // At this share a way of 5 takes about 63 frames to shrink below 0.2, offsets aside.
  constexpr float kDrifting = 0.05f;
  sword.ResetRotation();
  sword.SetSpeedFactor(kDrifting);
}

void VododoSwordSt_SpinToPoint::Execute(VododoSwordBehaviour& sword) {
  // The target is not refreshed here, or the sword would make for his hand instead of the given
  // point.
  sword.ApplyPosition();
  sword.CheckCollision();
  if (sword.IsCloseToPoint()) sword.ReturnToSpinFollow();
}

// Also runs when SetSpinning breaks off the drift. SetSpeedFactor remembers just one earlier
// share, so each call needs this one before the next.
void VododoSwordSt_SpinToPoint::Exit(VododoSwordBehaviour& sword) { sword.SetNormalSpeed(); }
