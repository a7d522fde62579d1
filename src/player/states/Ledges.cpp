/*
 * Holds the player on a ledge and pulls him up onto it. While he hangs, each update sets his speed
 * to zero and stores in RootMotionDrive the point that ClimbCliffLedeBehaviour reads when it
 * begins. IsClimbingCliffLede spans both states: hanging sets it, and the state that ends the move
 * clears it and switches physics back on.
 */
#include "player/states/Ledges.h"

#include "entities/motion/PhysicsSwitcher.h"
#include "entities/motion/PlatformCharacterController.h"
#include "input/InputManager.h"
#include "player/AnimatorInyector.h"
#include "player/PlatformCharacterInput.h"
#include "player/abilities/GrabCliffLede.h"

DESCRIBE(HangOnCliffLedeBehaviour)
DESCRIBE(ClimbCliffLedeBehaviour)

// ---- hanging

void HangOnCliffLedeBehaviour::Enter() {
  if (!rootMotionDriver) rootMotionDriver = _zerizazu->Host().GetBelow<RootMotionDriver>();
  alreadySetCanClimbCliffLede = false;
  _animator->ResetTrigger("FORWARD_JUMP");
  _animator->ResetTrigger("JUMP");
  _zerizazu->IsClimbingCliffLede = true;
  _zerizazu->canClimbCliffLede = _zerizazu->CanLowerCliff = false;
  _zerizazu->PlatformCharacterInput->CancelJump();
  _zerizazu->AnimatorInyector->ResetStuntByFall();
  _zerizazu->Physics->Enable2DCollision(false);
}

void HangOnCliffLedeBehaviour::Update(float time) {
  constexpr float kCatches = 0.1f, kHolds = 0.2f;
  _zerizazu->cliffLedeClimbingStarted = true;
  const EntityOrientation side = _zerizazu->CliffLedeOrientation;
  if (_zerizazu->Status.Orientation != side) _zerizazu->SetOrientation(side);
  _zerizazu->RootMotionDrive =
      side == EntityOrientation::Left ? rootMotionDriver->ReversePosition() : rootMotionDriver->Position();
  // The exchange lets this happen once per hang, at the first update from 0.2 of the clip on.
  // Later updates leave the flag as other code has set it.
  if (time >= kHolds && !std::exchange(alreadySetCanClimbCliffLede, true)) _zerizazu->canClimbCliffLede = true;

  PlatformCharacterController& controller = *_zerizazu->PlatformCharacterController;
  controller.PlatformCharacterPhysics().SetVSpeed(0);
  controller.SetInstantVelocity({});
  // Once CanLowerCliff is true, physics is no longer forced off here, and the test below asks for
  // no second drop.
  if (!_zerizazu->CanLowerCliff) {
    _zerizazu->Physics->EnablePhysics(false);
    controller.SetIsGrounded(false);  // his feet may have touched a platform; that would allow the moves of the ground
  }
  // Pins him to the target at time 0.05, for example, but no longer at 0.15.
  if (time <= kCatches) _zerizazu->SetPosition(_zerizazu->RootTargetPosition);
  if (_zerizazu->Status.Dead)
    _animator->Play("Hurt In The Air");
  else if (WantsDown(time) && !_zerizazu->CanLowerCliff)
    _zerizazu->AnimatorInyector->ManualHangOffCliff();
}

// The button lets go at any time, the stick only from half of the clip on, so a stick still held
// down from before the catch doesn't drop him at once. At time 0.3 the button works and the stick
// doesn't.
bool HangOnCliffLedeBehaviour::WantsDown(float time) const {
  constexpr float kRests = 0.5f;
  const PlatformCharacterInput& input = *_zerizazu->PlatformCharacterInput;
  return !input.Blocked() &&
         (input.Player().WentDown(InputActions::Grab_Cancel) || (time >= kRests && input.isJoystickDown));
}

void HangOnCliffLedeBehaviour::Exit() {
  PlatformCharacterController& controller = *_zerizazu->PlatformCharacterController;
  // Collision and speeds are reset whichever way the hang ends; the early return below skips only
  // physics and the flag.
  _zerizazu->Physics->Enable2DCollision(true);
  controller.SetInstantVelocity({});
  controller.PlatformCharacterPhysics().SetAcceleration({});
  controller.PlatformCharacterPhysics().SetVSpeed(0);
  _animator->ResetTrigger("AIR_ATTACK");
  if (_animator->IsName("Player_Climb_Edge")) return;  // ClimbCliffLedeBehaviour does the rest when the climb ends
  _zerizazu->Physics->EnablePhysics(true);
  _zerizazu->IsClimbingCliffLede = false;
}

// ---- pulling up

void ClimbCliffLedeBehaviour::Enter() {
  constexpr float kIntoGround = 0.03125f;
  _animator->ResetTrigger("CLIMB_CLIFF_LEDGE");
  _zerizazu->IsGrabbingCliffLede = false;
  _zerizazu->Physics->EnableColliders(false);
  const glm::vec3 place = _zerizazu->RootMotionDrive;
  const float ground = _zerizazu->GrabCliffLede->CliffColliderBoundaries().high.y;
  // The height comes from the ledge's collider, not from the hang: with its top at y = 5 he is set
  // at 4.96875, slightly inside the ground, while his colliders are off.
  _zerizazu->SetPosition({place.x, ground - kIntoGround, place.z});
  _zerizazu->Status.Unattacable = true;
}

// Hanging sets this flag on every update, so it is cleared once the climb itself is running.
void ClimbCliffLedeBehaviour::Update(float) { _zerizazu->cliffLedeClimbingStarted = false; }

void ClimbCliffLedeBehaviour::Exit() {
  _zerizazu->Status.Unattacable = false;
  _zerizazu->IsClimbingCliffLede = false;
  _zerizazu->Physics->EnablePhysics(true);
  _zerizazu->Physics->EnableColliders(true);
}
