#pragma once
#include "entities/StateMachine.h"

// A state of an enemy's mind. The mind is the behaviour beside the state machine, and says what the enemy can do.
template <class Behaviour>
class MindState : public State {
 public:
  void OnStateInitialize(StateMachine& machine) override {
    State::OnStateInitialize(machine);
    Mind = machine.Get<Behaviour>();
  }

 protected:
  engine::Ref<Behaviour> Mind;
};
