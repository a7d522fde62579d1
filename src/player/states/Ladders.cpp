/*
 * Takes the player onto a ladder, along it and off at either end. The grab states stop the climb
 * while their clip plays and then hand over to the climbing states, which choose clip and speed
 * from the stick. Ladder flags and RootMotionDrive on the player carry the progress from one state
 * to the next. What a state switches off, such as physics, enemy attacks or the climbing speed, it
 * has to switch on again before or at its Exit.
 */
#include "player/states/Ladders.h"

#include <glm/geometric.hpp>

#include "camera/CamerasManager.h"
#include "core/LogicManager.h"
#include "entities/motion/PhysicsSwitcher.h"
#include "entities/motion/RootMotionDriver.h"
#include "player/AnimatorInyector.h"
#include "player/PlatformCharacterInput.h"
#include "player/ZerizazuDamageArea.h"
#include "player/abilities/GrabLadder.h"

DESCRIBE(GrabLadderBehaviour)
DESCRIBE(GrabLadderDownBehaviour)
DESCRIBE(ClimbingBehaviour, FIELDS(verticalAxisThreshold))
DESCRIBE(LadderGoingUpBehaviour)
DESCRIBE(LadderGoingDownBehaviour)
DESCRIBE(LadderSlidingBehaviour)
DESCRIBE(ReleaseBottomLadderBehaviour)
DESCRIBE(ReleaseTopLadderBehaviour)

static void SetClimbingSpeed(const Zerizazu& player, float speed) {
  // Does nothing for a player without the ability, so the callers needn't test for it.
  if (player.GrabLadder) player.GrabLadder->SetClimbingSpeed(speed);
}

// ---- onto it

void GrabLadderBehaviour::Enter() {
  _zerizazu->IsGrabbingLadder = true;
  SetClimbingSpeed(*_zerizazu, 0);
}

void GrabLadderBehaviour::Update(float time) {
  constexpr float kHolds = 0.95f;
  // In the air he starts to climb at once; on the ground the clip first plays up to kHolds.
  if (!_zerizazu->Status.IsGrounded || time >= kHolds) _animator->Play("ladder_going_up");
}

// If he has let go already, IsClimbingLadder must stay false, or the graph would go from "Idle" back to this state.
void GrabLadderBehaviour::Exit() {
  _zerizazu->IsClimbingLadder = _zerizazu->PlatformCharacterController->IsClimbing();
  SetClimbingSpeed(*_zerizazu, GrabLadder::MAX_CLIMB_SPEED);
}

void GrabLadderDownBehaviour::Enter() {
  _blocker.Hold();
  _zerizazu->IsJumpingOff = _zerizazu->IsCrouched = false;
  _zerizazu->IsGrabbingLadder = true;
  SetClimbingSpeed(*_zerizazu, 0);
  // Enemy attacks stay off until Update moves him below the edge, or until Exit if that comes
  // sooner.
  _zerizazu->DamageArea->EnableEnemyAttack(false);
}

// The clip draws the body below the edge. Near its end, the player's position is moved there.
void GrabLadderDownBehaviour::Update(float time) {
  constexpr float kBelow = 0.9f;
  // StartingGoingDownLadders also marks the move as done, so it happens once even if the state
  // gets more updates.
  if (time <= kBelow || _zerizazu->StartingGoingDownLadders) return;
  _zerizazu->IsClimbingLadder = _zerizazu->StartingGoingDownLadders = true;
  _zerizazu->DamageArea->EnableEnemyAttack(true);
  SetClimbingSpeed(*_zerizazu, GrabLadder::MAX_CLIMB_SPEED);
  if (const auto* driver = _zerizazu->Host().GetBelow<RootMotionDriver>()) {
    // Takes x and y from the driver and sets z to 0.
    _zerizazu->RootMotionDrive = {glm::vec2(driver->Position()), 0};
    _zerizazu->SetPosition(_zerizazu->RootMotionDrive);
  }
  _blocker.Release();
  _animator->Play("ladder_going_down");
}

// Resets what Enter set, also if a hit ends the state early.
void GrabLadderDownBehaviour::Exit() {
  _zerizazu->StartingGoingDownLadders = false;
  _zerizazu->DamageArea->EnableEnemyAttack(true);
  _blocker.Release();
}

// ---- up and down

void ClimbingBehaviour::Enter() {
  SetClimbingSpeed(*_zerizazu, GrabLadder::MAX_CLIMB_SPEED);
  _zerizazu->AnimatorInyector->ForwardJump = false;
  _zerizazu->CanJumpFromLadder = true;
  // Gives Moved a starting point, so that a position left from an earlier climb doesn't count as
  // movement.
  _lastPosition = _zerizazu->Position();
}

void ClimbingBehaviour::Update(float) {
  // Has to be read before Climb, whose test Moved compares it with _lastPosition.
  _currentPosition = _zerizazu->Position();
  if (!_zerizazu->IsClimbingLadder) {
    _zerizazu->JumpFromLadder = true;
    _animator->Play("Jump Forward");
  }
  Climb(_zerizazu->PlatformCharacterInput->FVerAxis);
}

