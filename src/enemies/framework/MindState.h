#pragma once
#include "entities/StateMachine.h"

// A state of an enemy's StateMachine. Mind is the enemy's behaviour, found on the machine's object.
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
