#pragma once
#include "engine/scene/Component.h"

class PlatformCharacterController;

// The stick and the jump button in an enemy's hand. Its mind writes them, and the controller beside it walks.
class NPCInputs : public engine::Component {
  COMPONENT(NPCInputs, engine::Component)
  enum class eInputMode { Keyboard, Gamepad };

  // Authored.
  float AxisMovingThreshold = 0.2f;  // what the squared stick does below this is nothing: 0.4 stands, 0.5 walks
  bool UseAxisAsSpeedFactor = true;
  eInputMode InputMode = eInputMode::Gamepad;  // Keyboard steers nothing

  float HorizontalInput = 0, VerticalInput = 0;  // from -1 to 1
  bool Jump = false;                             // held

  void CancelJump();
  void CancelPlatformDropDown();

 protected:
  void Begin() override;
  void Tick() override;

 private:
  engine::Ref<PlatformCharacterController> m_platformCtrl;
};
