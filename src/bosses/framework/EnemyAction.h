#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Sequence.h"

class EnemyAction;
class EnemyBehaviour;

// Awaited, it waits until the flag of the action is true.
template <bool EnemyAction::*flag>
struct WaitUntilActionFlag {
  const EnemyAction* action;

  bool operator()() const { return action->*flag; }
  engine::Condition<WaitUntilActionFlag> operator co_await() const { return {*this}; }
};

// One step of a boss's behaviour, from a wait to a whole combo: a sequence that can be stopped and awaited. A boss
// keeps each action in a field and starts it again and again.
//
//   class Volley_EnemyAction : public EnemyAction {
//     engine::Sequence BaseCoroutine() override {
//       co_await ACT_WAIT.StartAction(*owner, 0.5f).waitForCompletion;
//       FinishAction();
//     }
//     WaitSeconds_EnemyAction& ACT_WAIT = SubAction<WaitSeconds_EnemyAction>();
//   };
class EnemyAction : public engine::Referable {
 public:
  using EnemyActionCallback = engine::Callback<EnemyAction&>;

  engine::Event<EnemyAction&> OnActionStarts;  // raised before `owner` is set
  engine::Event<EnemyAction&> OnActionIsStopped, OnActionEnds;
  bool Finished = true;         // also after a stop; stays false if the owner is switched off meanwhile
  bool CallbackCalled = false;  // it has passed its mid-point

  using WaitUntilActionFinishes = WaitUntilActionFlag<&EnemyAction::Finished>;
  using WaitUntilActionCustomCallback = WaitUntilActionFlag<&EnemyAction::CallbackCalled>;
  const WaitUntilActionFinishes waitForCompletion{this};
  const WaitUntilActionCustomCallback waitForCallback{this};

  EnemyAction() = default;
  EnemyAction(const EnemyAction&) = delete;

  EnemyAction& StartAction(EnemyBehaviour& e);  // a run that is under way goes on too: stop or await it first
  void StopAction();                            // also its sub-actions; does nothing while it is not running
  virtual std::string ToString() const;         // the name of its class

 protected:
  virtual void DoOnStart() {}
  virtual void DoOnEnd() {}
  virtual void DoOnCallback() {}
  virtual void DoOnStop() {}
  virtual engine::Sequence BaseCoroutine();  // its last step is FinishAction

  void FinishAction();
  void Callback();
  void StopSubs();  // for a DoOnStop that must come after theirs; otherwise they are stopped after it

  // Makes an action that belongs to this one and is stopped with it.
  template <class T>
  T& SubAction() {
    return static_cast<T&>(*_subActions.emplace_back(std::make_unique<T>()));
  }

  engine::Ref<EnemyBehaviour> owner;
  engine::SequenceHandle currentCoroutine;

 private:
  void Report(const char* colour, const char* what) const;

  static inline int actionsId = 0;
  int id = 0;
  std::vector<std::unique_ptr<EnemyAction>> _subActions;
};

// An action whose arguments are a record. StartAction takes its fields in their order, or by their names, and the
// action reads them as its own. They stay as they are until the next start.
//
//   struct Volley {
//     float pause = 0;
//     int shots = 1;
//   };
//   class Volley_EnemyAction : public ActionWith<Volley> { ... };
//
//   volley_EA.StartAction(*this, 0.5f, 3);
//   volley_EA.StartAction(*this, {.shots = 3});
template <class Arguments, class Base = EnemyAction>
class ActionWith : public Base, protected Arguments {
 public:
  EnemyAction& StartAction(EnemyBehaviour& e, const Arguments& arguments) {
    Arguments::operator=(arguments);
    return EnemyAction::StartAction(e);
  }
  template <class First, class... Others>
  EnemyAction& StartAction(EnemyBehaviour& e, First&& first, Others&&... others) {
    Arguments::operator=(Arguments(std::forward<First>(first), std::forward<Others>(others)...));
    return EnemyAction::StartAction(e);
  }
};
