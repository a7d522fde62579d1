/*
 * Turns the stick and the buttons into action states of the controller once a frame, or clears
 * them while a wound, a blow or the like clamps him. Tick does the steering and leaves its result
 * in _runs, from which Anywhere later sets the animator's parameters and triggers the take-off.
 * _isJumpReady links the two sides: OnGround arms it, and a take-off, a leap off a ladder or a
 * bounce spends it, so that one rise triggers one jump.
 */
#include "player/abilities/RunAndJump.h"

#include "core/UpdateOrder.h"
#include "engine/scene/Time.h"
#include "entities/motion/PlatformCharacterController.h"
#include "input/InputManager.h"
#include "player/AnimatorInyector.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "player/abilities/Crouch.h"
#include "player/abilities/Dash.h"
#include "player/abilities/GrabLadder.h"
#include "player/sword/ChargedAttack.h"
#include "player/sword/ZerizazuAttack.h"

using enum eControllerActions;

DESCRIBE(RunAndJump, FIELDS(timeInputJumpHold) UPDATES(UpdateOrder::Steering))

void RunAndJump::Wake() {
  _zerizazu = Get<Zerizazu>();
  _input = Get<PlatformCharacterInput>();
  _controller = Get<PlatformCharacterController>();
}

// ---- what others ask

bool RunAndJump::IsAttacking() const {
  return _zerizazu->ZerizazuAttack->HoldsLegs() || _zerizazu->Crouch->IsCrouchAttacking() ||
         _zerizazu->Animator->IsName("HardLanding");
}

bool RunAndJump::IsHorizontalClamped() const {
  return _zerizazu->Status.IsHurt || _zerizazu->Status.Dead || _zerizazu->IsJumpingOff() ||
         _zerizazu->ChargedAttack->IsChargingAttack() || IsAttacking();
}

bool RunAndJump::IsFrontBlocked() const { return _zerizazu->HasFlag("FRONT_BLOCKED"); }

void RunAndJump::ResetActions() { _controller->ForgetActions(); }

void RunAndJump::CancelPlatformDropDown() { _controller->SetActionState(PlatformDropDown, false); }

// Clearing the action alone would leave him the speed that he already has, so the vertical speed
// goes too, whether he rises or falls.
void RunAndJump::CancelJump() {
  _controller->SetActionState(Jump, false);
  _controller->PlatformCharacterPhysics().SetVSpeed(0);
}

// ---- in every frame

void RunAndJump::Tick() {
  // In any other input mode the action states and _runs stay as they were.
  if (_input->InputMode != EInputMode::Gamepad) return;
  IsHorizontalClamped() ? StandStill() : Steer();
}

void RunAndJump::StandStill() {
  _runs = false;
  PlatformCharacterPhysics& physics = _controller->PlatformCharacterPhysics();
  // Only a rise is cut: a speed of 4 becomes 0, while a fall at -5 goes on. HoldJump isn't reached
  // from here, so the held time stands still while he is clamped.
  if (physics.VSpeed() >= 1) physics.SetVSpeed(0);
  physics.SetHSpeed(0);
  for (const eControllerActions action : {Jump, Left, Right, Up, Down}) _controller->SetActionState(action, false);
}

void RunAndJump::Steer() {
  const float direction = Direction();
  // Set before the return below, so that Anywhere gets a fresh value even while he climbs a ledge.
  // The actions keep their last states then.
  _runs = direction != 0 && !_zerizazu->Dash->IsDashAnimRunning();
  if (_zerizazu->IsClimbingCliffLede()) return;
  if (_input->AbsHorAxis > _input->AxisMovingThreshold) _input->Face(_input->FHorAxis > 0);

  const bool listens = !_input->Blocked();
  // A forced movement lets him walk although the input is blocked; up, down and an ordinary jump
  // have no such exception.
  const bool walks = (listens || _input->forceHorizontalMovement != 0) && !IsHeldByAnotherMove();
  _controller->SetActionState(Left, walks && direction < 0);
  _controller->SetActionState(Right, walks && direction > 0);
  _controller->SetActionState(Down, listens && _input->FVerAxis < 0);
  _controller->SetActionState(Up, listens && _input->FVerAxis > 0);
  // While another move forbids the decision, the Jump action keeps its state and isn't cleared.
  if (MayDecideJump()) _controller->SetActionState(Jump, WantsJump());
  // Comes last, so WantsJump judges by the hold that the frame before has found.
  HoldJump();
}

float RunAndJump::Direction() const {
  if (_zerizazu->Status.Paralyzed || _input->AbsHorAxis <= _input->AxisMovingThreshold) return 0;
  return _input->FHorAxis > 0 ? 1 : -1;
}

