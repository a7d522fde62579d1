#pragma once

// A small state machine for bosses: Plugins::Tolvan::StateMachine runs the states that derive from
// Tolvan::StatelessFSM::State.

namespace Tolvan::StatelessFSM {

// A state of a boss. It keeps nothing: every call gets the owner.
template <class T>
class State {
 public:
  virtual ~State() = default;
  virtual void Enter(T& owner) = 0;
  virtual void Execute(T& owner) = 0;
  virtual void Exit(T& owner) = 0;
};

}  // namespace Tolvan::StatelessFSM

namespace Plugins::Tolvan {

// A plain member of a boss's behaviour, which owns the states too and calls DoUpdate once a frame.
template <class T>
class StateMachine {
 public:
  using State = ::Tolvan::StatelessFSM::State<T>;

  // The first state is not entered.
  StateMachine(T& itsOwner, State* current, State* previous = nullptr, State* global = nullptr)
      : owner(itsOwner), currentState(current), previousState(previous), globalState(global) {}

  void DoUpdate() {
    if (globalState) globalState->Execute(owner);
    if (currentState) currentState->Execute(owner);
  }

  // Changing to the current state leaves it and enters it again.
  void ChangeState(State& nextState) {
    previousState = currentState;
    if (currentState) currentState->Exit(owner);
    currentState = &nextState;
    nextState.Enter(owner);
  }

  bool IsInState(const State& s) const { return currentState == &s; }

  T& owner;
  State *currentState, *previousState, *globalState;
};

}  // namespace Plugins::Tolvan