// Climb sets the speed to 0 to freeze the clip while he hangs still. Without this, the next
// state's clip could stay frozen too.
void ClimbingBehaviour::Exit() { _animator->speed = 1; }

bool ClimbingBehaviour::Moved() const {
  constexpr float kLeast = 0.00001f;
  return glm::distance(_currentPosition, _lastPosition) >= kLeast;
}

void LadderGoingUpBehaviour::Climb(float stick) {
  if (_zerizazu->ReachTopLadder) {
    // Reads RootMotionDrive before Exit clears it.
    _zerizazu->SetPosition(_zerizazu->RootMotionDrive);
    _animator->Play("release_ladder_to_floor_up");
  } else {
    // Moved keeps him from switching to the downward clip while he is held in place, for example
    // when the stick is pulled but his position doesn't change.
    const bool down = stick < 0 && Moved();
    // With a threshold of 0.2, a stick of 0.3 plays the clip and 0.1 freezes it.
    _animator->speed = down || stick > verticalAxisThreshold ? 1 : 0;
    if (down) _animator->Play("ladder_going_down");
  }
  // Stored at each update, so Moved compares two updates in a row.
  _lastPosition = _currentPosition;
}

void LadderGoingUpBehaviour::Exit() {
  ClimbingBehaviour::Exit();
  _zerizazu->ReachTopLadder = false;
  _zerizazu->RootMotionDrive = {};
}

void LadderGoingDownBehaviour::Enter() {
  ClimbingBehaviour::Enter();
  _zerizazu->StartingGoingDownLadders = _zerizazu->IsCrouched = false;
}

void LadderGoingDownBehaviour::Climb(float stick) {
  // In this state _lastPosition changes only on Enter and when he turns back up, so Moved measures
  // from where the descent began.
  if (stick > 0 && Moved()) {
    _lastPosition = _currentPosition;
    _animator->speed = 1;
    _animator->Play("ladder_going_up");
  } else {
    // The threshold itself counts here: with 0.2, a stick of -0.2 plays the clip and -0.1 freezes
    // it.
    _animator->speed = stick <= -verticalAxisThreshold ? 1 : 0;
  }
  // A slide sets three times this speed, which must not be overwritten.
  if (!_zerizazu->IsLadderSliding) SetClimbingSpeed(*_zerizazu, GrabLadder::MAX_CLIMB_SPEED);
}

// ---- sliding down

void LadderSlidingBehaviour::Update(float) {
  if (_zerizazu->IsLadderSliding) SetClimbingSpeed(*_zerizazu, 3 * GrabLadder::MAX_CLIMB_SPEED);
  Sound("SlidingLadder");
  if (!_zerizazu->ReachBottonLadder) return;
  _ladders.Begin(*_zerizazu);
  TriggerLadderLandingFxs();
  _animator->Play("Idle");
}

// A ladder ends a little above the ground, so the player is put down on it first.
void LadderSlidingBehaviour::TriggerLadderLandingFxs() {
  constexpr float kNear = 0.5f;
  const float toGround = _zerizazu->PlatformCharacterController->FindGroundDist();
  // At 0.3 above the ground he is lowered by 0.3 and the camera shakes; at 0.5 or more there is
  // neither shake nor landing sound.
  if (toGround >= kNear) return;
  _zerizazu->SetPosition(_zerizazu->Position() - glm::vec3(0, toGround, 0));
  Core::Logic->CameraShakeManager->Shake("LadderLanding");
  Sound("SlidingLadderLanding");
}

void LadderSlidingBehaviour::Exit() {
  // Stopped here and not at the bottom, so that the sound also ends if he leaves the slide
  // half-way.
  Sound("StopSlidingLadder");
  _ladders.End(*_zerizazu);
}

// ---- off it

void ReleaseBottomLadderBehaviour::Enter() {
  _animator->speed = 1;
  // Physics stays off for the whole clip and returns in Exit.
  _zerizazu->Physics->EnablePhysics(false);
}

void ReleaseBottomLadderBehaviour::Exit() {
  _zerizazu->IsGrabbingLadder = false;
  _zerizazu->Physics->EnablePhysics(true);
}

void ReleaseTopLadderBehaviour::Enter() {
  _zerizazu->Physics->EnablePhysics(false);
  _animator->speed = 1;
  _zerizazu->DamageArea->EnableEnemyAttack(false);
}

void ReleaseTopLadderBehaviour::Exit() {
  _zerizazu->Physics->EnablePhysics(true);
  const float toGround = _zerizazu->PlatformCharacterController->FindGroundDist();
  // kNoGround isn't a distance, so he must not be moved by it. A real one, such as 0.2, takes him
  // from a height of 5 to 4.8.
  if (toGround != PlatformCharacterController::kNoGround)
    _zerizazu->SetPosition(_zerizazu->Position() - glm::vec3(0, toGround, 0));
  _zerizazu->IsGrabbingLadder = false;
  // Enemies can hit him again only after he has been put on the ground.
  _zerizazu->DamageArea->EnableEnemyAttack(true);
}
