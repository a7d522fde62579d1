#pragma once
#include <memory>
#include <vector>

#include "engine/scene/Component.h"

class StateMachine;

// One state of a StateMachine. The object is created once and keeps its fields between visits.
class State : public engine::Referable {
 public:
  virtual void OnStateInitialize(StateMachine& machine) { Machine = &machine; }  // once; find components here
  virtual void OnStateEnter() {}
  virtual void OnStateExit() {}
  virtual void Update() {}
  virtual void LateUpdate() {}
  virtual void Destroy() {}

 protected:
  engine::Ref<StateMachine> Machine;
};

// Runs one State at a time. A state is created at its first use: machine->SwitchState<Chasing>().
class StateMachine : public engine::Component {
  COMPONENT(StateMachine, engine::Component)

  // True: a switch happened. It takes effect at once, also from inside a state's own update.
  virtual bool SwitchState(State* state);
  template <class T>
  bool SwitchState() {
    return SwitchState(&Find<T>());
  }
  State* GetCurrentState() const { return CurrentState; }
  template <class T>
  bool IsInState() const {
    return dynamic_cast<T*>(CurrentState.Get()) != nullptr;
  }

 protected:
  void Tick() override;
  void LateTick() override;
  void Gone() override;

 private:
  template <class T>
  State& Find() {
    for (const auto& state : StatesList)
      if (dynamic_cast<T*>(state.get())) return *state;
    State& made = *StatesList.emplace_back(std::make_unique<T>());
    made.OnStateInitialize(*this);
    return made;
  }

  std::vector<std::unique_ptr<State>> StatesList;  // in the order in which they were made
  engine::Ref<State> CurrentState;
};
