#pragma once
#include <functional>
#include <memory>

#include "engine/base/Event.h"
#include "engine/classes/Describe.h"
#include "engine/scene/Sequence.h"
#include "engine/scripts/ScriptValue.h"

namespace engine {
class LevelScript;
class Object;

// Something that a level script does while one of its states is active. Each place in a script has an instance of its
// own, which is entered again whenever the state is. Most actions are rows of a table: see ScriptCall.h. Actions that
// share steps are classes; their names don't collide with those of components:
//
//   class Quake : public engine::ScriptAction {
//     DESCRIBED(Quake, engine::ScriptAction)
//     engine::ScriptValue<float> strength = 1;
//     engine::ScriptEvent afterwards;
//     Help About() const override { return {"Camera", "Shakes the camera; finishes when it stands still."}; }
//     void Enter() override { Camera().Shake(strength); }
//     void Update() override {
//       if (!Camera().Shaking()) Finish(afterwards);
//     }
//   };
//   DESCRIBE(Quake, FIELDS(strength, afterwards))
class ScriptAction : public Described {
  DESCRIBED(ScriptAction, Described)
  struct Help {
    std::string_view subject, text;
  };
  virtual Help About() const { return {}; }                            // its heading and its text in docs/actions.md
  static std::unique_ptr<ScriptAction> Create(const ClassInfo& type);  // null for an abstract class
  static std::string Catalogue();                                      // the text of docs/actions.md

  LevelScript& Script() const { return *_script; }
  Object& Owner() const;  // the object that carries the script

  // ---- leading the script on; each call takes its transition before it returns
  bool Finished() const { return _finished; }
  void Finish();                          // when all actions of the state have finished, "then" follows
  void Raise(const ScriptEvent& event);   // an empty field raises nothing
  void Finish(const ScriptEvent& event);  // raises it, and finishes unless that left the state
  // A callback for a menu: it raises the event in whatever state the script is by then.
  Callback<> Deferred(const ScriptEvent& event);

  // ---- waiting; a handler may capture the action and its fields by reference
  template <class... Args, class F>
  void Listen(Event<Args...>& event, F handler) {  // until the state is left
    Subscribe(event, std::move(handler), false);
  }
  template <class... Args, class F>
  void ListenOnce(Event<Args...>& event, F handler) {  // until the event comes, even if the state is left before
    Subscribe(event, std::move(handler), true);
  }
  template <class F>
  void EachFrame(F step) {  // until the action finishes
    Listen(_onUpdate, std::move(step));
  }
  template <class F>
  void FinishWhen(F holds) {  // asked once a frame
    EachFrame([this, holds] {
      if (holds()) Finish();
    });
  }
  void AtExit(std::function<void()> step) { _atExit = std::move(step); }
  SequenceHandle FinishAfter(Sequence sequence);  // it runs on the script's object, also after the state is left

  // ---- the log; lines name the script and its state
  static constexpr std::string_view kRuntime = "LevelScript";
  void Warn(std::string_view text) const;
  // True, with a warning, for an empty id. The label is the action's name unless one is given.
  bool WarnIfBlank(std::string_view id, std::string_view field, std::string_view label = {}) const;

 protected:
  virtual void Check(const Reader&) {}  // called once, after its fields are read: reports what cannot work
  virtual std::unique_ptr<ScriptAction> Replacement() const { return nullptr; }  // the loader uses that one instead
  virtual void Enter() {}
  virtual void Update() { _onUpdate(); }  // once a frame, until it has finished
  virtual void Exit() {}                  // its state is left, whether or not it has finished

 private:
  friend class LevelScript;
  friend class ScriptFile;

  // Owns a handler, so that the subscription ends when it expires.
  struct Listener : Referable, std::enable_shared_from_this<Listener> {
    bool once = false;
  };
  template <class... Args, class F>
  void Subscribe(Event<Args...>& event, F handler, bool once) {
    struct Handler : Listener {
      explicit Handler(F itsCall) : call(std::move(itsCall)) {}
      F call;
    };
    const auto made = std::make_shared<Handler>(std::move(handler));
    made->once = once;
    event.Add(made.get(), [self = made.get()](Args... args) {
      const auto alive = self->shared_from_this();  // the call may leave the state
      if (self->once) self->Expire();
      self->call(args...);
    });
    _listeners.push_back(made);
  }
  void Leave();
  Sequence AwaitAndFinish(Sequence sequence);

  LevelScript* _script = nullptr;
  bool _entered = false, _finished = false;
  Event<> _onUpdate;
  std::function<void()> _atExit;
  std::vector<std::shared_ptr<Listener>> _listeners;
};

}  // namespace engine
