#pragma once
#include "engine/content/Assets.h"
#include "engine/scripts/ScriptAction.h"

namespace engine {
class AuthoredFile;

// A parsed file of content/scripts, shared by every LevelScript that runs it. docs/actions.md lists the actions.
//
//   {"variables": {"rings": 0, "open": false, "gate": null},
//    "on": {"BOSS DEAD": "open"},
//    "states": {
//      "wait": {"do": {"EventListener": "D01Z02_LEVER"}, "then": "open"},
//      "open": {"do": [{"ActionableActivation": "$gate"}, {"Wait": 0.5}, "LifeRefill"], "then": "done"},
//      "done": {"on": {"ON LEVEL UNLOAD": "wait"}}}}
//
// The first state is the start. "do" holds actions, which run side by side; "then" follows when all have finished. An
// event leads where "on" says, of the state or of the whole script; an action's event field may also name the state
// that follows. An action is written with its fields, with the first one's value alone, or as its mere name.
//
// A variable keeps its kind: truth, number, text, colour ("#rrggbb"), point, object (null) or a list of objects ([]).
// What it starts with can be given where the script is placed: {"LevelScript": {"script": "gate", "variables": {"gate":
// "../Gate"}}}. Where a $name stands in a field, the variable is read or written; null leaves the field empty. Paths
// lead from the script's own object.
class ScriptFile : public Asset {
  DESCRIBED(ScriptFile, Asset)
  ScriptFile();
  ~ScriptFile() override;

  struct Transition {
    std::string event;
    int state = -1;
  };
  struct SceneField {  // a field that refers to scene objects, so each LevelScript reads it anew
    const Field* field;
    const Json* json;
    std::string place;
  };
  struct Action {
    const ClassInfo* type;
    std::unique_ptr<ScriptAction> sample;
    std::string place;
    std::vector<std::pair<const Field*, int>> variables;
    std::vector<SceneField> sceneFields;
  };
  struct State {
    std::string name;
    std::vector<Action> actions;
    std::vector<Transition> on;
    int then = -1;
  };
  std::vector<State> states;
  std::vector<Transition> on;
  std::vector<ScriptVariable> variables;

  std::unique_ptr<ScriptAction> Make(const Action& action, LevelScript& script,
                                     std::span<ScriptVariable> variables) const;

 private:
  friend class ScriptReader;
  std::unique_ptr<const AuthoredFile> _file;
};

}  // namespace engine
