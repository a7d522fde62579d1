/*
 * Walks the player to a target x by pressing the controller's left or right action for him while
 * the state machine is in Driven. MoveToPosition stores the target and casts; OnUpdate walks until
 * he is near, then ClampReposition pins him to the exact x and stops the cast. OnCastEnd returns
 * him to Playing, also after an early stop.
 */
#include "player/abilities/DrivePlayer.h"

#include "core/UpdateOrder.h"
#include "core/util/GameplayUtils.h"
#include "entities/StateMachine.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/Zerizazu.h"
#include "player/states/PlayerStates.h"

DESCRIBE(DrivePlayer, UPDATES(UpdateOrder::Moves))

void DrivePlayer::OnStart() {
  Ability::OnStart();
  _zerizazu = dynamic_cast<Zerizazu*>(EntityOwner.Get());
}

void DrivePlayer::MoveToPosition(glm::vec2 position, EntityOrientation finalOrientation) {
  if (Casting()) return;
  _destination = position;
  _finalOrientation = finalOrientation;
  Cast();
}

void DrivePlayer::OnCastStart() {
  Ability::OnCastStart();
  OnStartMotion();
  _zerizazu->StateMachine->SwitchState<Driven>();
}

void DrivePlayer::OnUpdate() {
  constexpr float kNear = 0.1f;
  // Once the sequence runs it must be left alone, or each frame would start it anew.
  if (!Casting() || _arrives.Running()) return;
  const float x = _zerizazu->Position().x;
  const EntityOrientation side = FacingTowards(x, _destination.x);
  // For a target of 5 he still walks at 4.85 and stops at 4.95.
  if (std::abs(_destination.x - x) > kNear) {
    Walk(side, true);
    if (_zerizazu->Status.Orientation != side) _zerizazu->SetOrientation(side);
    return;
  }
  Walk(side, false);
  _zerizazu->PlatformCharacterController->PlatformCharacterPhysics().SetHSpeed(0);
  _zerizazu->SetOrientation(_finalOrientation);
  Start(ClampReposition(), _arrives);
}

void DrivePlayer::Walk(EntityOrientation side, bool on) {
  _zerizazu->Animator->Set("RUN_STEP", on);
  _zerizazu->Animator->Set("RUNNING", on);
  PlatformCharacterController& controller = *_zerizazu->PlatformCharacterController;
  // Both sides are written each time, so turning back after an overshoot also lets go of the
  // opposite direction.
  controller.SetActionState(eControllerActions::Left, on && side == EntityOrientation::Left);
  controller.SetActionState(eControllerActions::Right, on && side == EntityOrientation::Right);
}

// Sets the player's exact x in each frame, until the controller no longer moves him away from it.
engine::Sequence DrivePlayer::ClampReposition() {
  // The exact comparison works because the very same value was assigned one frame earlier.
  do {
    _zerizazu->SetPosition({_destination.x, _zerizazu->Position().y, 0});
    co_await engine::NextFrame();
  } while (_zerizazu->Position().x != _destination.x);
  StopCast();
}

void DrivePlayer::OnCastEnd(float castingTime) {
  Ability::OnCastEnd(castingTime);
  Walk(_finalOrientation, false);  // somebody may have stopped him on the way
  OnStopMotion();
  _zerizazu->StateMachine->SwitchState<Playing>();
}
