#include "player/PlatformCharacterInput.h"

#include "core/LogicManager.h"
#include "core/UpdateOrder.h"
#include "engine/scene/Time.h"
#include "entities/motion/PlatformCharacterController.h"
#include "input/InputManager.h"
#include "player/AnimatorInyector.h"
#include "player/FloorDistanceChecker.h"
#include "player/Zerizazu.h"
#include "player/abilities/GrabLadder.h"

using enum eControllerActions;

DESCRIBE(PlatformCharacterInput, FIELDS(AxisMovingThreshold, InputMode, timeToJumpOff, timeInputAttackHold,
                                        timeInputJumpHold, UseAxisAsSpeedFactor) UPDATES(UpdateOrder::Input))

void PlatformCharacterInput::Wake() { _zerizazu = Get<Zerizazu>(); }
void PlatformCharacterInput::Begin() { m_platformCtrl = Get<PlatformCharacterController>(); }

// ---- what others ask

bool PlatformCharacterInput::Blocked() const { return Core::Input->InputBlocked(); }
bool PlatformCharacterInput::IsJoystickDown() const {
  return !Blocked() && Player().Axis(InputActions::Move_Vertical) <= -VerticalJoystickOffset;
}
bool PlatformCharacterInput::IsJoystickUp() const {
  return !Blocked() && Player().Axis(InputActions::Move_Vertical) >= VerticalJoystickOffset;
}
bool PlatformCharacterInput::IsHorizontalClamped() const {
  return _zerizazu->Status.IsHurt || _zerizazu->Status.Dead || _zerizazu->IsJumpingOff || _zerizazu->IsChargingAttack ||
         IsAttacking;
}
bool PlatformCharacterInput::IsFrontBlocked() const { return _zerizazu->HasFlag("FRONT_BLOCKED"); }

void PlatformCharacterInput::ResetInputs() {
  aKey = bKey = xKey = false;
  horizontalAxis = verticalAxis = 0;
}

void PlatformCharacterInput::ResetActions() {
  if (!m_platformCtrl) return;
  for (const eControllerActions action : {eControllerActions::Jump, Up, Down, Left, Right})
    m_platformCtrl->SetActionState(action, false);
}

void PlatformCharacterInput::ResetHorizontalBlockers() {
  _zerizazu->IsGrabbingLadder = _zerizazu->IsCrouched = _zerizazu->BeginCrouch = _zerizazu->IsCrouchAttacking = false;
}

void PlatformCharacterInput::CancelPlatformDropDown() { m_platformCtrl->SetActionState(PlatformDropDown, false); }

void PlatformCharacterInput::CancelJump() {
  m_platformCtrl->SetActionState(eControllerActions::Jump, false);
  m_platformCtrl->PlatformCharacterPhysics().SetVSpeed(0);
}

engine::Sequence PlatformCharacterInput::Move(float x, float time) {
  simulatingMove = true;
  horizontalAxis = x;
  co_await engine::Seconds(time);
  simulatingMove = false;
}

// ---- in every frame

void PlatformCharacterInput::Tick() {
  ReadRaw();
  if (InputMode != EInputMode::Gamepad) return;
  Publish();
  HoldAttack();
  if (Jump) _zerizazu->IsStickedOnWall = false;
  if (isAirAttacking) return;
  if (IsHorizontalClamped()) return StandStill();
  Steer();
}

void PlatformCharacterInput::ReadRaw() {
  const engine::InputPlayer& player = Player();
  if (Blocked()) {
    jumpBlocked = true;
    if (!simulatingMove) ResetInputs();
  } else {
    if (player.Held(InputActions::Jump)) jumpBlocked = false;
    if (!simulatingMove) {
      horizontalAxis = player.AxisRaw(InputActions::Move_Horizontal);
      verticalAxis = player.AxisRaw(InputActions::Move_Vertical);
      RVerticalAxis = player.AxisRaw(InputActions::Move_RVertical);
    }
    bKey = player.WentDown(InputActions::Attack);
    xKey = player.WentDown(InputActions::Dash);
    IsDashButtonHold = player.Held(InputActions::Dash);
    if (!jumpBlocked) aKey = player.Held(InputActions::Jump);
  }
  if (forceHorizontalMovement != 0) horizontalAxis = forceHorizontalMovement;  // also while an input blocker is set
  constexpr float kSnap = 0.65f;
  verticalAxis = verticalAxis > kSnap ? 1 : verticalAxis < -kSnap ? -1 : 0;
}

void PlatformCharacterInput::Publish() {
  Dash = xKey;
  Attack = bKey;
  Jump = aKey;
  FHorAxis = horizontalAxis;
  FVerAxis = verticalAxis;
  AbsHorAxis = std::abs(horizontalAxis);
  isJoystickDown = IsJoystickDown();
  isJoystickUp = IsJoystickUp();
  const bool dashes = _zerizazu->AnimatorInyector && _zerizazu->AnimatorInyector->IsDashAnimRunning;
  AbsHAxis = DigitalAxis() != 0 && !dashes ? 1 : 0;
}

float PlatformCharacterInput::DigitalAxis() const {
  if (_zerizazu->Status.Paralyzed || AbsHorAxis <= AxisMovingThreshold) return 0;
  return FHorAxis > 0 ? 1 : -1;
}

// Stops the player during an attack, a charge or a drop through a floor.
void PlatformCharacterInput::StandStill() {
  ReachAxisThreshold = false;
  PlatformCharacterPhysics& physics = m_platformCtrl->PlatformCharacterPhysics();
  if (physics.VSpeed() >= 1) physics.SetVSpeed(0);
  physics.SetHSpeed(0);
  for (const eControllerActions action : {eControllerActions::Jump, Left, Right})
    m_platformCtrl->SetActionState(action, false);
}

