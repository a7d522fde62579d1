#pragma once
#include <memory>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "engine/scripts/ScriptFile.h"

namespace engine {

// Start values for the variables of a placed script: {"variables": {"gate": "../Gate"}}.
struct InitialVariables {
  std::shared_ptr<const Json> json;
  std::string file, place;
};
void Read(InitialVariables& variables, const Reader& from);
void Write(const InitialVariables& variables, Json& to);

// Runs a script from content/scripts: one state after another, each with its actions. Switching its object off leaves
// the state and resets the variables; switched on again it starts afresh. Variables set while it is off keep their
// values.
class LevelScript : public Component {
  COMPONENT(LevelScript, Component)
  // Authored.
  Ref<ScriptFile> script;
  InitialVariables variables;

  // The transition is taken inside the call. False: the current state has none for it.
  bool Send(std::string_view event);
  static void Broadcast(std::string_view event);       // to every running script
  static LevelScript* Named(std::string_view script);  // the first running one with this file
  Event<std::string_view> OnUnanswered;                // an event for which there was no transition

  std::string_view State() const;  // empty while it is off
  Value Variable(std::string_view name);

  // Creates the actions and follows their paths into the scene, which logs mistakes. Starting the script does it too.
  void Prepare();

 protected:
  void Begin() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class ScriptAction;
  friend class Scripts;
  using Actions = std::vector<std::unique_ptr<ScriptAction>>;

  void ResetVariables();
  ScriptVariable* FindVariable(std::string_view name);
  void Run();      // from the first state on
  void Advance();  // once a frame
  void Go(int state);
  void Enter();
  bool Leave(int next);
  void GoOnIfFinished();
  // Calls a step of an action. False: the state was left meanwhile.
  bool Call(ScriptAction& action, void (ScriptAction::*step)());
  // Whether the action's state is active, and has not been left and entered again during the running step.
  bool Current(const ScriptAction& action) const;

  Ref<ScriptFile> _prepared;
  std::vector<ScriptVariable> _variables;
  std::vector<Actions> _actions;  // of each state
  int _state = -1;
  uint32_t _visit = 0;  // counts the changes of state, so that a step notices that its state was left
  bool _begun = false, _entering = false, _delayed = false;
  int _changes = 0;  // of state, in frame _frame
  uint32_t _frame = 0;
  const ScriptAction* _called = nullptr;  // the action whose step is running, and _visit when that step began
  uint32_t _calledIn = 0;
};

}  // namespace engine
