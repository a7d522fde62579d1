/*
 * Hands a character's authored motion settings to its controller in one go, and switches the
 * gravity scale when the character leaves or reaches the ground. Both write the same GravityScale,
 * so the scale from a profile lasts only until the next switch.
 */
#include "entities/platform/CharacterMotionProfile.h"

DESCRIBE(CharacterMotionProfile, FIELDS(gravityScale, terminalVelocity, walkingAcc, walkingDrag, airborneAcc,
                                        jumpingSpeed, jumpingAcc, jumpingAccTime))
DESCRIBE(GravityScaleManager, FIELDS(gravityScaleEnabled))

Core::SimpleEvent CharacterMotionProfile::OnMotionProfileLoaded;

void CharacterMotionProfile::Init(PlatformCharacterController& controller) {
  controller.PlatformCharacterPhysics.GravityScale = std::max(gravityScale, 0.f);
  controller.PlatformCharacterPhysics.TerminalVelocity = terminalVelocity;
  controller.WalkingAcc = walkingAcc;
  controller.WalkingDrag = walkingDrag;
  // The top speed isn't authored but worked out from acceleration and drag, so a change of either
  // changes it too.
  maxWalkingSpeed = PlatformCharacterPhysics::SolveMaxSpeedWithAccAndDrag(walkingAcc, walkingDrag);
  controller.MaxWalkingSpeed = maxWalkingSpeed;
  controller.JumpingSpeed = jumpingSpeed;
  controller.JumpingAccTime = jumpingAccTime;
  controller.JumpingAcc = jumpingAcc;
  controller.AirborneAcc = airborneAcc;
  OnMotionProfileLoaded();
}

void GravityScaleManager::Wake() { _platformCharacterController = Get<PlatformCharacterController>(); }
// Starts with the opposite of what Tick compares it to, so the first Tick sets a scale: on the
// ground this is true while airborne is false.
void GravityScaleManager::Begin() { _gravityIsModified = _platformCharacterController->IsGrounded; }

void GravityScaleManager::Tick() {
  const bool airborne = !_platformCharacterController->IsGrounded;
  if (!gravityScaleEnabled || airborne == _gravityIsModified) return;
  _gravityIsModified = airborne;
  SetGravityScale(airborne ? MAX_GRAVITY_SCALE : MIN_GRAVITY_SCALE);
}

void GravityScaleManager::SetGravityScale(float gravityScale) {
  _platformCharacterController->PlatformCharacterPhysics.GravityScale = gravityScale;
}

void GravityScaleManager::SetGravity(float gravity) {
  _platformCharacterController->PlatformCharacterPhysics.Gravity = {0, gravity, 0};
}
