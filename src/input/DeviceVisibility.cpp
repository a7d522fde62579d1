/*
 * Shows and hides parts of a screen as the player changes between keys and a pad. Both components
 * listen for presses on either device and then ask Core::Input which kind is active, so nothing is
 * checked from frame to frame. One sets a single image and listens only while it is enabled; the
 * other switches whole objects from Begin on.
 */
#include "input/DeviceVisibility.h"

#include <algorithm>

#include "input/InputManager.h"

DESCRIBE(GamepadDependantVisibility, FIELDS(validInputTypes, defaultVisible) CALLS(RefreshVisbility))
DESCRIBE(InputEnableObjects, FIELDS(keyboardControls, padControls) CALLS(RefreshLists))

void GamepadDependantVisibility::Begin() {
  image = Host().GetBelow<engine::Image>();
  if (image) image->SetEnabled(defaultVisible);
}

void GamepadDependantVisibility::OnEnable() {
  Core::Input->JoystickPressed.Add(this, &GamepadDependantVisibility::RefreshVisbility);
  Core::Input->KeyboardPressed.Add(this, &GamepadDependantVisibility::RefreshVisbility);
}

void GamepadDependantVisibility::OnDisable() {
  if (!Core::Input) return;  // the game is ending
  Core::Input->JoystickPressed.Remove(this, &GamepadDependantVisibility::RefreshVisbility);
  Core::Input->KeyboardPressed.Remove(this, &GamepadDependantVisibility::RefreshVisbility);
}

void GamepadDependantVisibility::RefreshVisbility() {
  if (image) image->SetEnabled(std::ranges::count(validInputTypes, Core::Input->ActiveControllerType()) > 0);
}

void InputEnableObjects::Begin() {
  Core::Input->JoystickPressed.Add(this, &InputEnableObjects::RefreshLists);
  Core::Input->KeyboardPressed.Add(this, &InputEnableObjects::RefreshLists);
  // The events come only with a later press, so the first state is set here.
  RefreshLists();
}

void InputEnableObjects::RefreshLists() {
  // Only a pad is told apart; a mouse counts with the keys.
  const bool pad = Core::Input->ActiveControllerType() == engine::ControllerKind::Joystick;
  for (engine::Object* object : keyboardControls)
    if (object) object->SetActive(!pad);
  for (engine::Object* object : padControls)
    if (object) object->SetActive(pad);
}
