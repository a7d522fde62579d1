#pragma once
#include "engine/base/NameId.h"
#include "engine/input/Input.h"
#include "engine/scene/Component.h"

class Zerizazu;

enum class EInputMode { Keyboard, Gamepad };

// Reads buttons and stick once a frame for the player's moves. While an input blocker is set they read as released.
class PlatformCharacterInput : public engine::Component {
  COMPONENT(PlatformCharacterInput, engine::Component)
  // Set while the player can't steer: see InputManager::SetBlocker.
  static constexpr engine::NameId PlayerInputBlocker = "PLAYER_LOGIC";
  static constexpr float VerticalJoystickOffset = 0.75f;  // from here on the stick counts as up or down

  // ---- authored
  float AxisMovingThreshold = 0.2f;            // the stick's dead zone
  EInputMode InputMode = EInputMode::Gamepad;  // with Keyboard the controller gets no actions
  float timeInputAttackHold = 0.5f;            // seconds until attack counts as held

  // ---- this frame's buttons and stick
  bool Jump = false, Attack = false, Dash = false;  // jump is held, the others went down
  float FHorAxis = 0, FVerAxis = 0;                 // the vertical one is -1, 0 or 1
  float AbsHorAxis = 0;                             // the size of FHorAxis
  bool isJoystickDown = false, isJoystickUp = false;
  bool faceRight = true;  // where he wants to look
  bool IsAttackButtonHold = false, IsDashButtonHold = false;

  float forceHorizontalMovement = 0;  // Zerizazu::ForceMove sets it; replaces the horizontal axis unless it is 0

  engine::InputPlayer& Player() const { return engine::Input::Player(); }
  float ClampledVerticalAxis() const { return FVerAxis; }  // -1, 0 or 1
  bool Blocked() const;

  void ResetInputs();
  void KeepJump() { _keepsJump = true; }  // a press that ends in this frame still counts in the next one
  void Face(bool right) { faceRight = right; }
  engine::Sequence Move(float x, float time);  // simulates the horizontal axis for some seconds

 protected:
  void Wake() override;
  void Tick() override;

 private:
  bool IsJoystickDown() const;
  bool IsJoystickUp() const;
  void ReadRaw();
  void Publish();
  void HoldAttack();

  engine::Ref<Zerizazu> _zerizazu;
  bool jumpBlocked = false;  // set by a blocker, cleared when the button is held again
  bool simulatingMove = false;
  bool _keepsJump = false;
  float deltaTimeButtonHeld = 0;
};
