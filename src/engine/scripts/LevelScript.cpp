/*
 * Runs scripts as state machines. A change of state leaves the old actions and enters the new ones
 * inside the same call, so one event may pass through several states before it returns. Scripts
 * holds the running ones and advances them once a frame. Each change raises _visit; code that has
 * called into an action compares it and stops if the state was left meanwhile. Prepare() has to
 * come before the first state, since it fills the variables and makes the actions that point to
 * them.
 */
#include "engine/scripts/LevelScript.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/scene/Frame.h"

namespace engine {
DESCRIBE(LevelScript, FIELDS(script, variables) CALLS(Send))

constexpr int kMostChanges = 100;  // of state in one frame

// All scripts that run, in the order of their start.
class Scripts {
 public:
  static void Add(LevelScript& script) { _running.push_back(&script); }
  // Only blanks the entry: a walk in Each() may be under way, and erasing would shift the scripts
  // behind it. Tick() erases before its own walk.
  static void Remove(LevelScript& script) { std::ranges::replace(_running, &script, nullptr); }

  // Calls back for the scripts that are in the list now, unless one has been switched off by the time.
  template <class F>
  static void Each(F call) {
    // By index, since a call may start a script and make the vector grow. With three scripts at
    // the beginning, a fourth started meanwhile waits for the next walk.
    for (size_t i = 0, end = _running.size(); i < end; ++i)
      if (_running[i] && _running[i]->Running()) call(*_running[i]);
  }
  static void Tick() {
    std::erase(_running, nullptr);
    Each([](LevelScript& script) { script.Advance(); });
  }

