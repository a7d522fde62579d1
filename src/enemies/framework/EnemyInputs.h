#pragma once
#include "engine/scene/Component.h"

class PlatformCharacterController;

// An enemy's virtual stick and jump button. The behaviour writes them; this passes them to the platform controller.
class NPCInputs : public engine::Component {
  COMPONENT(NPCInputs, engine::Component)
  enum class eInputMode { Keyboard, Gamepad };

  // Authored.
  float AxisMovingThreshold = 0.2f;  // dead zone of the squared input: 0.4 stands, 0.5 walks
  bool UseAxisAsSpeedFactor = true;
  eInputMode InputMode = eInputMode::Gamepad;  // Keyboard: the inputs are ignored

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
