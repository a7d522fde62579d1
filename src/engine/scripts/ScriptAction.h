#pragma once
#include "engine/classes/Describe.h"
#include "engine/scripts/ScriptValue.h"

namespace engine {
class LevelScript;
class Object;

// Something that a level script does while one of its states lasts. Each place in a script has an action of its own,
// which is entered again whenever the state is. An action has its fields, says what it does, and joins the registry
// like any class, in a family of names of its own:
//
//   // Shakes the camera, then waits until it stands still.
//   class Quake : public engine::ScriptAction {
//     DESCRIBED(Quake, engine::ScriptAction)
//     engine::ScriptValue<float> strength = 1;
//     engine::ScriptEvent afterwards;
//     void Enter() override { Camera().Shake(strength); }
//     void Update() override {
//       if (Camera().Shaking()) return;
//       Raise(afterwards);
//       Finish();
//     }
//   };
//   DESCRIBE(Quake, FIELDS(strength, afterwards))
//
// One that only calls something is a row of a table: see ScriptCall.h.
class ScriptAction : public Described {
  DESCRIBED(ScriptAction, Described)
 public:
  bool Finished() const { return _finished; }

 protected:
  virtual void Reset() {}               // once, before its fields are read: what holds where the author says nothing
  virtual void Check(const Reader&) {}  // once, when all its fields are there: reports what cannot work
  virtual void Enter() {}
  virtual void Update() {}  // once a frame, until it has finished
  virtual void Exit() {}    // its state is left, whether or not it has finished

  // When all actions of the state have finished, the script goes on at once.
  void Finish();
  // The script goes on inside the call; its state may have been left when this returns.
  void Raise(const ScriptEvent& event);

  LevelScript& Script() const { return *_script; }
  Object& Owner() const;  // the object that carries the script

 private:
  friend class LevelScript;
  friend class ScriptFile;
  friend class ScriptReader;
  LevelScript* _script = nullptr;
  bool _entered = false, _finished = false;
};

}  // namespace engine