 private:
  static inline std::vector<LevelScript*> _running;
};
static const StageCallback update(Stage::Scripts, &Scripts::Tick);

// Merges them into the present ones, since a template may override single variables of the one that it is like.
void Read(InitialVariables& variables, const Reader& from) {
  if (!from.json().is_object()) return from.Expected("{ } with values for the script's variables");
  Json all = variables.json ? *variables.json : Json::object();
  // Replaces whole top-level entries: {"a": 1, "b": 2} updated with {"b": 3} gives {"a": 1, "b":
  // 3}. The merged copy leaves other holders of the old JSON untouched.
  all.update(from.json());
  variables = {std::make_shared<const Json>(std::move(all)), std::string(from.File()), from.Place()};
}
void Write(const InitialVariables& variables, Json& to) {
  if (variables.json) to = *variables.json;
}

// ---- sending events

void LevelScript::Broadcast(std::string_view event) {
  Scripts::Each([event](LevelScript& script) { script.Send(event); });
}

LevelScript* LevelScript::Named(std::string_view name) {
  LevelScript* found = nullptr;
  Scripts::Each([&](LevelScript& script) {
    if (!found && script._prepared->path == name) found = &script;
  });
  return found;
}

bool LevelScript::Send(std::string_view event) {
  if (_state < 0) return false;
  for (const auto* on : {&_prepared->states[_state].on, &_prepared->on})
    for (const auto& [name, state] : *on)
      if (name == event) {
        Go(state);
        return true;
      }
  // A listener may finish its action here and so change the state; the result is false all the
  // same.
  OnUnanswered(event);
  return false;
}

std::string_view LevelScript::State() const {
  return _state < 0 ? "" : std::string_view(_prepared->states[_state].name);
}

ScriptVariable* LevelScript::FindVariable(std::string_view name) {
  Prepare();
  for (ScriptVariable& variable : _variables)
    if (variable.name == name) return &variable;
  WarnOnce("the script of " + Host().name + " has no variable " + std::string(name));
  return nullptr;
}

Value LevelScript::Variable(std::string_view name) {
  const ScriptVariable* variable = FindVariable(name);
  return variable ? variable->value : Value();
}

// ---- life cycle

void LevelScript::Prepare() {
  // A running script keeps its actions even if another file is assigned. Returning for a file
  // already prepared also keeps variables that were set before the start.
  if (_state >= 0 || _prepared == script) return;
  _prepared = script;
  _actions.clear();
  _variables.clear();
  if (!script) return;
  // Must precede Make(): the actions point into _variables, which may not be reallocated
  // afterwards.
  ResetVariables();
  for (const ScriptFile::State& state : script->states) {
    Actions& actions = _actions.emplace_back();
    for (const ScriptFile::Action& action : state.actions) actions.push_back(script->Make(action, *this, _variables));
  }
}

void LevelScript::ResetVariables() {
  if (_variables.empty()) _variables = _prepared->variables;
  std::ranges::copy(_prepared->variables, _variables.begin());  // in place, since the actions point to the variables
  if (!variables.json) return;
  const Reader file(*variables.json, variables.file, &Host());
  const Reader from = file.At(variables.place, *variables.json);
  for (const auto& [name, json] : variables.json->items()) {
    const auto variable = std::ranges::find(_variables, name, &ScriptVariable::name);
    if (variable == _variables.end())
      from.At(name, json).Wrong("the script has no such variable");
    else
      variable->Read(from.At(name, json));
  }
}

void LevelScript::Begin() {
  _begun = true;
  Run();
}

void LevelScript::OnEnable() {
  if (_begun) Run();
}

void LevelScript::OnDisable() {
  if (_state < 0) return;
  Scripts::Remove(*this);
  // Exit steps still see the variables as the state left them, so the reset comes after. _state is
  // already -1 then, and events they raise find no transition.
  Leave(-1);
  ResetVariables();
}

void LevelScript::Run() {
  Prepare();
  if (!script || script->states.empty()) return;
  // Added before the first state is entered, so that a script switched off during that entry is
  // found and removed.
  Scripts::Add(*this);
  Go(0);
}

void LevelScript::Advance() {
  if (_delayed) {
    if (_frame == Time::frame) return;
    _frame = Time::frame;
    _changes = 1;
    return Enter();
  }
  for (const auto& action : _actions[_state])
    if (!action->_finished && !Call(*action, &ScriptAction::Update)) return;
}

// ---- states

void LevelScript::Go(int state) {
  if (!Leave(state)) return;
  if (_frame != Time::frame) {
    _frame = Time::frame;
    _changes = 0;
  }
  // The 101st change in a frame is put off. Changes nest as calls, from Go() to Enter() and back,
  // so this also bounds the stack.
  _delayed = ++_changes > kMostChanges;
  if (!_delayed) return Enter();
  Error("the script " + _prepared->path + " of " + Host().name + " goes in circles: \"" +
        _prepared->states[state].name + "\" waits for the next frame");
}

// Events that the exit steps raise already apply to the next state. False: one of them has changed the state again.
bool LevelScript::Leave(int next) {
  const int left = std::exchange(_state, next);
  const uint32_t visit = ++_visit;
  _entering = _delayed = false;
  if (left < 0) return true;
  // Only actions that were entered are left, and the flag is cleared first so that none is left
  // twice.
  for (const auto& action : _actions[left])
    if (std::exchange(action->_entered, false)) Guarded(action->Class().name, [&] { action->Leave(); });
  return _visit == visit;
}

void LevelScript::Enter() {
  _delayed = false;
  // Holds back the follow-on state until all actions are entered; later ones may still be marked
  // finished from an earlier visit.
  _entering = true;
  for (const auto& action : _actions[_state]) {
    action->_entered = true;
    action->_finished = false;
    if (!Call(*action, &ScriptAction::Enter)) return;
  }
  _entering = false;
  GoOnIfFinished();
}

void LevelScript::GoOnIfFinished() {
  if (_entering || _delayed || _state < 0) return;
  const int next = _prepared->states[_state].then;
  // Without a follow-on state the script stays until an event. A state with no actions goes on at
  // once.
  if (next >= 0 && std::ranges::all_of(_actions[_state], [](const auto& action) { return action->_finished; }))
    Go(next);
}

bool LevelScript::Call(ScriptAction& action, void (ScriptAction::*step)()) {
  const uint32_t visit = _visit;
  const auto* outer = std::exchange(_called, &action);
  const uint32_t outerVisit = std::exchange(_calledIn, visit);
  Guarded(action.Class().name, [&] { (action.*step)(); });
  _called = outer;
  _calledIn = outerVisit;
  return _visit == visit;
}

// A step begun in visit 5 may leave its state and return to it in visit 7. The action is entered
// again, but the rest of the old step no longer counts.
bool LevelScript::Current(const ScriptAction& action) const {
  return action._entered && (_called != &action || _calledIn == _visit);
}

}  // namespace engine
