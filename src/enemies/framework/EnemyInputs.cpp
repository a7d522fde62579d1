/*
 * Translates stick values into the platform controller's actions and speed scales. Tick rewrites
 * the movement and jump actions in each Gamepad frame, so a released stick or button clears its
 * action without a further call.
 */
#include "enemies/framework/EnemyInputs.h"

#include <cmath>

#include "core/UpdateOrder.h"
#include "entities/motion/PlatformCharacterController.h"

DESCRIBE(NPCInputs, FIELDS(AxisMovingThreshold, UseAxisAsSpeedFactor, InputMode) UPDATES(UpdateOrder::Input))

void NPCInputs::Begin() { m_platformCtrl = Get<PlatformCharacterController>(); }

void NPCInputs::Tick() {
  using enum eControllerActions;
  if (InputMode != eInputMode::Gamepad || !m_platformCtrl) return;
  // Squared with the sign kept: -0.5 becomes -0.25, which is past a threshold of 0.2 and pushes
  // Left.
  const float h = HorizontalInput * std::abs(HorizontalInput), v = VerticalInput * std::abs(VerticalInput);
  const auto pushed = [&](float axis) { return std::abs(axis) >= AxisMovingThreshold; };
  // Sideways there is no slow walk: past the threshold the stick counts as fully pushed.
  const float pace = std::abs(h) > AxisMovingThreshold ? 1 : std::abs(h);
  if (pushed(h)) m_platformCtrl->SetHorizontalSpeedScale(UseAxisAsSpeedFactor ? pace : 1);
  // Vertically the pace is graded: 0.5 gives 0.25. Inside the dead zone the last scale stays.
  if (pushed(v)) m_platformCtrl->SetVerticalSpeedScale(UseAxisAsSpeedFactor ? std::abs(v) : 1);
  m_platformCtrl->SetActionState(Left, pushed(h) && h < 0);
  m_platformCtrl->SetActionState(Right, pushed(h) && h > 0);
  m_platformCtrl->SetActionState(Down, pushed(v) && v < 0);
  m_platformCtrl->SetActionState(Up, pushed(v) && v > 0);
  m_platformCtrl->SetActionState(eControllerActions::Jump, this->Jump);
}

void NPCInputs::CancelJump() {
  // The field Jump keeps its value: while it is true, the next Tick presses the button again.
  m_platformCtrl->SetActionState(eControllerActions::Jump, false);
  m_platformCtrl->PlatformCharacterPhysics().SetVSpeed(0);
}

void NPCInputs::CancelPlatformDropDown() {
  m_platformCtrl->SetActionState(eControllerActions::PlatformDropDown, false);
}
