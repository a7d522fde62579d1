/*
 * Turns the device's state into the fields that the player's moves read. Tick first fills the raw
 * values, where a blocker, a simulated move and a forced one compete, and then derives the stick's
 * flags and the held attack from them. In Keyboard mode it stops after the raw values, so the
 * derived fields keep their last state.
 */
#include "player/PlatformCharacterInput.h"

#include "core/UpdateOrder.h"
#include "engine/scene/Time.h"
#include "entities/motion/PlatformCharacterController.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"

DESCRIBE(PlatformCharacterInput,
         FIELDS(AxisMovingThreshold, InputMode, timeInputAttackHold) UPDATES(UpdateOrder::Input))

void PlatformCharacterInput::Wake() { _zerizazu = Get<Zerizazu>(); }

// ---- what others ask

bool PlatformCharacterInput::Blocked() const { return Core::Input->InputBlocked(); }
bool PlatformCharacterInput::IsJoystickDown() const {
  return !Blocked() && Player().Axis(InputActions::Move_Vertical) <= -VerticalJoystickOffset;
}
bool PlatformCharacterInput::IsJoystickUp() const {
  return !Blocked() && Player().Axis(InputActions::Move_Vertical) >= VerticalJoystickOffset;
}

void PlatformCharacterInput::ResetInputs() {
  Jump = Attack = Dash = false;
  FHorAxis = FVerAxis = 0;
}

// While simulatingMove is set, ReadRaw leaves the axes alone, apart from a forced movement and the
// snap of the vertical one. The first read afterwards takes the stick again, or zero if input is
// blocked.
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
}

void PlatformCharacterInput::ReadRaw() {
  const engine::InputPlayer& player = Player();
  // The kept press is used up by this read even if input is blocked, so it can't surface later as
  // a late jump.
  const bool jumps = std::exchange(_keepsJump, false) || player.Held(InputActions::Jump);
  if (Blocked()) {
    jumpBlocked = true;
    if (!simulatingMove) ResetInputs();
  } else {
    if (jumps) jumpBlocked = false;
    if (!simulatingMove) {
      FHorAxis = player.AxisRaw(InputActions::Move_Horizontal);
      FVerAxis = player.AxisRaw(InputActions::Move_Vertical);
    }
    Attack = player.WentDown(InputActions::Attack);
    Dash = player.WentDown(InputActions::Dash);
    IsDashButtonHold = player.Held(InputActions::Dash);
    if (!jumpBlocked) Jump = jumps;
  }
  if (forceHorizontalMovement != 0) FHorAxis = forceHorizontalMovement;  // also while an input blocker is set
  constexpr float kSnap = 0.65f;
  // At 0.7 the axis snaps to 1, yet isJoystickUp stays false, since that asks for 0.75 of the
  // unsnapped stick.
  FVerAxis = FVerAxis > kSnap ? 1 : FVerAxis < -kSnap ? -1 : 0;
}

void PlatformCharacterInput::Publish() {
  AbsHorAxis = std::abs(FHorAxis);
  isJoystickDown = IsJoystickDown();
  isJoystickUp = IsJoystickUp();
}

void PlatformCharacterInput::HoldAttack() {
  const bool held = Player().Held(InputActions::Attack);
  // A dialogue or a player block freezes the count and the flag while the button stays down, so a
  // charge survives it. Releasing the button resets both even then.
  if (held && (Core::Input->HasBlocker("DIALOG") || Core::Input->HasBlocker(PlayerInputBlocker))) return;
  if (!held || _zerizazu->Status.Dead || !_zerizazu->PlatformCharacterController->IsGrounded()) {
    deltaTimeButtonHeld = 0;
    IsAttackButtonHold = false;
    return;
  }
  deltaTimeButtonHeld += engine::Time::delta;
  if (deltaTimeButtonHeld < timeInputAttackHold || IsAttackButtonHold) return;
  deltaTimeButtonHeld = 0;
  IsAttackButtonHold = true;
}
