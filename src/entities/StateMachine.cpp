/*
 * Runs the current state's updates and, on a switch, leaves the old state before entering the new
 * one.
 */
#include "entities/StateMachine.h"

DESCRIBE(StateMachine)

bool StateMachine::SwitchState(State* state) {
  if (!state || state == CurrentState) return false;
  if (CurrentState) CurrentState->OnStateExit();
  CurrentState = state;
  // CurrentState is already the new state, so OnStateEnter may itself switch again.
  state->OnStateEnter();
  return true;
}

void StateMachine::Tick() {
  if (CurrentState) CurrentState->Update();
}

void StateMachine::LateTick() {
  if (CurrentState) CurrentState->LateUpdate();
}

void StateMachine::Gone() {
  for (size_t i = 0; i < StatesList.size(); ++i) StatesList[i]->Destroy();
  StatesList.clear();
}
