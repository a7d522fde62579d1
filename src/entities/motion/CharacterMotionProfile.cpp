/*
 * Hands a set of movement values to a character controller, and separately switches a character's
 * gravity scale when it leaves or touches the ground. Init overwrites the controller's values and
 * then raises a static event, which doesn't tell its listeners which profile or controller it was.
 */
#include "entities/motion/CharacterMotionProfile.h"

DESCRIBE(CharacterMotionProfile, FIELDS(gravityScale, terminalVelocity, walkingAcc, walkingDrag, airborneAcc,
                                        jumpingSpeed, jumpingAcc, jumpingAccTime))
DESCRIBE(GravityScaleManager, FIELDS(gravityScaleEnabled))

Core::SimpleEvent CharacterMotionProfile::OnMotionProfileLoaded;

void CharacterMotionProfile::Init(PlatformCharacterController& controller) {
  controller.PlatformCharacterPhysics().SetGravityScale(gravityScale);
  controller.PlatformCharacterPhysics().SetTerminalVelocity(terminalVelocity);
  controller.SetWalkingAcc(walkingAcc);
  controller.SetWalkingDrag(walkingDrag);
  maxWalkingSpeed = PlatformCharacterPhysics::SolveMaxSpeedWithAccAndDrag(walkingAcc, walkingDrag);
  controller.SetMaxWalkingSpeed(maxWalkingSpeed);
  controller.SetJumpingSpeed(jumpingSpeed);
  controller.SetJumpingAccTime(jumpingAccTime);
  controller.SetJumpingAcc(jumpingAcc);
  controller.SetAirborneAcc(airborneAcc);
  // Raised last, so that listeners find the controller fully set up.
  OnMotionProfileLoaded();
}

void GravityScaleManager::Wake() { _platformCharacterController = Get<PlatformCharacterController>(); }
// Starts with the opposite of what Tick compares with: on the ground this is true while `airborne`
// is false, so the first enabled Tick sets a scale, unless the character has taken off or landed
// in between.
void GravityScaleManager::Begin() { _gravityIsModified = _platformCharacterController->IsGrounded(); }

void GravityScaleManager::Tick() {
  const bool airborne = !_platformCharacterController->IsGrounded();
  if (!gravityScaleEnabled || airborne == _gravityIsModified) return;
  _gravityIsModified = airborne;
  SetGravityScale(airborne ? MAX_GRAVITY_SCALE : MIN_GRAVITY_SCALE);
}

static bool Differ(float one, float other) {
  // The floor matters at zero: for 0 and 0 the relative tolerance is 0, and 0 >= 0 would count as
  // a difference. Near 10 the tolerance is 0.00001.
  const float least = 8 * std::numeric_limits<float>::denorm_min();
  return std::abs(one - other) >= std::max(0.000001f * std::max(std::abs(one), std::abs(other)), least);
}

void GravityScaleManager::SetGravityScale(float gravityScale) {
  PlatformCharacterPhysics& physics = _platformCharacterController->PlatformCharacterPhysics();
  if (Differ(gravityScale, physics.GravityScale())) physics.SetGravityScale(gravityScale);
}

void GravityScaleManager::SetGravity(float gravity) {
  PlatformCharacterPhysics& physics = _platformCharacterController->PlatformCharacterPhysics();
  if (Differ(gravity, physics.Gravity().y)) physics.SetGravity({0, gravity, 0});
}
