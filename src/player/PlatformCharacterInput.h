#pragma once
#include "engine/input/Input.h"
#include "engine/scene/Component.h"

class PlatformCharacterController;
class Zerizazu;

enum class EInputMode { Keyboard, Gamepad };

// Turns buttons and stick into what the player wants: the wishes of its controller, and what its abilities, attacks and
// animation states read. While a blocker is set nobody listens.
class PlatformCharacterInput : public engine::Component {
  COMPONENT(PlatformCharacterInput, engine::Component)
  static constexpr std::string_view PlayerInputBlocker = "PLAYER_LOGIC";
  static constexpr float VerticalJoystickOffset = 0.75f;  // pushed so far, the stick is up or down

  // ---- authored
  float AxisMovingThreshold = 0.2f;            // what the stick does below this is nothing
  EInputMode InputMode = EInputMode::Gamepad;  // Keyboard reads, but steers nothing
  float timeToJumpOff = 1;                     // from the start of a drop through a floor until it gives way
  float timeInputAttackHold = 0.5f, timeInputJumpHold = 0.5f;  // a button down for so long is held
  bool UseAxisAsSpeedFactor = true;

  using JumpEvent = engine::Event<const glm::vec3&>;
  JumpEvent onJumpOff;  // from where

  // ---- this frame's buttons and stick
  bool Jump = false, Attack = false, Dash = false;      // jump is held, the others went down
  float FHorAxis = 0, FVerAxis = 0, RVerticalAxis = 0;  // the vertical one is -1, 0 or 1
  float AbsHorAxis = 0;                                 // how far to either side
  float AbsHAxis = 0;                                   // the same as 0 or 1
  bool ReachAxisThreshold = false;                      // it wants to run
  bool isJoystickDown = false, isJoystickUp = false;
  bool faceRight = true;
  bool unHang = false;  // let go of the ledge
  bool IsAttackButtonHold = false, IsDashButtonHold = false, IsJumpButtonHold = false;
  bool BlockJump = false;  // the button was held too long to count on
  bool IsJumpOff = false;  // dropping through a one-way floor

  // ---- written by others
  bool IsAttacking = false, isAirAttacking = false, canAirAttack = false;
  float forceHorizontalMovement = 0;  // instead of the stick, unless 0

  engine::InputPlayer& Player() const { return engine::Input::Player(); }
  float ClampledVerticalAxis() const { return verticalAxis; }  // -1, 0 or 1
  bool Blocked() const;
  bool IsJoystickDown() const;  // by the smoothed axis
  bool IsJoystickUp() const;
  bool IsHorizontalClamped() const;
  bool IsFrontBlocked() const;

  void ResetInputs();
  void ResetActions();
  void ResetHorizontalBlockers();
  void CancelPlatformDropDown();
  void CancelJump();
  engine::Sequence Move(float x, float time);  // holds the stick for the player

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;

 private:
  void ReadRaw();
  void Publish();
  float DigitalAxis() const;  // -1, 0 or 1
  void StandStill();
  void Steer();
  void SetJumpOff();
  bool MayJumpOff() const;
  engine::Sequence JumpOff();
  bool MayDecideJump() const;
  bool WantsJump();
  void HoldAttack();
  void HoldJump();

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<PlatformCharacterController> m_platformCtrl;
  bool aKey = false, bKey = false, xKey = false;  // jump, attack, dash
  float horizontalAxis = 0, verticalAxis = 0;
  bool jumpBlocked = false;  // until the button is seen held again
  bool pressedJumpButton = false;
  bool simulatingMove = false;
  float deltaTimeButtonHeld = 0, deltaTimeJumpButtonHeld = 0, deltaTimeToJumpOff = 0;
};