void PlatformCharacterInput::Steer() {
  ReachAxisThreshold = AbsHAxis > AxisMovingThreshold;
  const float h = _zerizazu->IsDashing ? 0 : DigitalAxis();
  if (_zerizazu->Status.IsHurt || _zerizazu->Status.IsIdle) IsJumpOff = false;
  if (_zerizazu->IsClimbingCliffLede) {
    unHang = _zerizazu->CanLowerCliff;
    return;
  }
  if (AbsHorAxis > AxisMovingThreshold) faceRight = FHorAxis > 0;

  if (AbsHAxis > 0) m_platformCtrl->SetHorizontalSpeedScale(UseAxisAsSpeedFactor ? AbsHAxis : 1);
  if (FVerAxis != 0) m_platformCtrl->SetVerticalSpeedScale(UseAxisAsSpeedFactor ? std::abs(FVerAxis) : 1);

  const bool held = _zerizazu->IsGrabbingLadder || _zerizazu->IsCrouched || _zerizazu->BeginCrouch ||
                    _zerizazu->IsCrouchAttacking || IsFrontBlocked();
  const bool listens = !Blocked() || forceHorizontalMovement != 0;
  m_platformCtrl->SetActionState(Left, !held && listens && h < 0);
  m_platformCtrl->SetActionState(Right, !held && listens && h > 0);
  m_platformCtrl->SetActionState(Down, !Blocked() && FVerAxis < 0);
  m_platformCtrl->SetActionState(Up, !Blocked() && FVerAxis > 0);
  SetJumpOff();
  if (MayDecideJump()) m_platformCtrl->SetActionState(eControllerActions::Jump, WantsJump());
  HoldJump();
}

// ---- dropping through a floor: down and jump

bool PlatformCharacterInput::MayJumpOff() const {
  const FloorDistanceChecker* floor = _zerizazu->FloorChecker;
  return !IsJumpOff && m_platformCtrl->IsGrounded() && _zerizazu->isJumpOffReady && !pressedJumpButton &&
         !(floor && floor->IsOnFloorPlatform) && !_zerizazu->StepOnLadder && isJoystickDown &&
         !Core::Logic->IsHuskPontiffScene();
}

void PlatformCharacterInput::SetJumpOff() {
  if (!Jump) {
    pressedJumpButton = false;
    return;
  }
  IsJumpOff = MayJumpOff();  // for one frame
  if (!IsJumpOff) return;
  pressedJumpButton = true;
  onJumpOff(Position());
  Start(JumpOff());
}

engine::Sequence PlatformCharacterInput::JumpOff() {
  CancelPlatformDropDown();
  deltaTimeToJumpOff = 0;
  while (deltaTimeToJumpOff <= timeToJumpOff) {
    co_await engine::EndOfFrame();
    deltaTimeToJumpOff += engine::Time::delta;
  }
  m_platformCtrl->SetActionState(PlatformDropDown, true);
  IsJumpOff = false;
}

// ---- jumping

bool PlatformCharacterInput::MayDecideJump() const {
  if (_zerizazu->IsClimbingLadder &&
      (!_zerizazu->CanJumpFromLadder || Player().Axis(InputActions::Move_Vertical) <= -1))
    return false;
  // ComboFinisherJump sets the Jump action itself. Clearing it while he is still on the ground would keep him there.
  if (m_platformCtrl->IsGrounded() && _zerizazu->Animator->IsName("ComboFinisherUp")) return false;
  const GrabLadder* ladder = _zerizazu->GrabLadder;
  return !(m_platformCtrl->IsGrounded() && IsAttacking) && !_zerizazu->IsDashing && !_zerizazu->BeginCrouch &&
         !(ladder && (ladder->IsBottomLadderRepositioning || ladder->StartGoingDown));
}

bool PlatformCharacterInput::WantsJump() {
  const engine::InputPlayer& player = Player();
  const bool attacks = player.Held(InputActions::Attack);
  if (_zerizazu->IsClimbingLadder) {
    if (aKey) m_platformCtrl->ResetLadderJumpTimeThreshold();
    return aKey && !BlockJump && !attacks;
  }
  return aKey && !BlockJump && !Blocked() && !(m_platformCtrl->IsGrounded() && attacks) && !IsJoystickDown() &&
         !player.WentDown(InputActions::Flask) && !_zerizazu->IsFallingStunt;
}

// ---- buttons that are held

void PlatformCharacterInput::HoldAttack() {
  const bool held = Player().Held(InputActions::Attack);
  if (held && (Core::Input->HasBlocker("DIALOG") || Core::Input->HasBlocker(PlayerInputBlocker))) return;
  if (!held || _zerizazu->Status.Dead || !m_platformCtrl->IsGrounded()) {
    deltaTimeButtonHeld = 0;
    IsAttackButtonHold = false;
    return;
  }
  deltaTimeButtonHeld += engine::Time::delta;
  if (deltaTimeButtonHeld < timeInputAttackHold || IsAttackButtonHold) return;
  deltaTimeButtonHeld = 0;
  IsAttackButtonHold = true;
}

// Sets BlockJump once the button has been held for timeInputJumpHold: he doesn't jump again until it is released.
void PlatformCharacterInput::HoldJump() {
  if (!Player().Held(InputActions::Jump)) {
    deltaTimeJumpButtonHeld = 0;
    IsJumpButtonHold = BlockJump = false;
    return;
  }
  deltaTimeJumpButtonHeld += engine::Time::delta;
  if (deltaTimeJumpButtonHeld < timeInputJumpHold || IsJumpButtonHold) return;
  deltaTimeJumpButtonHeld = 0;
  IsJumpButtonHold = BlockJump = true;
}