bool RunAndJump::IsHeldByAnotherMove() const {
  const Crouch& crouch = *_zerizazu->Crouch;
  return _zerizazu->IsDashing() || _zerizazu->GrabLadder->IsGrabbingLadder() || crouch.IsCrouched() ||
         crouch.BeginCrouch() || IsFrontBlocked();
}

// ---- jumping

bool RunAndJump::MayDecideJump() const {
  const GrabLadder& ladder = *_zerizazu->GrabLadder;
  if (ladder.IsClimbingLadder() &&
      (!ladder.CanJumpFromLadder() || _input->Player().Axis(InputActions::Move_Vertical) <= -1))
    return false;
  // ComboFinisherJump sets the Jump action itself. Clearing it while he is still on the ground would keep him there.
  if (_controller->IsGrounded() && _zerizazu->Animator->IsName("ComboFinisherUp")) return false;
  return !_zerizazu->IsDashing() && !_zerizazu->Crouch->BeginCrouch() && !ladder.IsBottomLadderRepositioning() &&
         !ladder.StartGoingDown();
}

bool RunAndJump::WantsJump() {
  const engine::InputPlayer& player = _input->Player();
  const bool attacks = player.Held(InputActions::Attack);
  // On a ladder neither blocked input nor isJoystickDown forbids the jump, but a held attack
  // always does. On foot the attack counts only while he is grounded.
  if (_zerizazu->IsClimbingLadder()) {
    if (_input->Jump) _controller->ResetLadderJumpTimeThreshold();
    return _input->Jump && !_isJumpButtonHold && !attacks;
  }
  return _input->Jump && !_isJumpButtonHold && !_input->Blocked() && !(_controller->IsGrounded() && attacks) &&
         !_input->isJoystickDown && !player.WentDown(InputActions::Flask) &&
         !_zerizazu->AnimatorInyector->IsFallingStunt();
}

void RunAndJump::HoldJump() {
  const bool held = _input->Player().Held(InputActions::Jump);
  // With the default of 0.5 and frames of 0.02 s, the button counts as held after about 25 frames.
  // Releasing it clears both the time and the flag in the same frame.
  _jumpHeldFor = held ? _jumpHeldFor + engine::Time::delta : 0;
  _isJumpButtonHold = _jumpHeldFor >= timeInputJumpHold;
}

// ---- how it looks

void RunAndJump::Anywhere(engine::Animator& graph) {
  const bool grounded = _zerizazu->Status.IsGrounded;
  graph.Set("AXIS_THRESHOLD", _runs);
  graph.Set("RUN_STEP", _runs && grounded);
  // RUNNING stays on in a fall, so that he can land running; RUN_STEP needs the ground under him.
  graph.Set("RUNNING", _runs && (grounded || _zerizazu->AnimatorInyector->IsFalling));
  Turn();
  TakeOff(graph);
}

// A stick at rest never turns him, but any push does, even one below the threshold for running.
void RunAndJump::Turn() {
  const EntityOrientation wanted = _zerizazu->AnimatorInyector->GetPlayerInputOrientation();
  if (!_zerizazu->Dash->IsDashAnimRunning() && !_zerizazu->Status.IsHurt && !_zerizazu->IsClimbingLadder() &&
      _input->AbsHorAxis > 0 && wanted != _zerizazu->Status.Orientation)
    _zerizazu->SetOrientation(wanted);
}

// A jump needs an upward speed, so hanging from a ledge, a wall or a ladder doesn't count as one.
void RunAndJump::TakeOff(engine::Animator& graph) {
  const bool rises = _controller->PlatformCharacterPhysics().VSpeed() > 0;
  const bool takesOff = !_zerizazu->Status.IsGrounded && _isJumpReady && rises && !_zerizazu->IsClimbingCliffLede() &&
                        !_zerizazu->StepOnLadder();
  if (!takesOff || graph.IsName("ComboFinisherUp")) return;
  // Spent at once: he still rises in the next frames, and each would trigger the jump again until
  // OnGround arms it.
  _isJumpReady = false;
  const bool forward = _runs || graph.IsName("Dash") || _zerizazu->Dash->StandUpAfterDash();
  forward ? graph.SetTrigger("FORWARD_JUMP") : graph.SetTrigger("JUMP");
  _zerizazu->OnJumpTrigger();
}

// A leap off a ladder is no jump from the ground: it raises no OnJump.
void RunAndJump::JumpFromLadder() {
  // Without this, TakeOff would take the upward speed of the leap for a jump from the ground.
  _isJumpReady = false;
  _zerizazu->Animator->Play("Jump Forward");
}
