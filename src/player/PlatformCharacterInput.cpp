#include "player/PlatformCharacterInput.h"

#include "core/LogicManager.h"
#include "core/UpdateOrder.h"
#include "engine/scene/Time.h"
#include "entities/motion/PlatformCharacterController.h"
#include "input/InputManager.h"
#include "player/AnimatorInyector.h"
#include "player/Zerizazu.h"
#include "player/abilities/Crouch.h"
#include "player/abilities/Dash.h"
#include "player/abilities/GrabLadder.h"
#include "player/sword/ChargedAttack.h"

using enum eControllerActions;

DESCRIBE(PlatformCharacterInput, FIELDS(AxisMovingThreshold, InputMode, timeInputAttackHold, timeInputJumpHold,
                                        UseAxisAsSpeedFactor) UPDATES(UpdateOrder::Input))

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
  return _zerizazu->Status.IsHurt || _zerizazu->Status.Dead || _zerizazu->IsJumpingOff() ||
         _zerizazu->ChargedAttack->IsChargingAttack() || IsAttacking;
}
bool PlatformCharacterInput::IsFrontBlocked() const { return _zerizazu->HasFlag("FRONT_BLOCKED"); }

void PlatformCharacterInput::ResetInputs() {
  Jump = Attack = Dash = false;
  FHorAxis = FVerAxis = 0;
}

void PlatformCharacterInput::ResetActions() {
  if (!m_platformCtrl) return;
  for (const eControllerActions action : {eControllerActions::Jump, Up, Down, Left, Right})
    m_platformCtrl->SetActionState(action, false);
}

void PlatformCharacterInput::CancelPlatformDropDown() { m_platformCtrl->SetActionState(PlatformDropDown, false); }

void PlatformCharacterInput::CancelJump() {
  m_platformCtrl->SetActionState(eControllerActions::Jump, false);
  m_platformCtrl->PlatformCharacterPhysics().SetVSpeed(0);
}

engine::Sequence PlatformCharacterInput::Move(float x, float time) {
  simulatingMove = true;
  FHorAxis = x;
  co_await engine::Seconds(time);
  simulatingMove = false;
}

// ---- in every frame

void PlatformCharacterInput::Tick() {
  ReadRaw();
  if (InputMode != EInputMode::Gamepad) return;
  Publish();
  HoldAttack();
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
      FHorAxis = player.AxisRaw(InputActions::Move_Horizontal);
      FVerAxis = player.AxisRaw(InputActions::Move_Vertical);
    }
    Attack = player.WentDown(InputActions::Attack);
    Dash = player.WentDown(InputActions::Dash);
    IsDashButtonHold = player.Held(InputActions::Dash);
    if (!jumpBlocked) Jump = player.Held(InputActions::Jump);
  }
  if (forceHorizontalMovement != 0) FHorAxis = forceHorizontalMovement;  // also while an input blocker is set
  constexpr float kSnap = 0.65f;
  FVerAxis = FVerAxis > kSnap ? 1 : FVerAxis < -kSnap ? -1 : 0;
}

void PlatformCharacterInput::Publish() {
  AbsHorAxis = std::abs(FHorAxis);
  isJoystickDown = IsJoystickDown();
  isJoystickUp = IsJoystickUp();
  AbsHAxis = DigitalAxis() != 0 && !_zerizazu->Dash->IsDashAnimRunning() ? 1 : 0;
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
  const float h = _zerizazu->IsDashing() ? 0 : DigitalAxis();
  if (_zerizazu->IsClimbingCliffLede()) return;
  if (AbsHorAxis > AxisMovingThreshold) faceRight = FHorAxis > 0;

  if (AbsHAxis > 0) m_platformCtrl->SetHorizontalSpeedScale(UseAxisAsSpeedFactor ? AbsHAxis : 1);
  if (FVerAxis != 0) m_platformCtrl->SetVerticalSpeedScale(UseAxisAsSpeedFactor ? std::abs(FVerAxis) : 1);

  const Crouch& crouch = *_zerizazu->Crouch;
  const bool held = _zerizazu->GrabLadder->IsGrabbingLadder() || crouch.IsCrouched() || crouch.BeginCrouch() ||
                    crouch.IsCrouchAttacking() || IsFrontBlocked();
  const bool listens = !Blocked() || forceHorizontalMovement != 0;
  m_platformCtrl->SetActionState(Left, !held && listens && h < 0);
  m_platformCtrl->SetActionState(Right, !held && listens && h > 0);
  m_platformCtrl->SetActionState(Down, !Blocked() && FVerAxis < 0);
  m_platformCtrl->SetActionState(Up, !Blocked() && FVerAxis > 0);
  if (MayDecideJump()) m_platformCtrl->SetActionState(eControllerActions::Jump, WantsJump());
  HoldJump();
}

// ---- jumping

bool PlatformCharacterInput::MayDecideJump() const {
  const GrabLadder& ladder = *_zerizazu->GrabLadder;
  if (ladder.IsClimbingLadder() && (!ladder.CanJumpFromLadder() || Player().Axis(InputActions::Move_Vertical) <= -1))
    return false;
  // ComboFinisherJump sets the Jump action itself. Clearing it while he is still on the ground would keep him there.
  if (m_platformCtrl->IsGrounded() && _zerizazu->Animator->IsName("ComboFinisherUp")) return false;
  return !(m_platformCtrl->IsGrounded() && IsAttacking) && !_zerizazu->IsDashing() &&
         !_zerizazu->Crouch->BeginCrouch() && !ladder.IsBottomLadderRepositioning() && !ladder.StartGoingDown();
}

bool PlatformCharacterInput::WantsJump() {
  const engine::InputPlayer& player = Player();
  const bool attacks = player.Held(InputActions::Attack);
  if (_zerizazu->IsClimbingLadder()) {
    if (Jump) m_platformCtrl->ResetLadderJumpTimeThreshold();
    return Jump && !IsJumpButtonHold && !attacks;
  }
  return Jump && !IsJumpButtonHold && !Blocked() && !(m_platformCtrl->IsGrounded() && attacks) && !IsJoystickDown() &&
         !player.WentDown(InputActions::Flask) && !_zerizazu->AnimatorInyector->IsFallingStunt();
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
    IsJumpButtonHold = false;
    return;
  }
  deltaTimeJumpButtonHeld += engine::Time::delta;
  if (deltaTimeJumpButtonHeld < timeInputJumpHold || IsJumpButtonHold) return;
  deltaTimeJumpButtonHeld = 0;
  IsJumpButtonHold = true;
}
