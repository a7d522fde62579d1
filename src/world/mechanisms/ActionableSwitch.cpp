/*
 * A use flips a stored flag; the switch then raises an event, while the activator passes the flag
 * on to its objects.
 */
#include "world/mechanisms/ActionableSwitch.h"

DESCRIBE(ActionableSwitch, FIELDS(isOn) CALLS(Use, ChangeState))
DESCRIBE(GameobjectActivator, FIELDS(target, gameobjectsActivated) CALLS(SetActiveState))

void ActionableSwitch::ChangeState(bool turnOn) {
  // Set before the event, so that listeners read the new state.
  isOn = turnOn;
  engine::Note("SWITCH USED");
  OnSwitchUsed(*this);
}

void GameobjectActivator::SetActiveState(bool b) {
  gameobjectsActivated = b;
  for (engine::Object* object : target)
    if (object) object->SetActive(b);
}
