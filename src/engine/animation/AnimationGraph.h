#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/StateBehaviour.h"
#include "engine/classes/Property.h"
#include "engine/content/Assets.h"

namespace engine {

// States and what leads from one to the other, from a file in content/graphs:
//
//   {"triggers": ["ATTACK", "HURT"], "flags": ["RUNNING"], "numbers": {"RUN_SPEED": 1},
//    "any": {"Hurt": "HURT"},
//    "states": {
//     "Ground": {"to": {"Attack": "ATTACK"}, "states": {
//      "Idle": {"to": {"Run": "RUNNING"}},
//      "Run": {"does": "MoveAnimationBehaviour", "speed": "RUN_SPEED", "to": {"Idle": "!RUNNING"}}}},
//     "Attack": {"to": {"Idle": "end"}},
//     "Hurt": {"clears": "ATTACK", "to": {"Idle": "end"}}}}
//
// The first state is the start. A condition is words that must all hold; of a list of conditions one is enough. "end"
// means that the clip has run once, "LEVEL >= 2" asks a number. "any" leads from every state. A state that holds states
// is a group: its "to" and "does" serve them all. "does" names behaviours, with their fields if they need any. A state
// plays the clip of its own name unless "clip" says otherwise ("" for none, which keeps the last picture and lasts a
// second). "clears" names triggers that end when the state is entered. "keeps": true at the top lets state and
// parameters survive being switched off.
class AnimationGraph : public Asset {
  DESCRIBED(AnimationGraph, Asset)
  enum class ParameterKind : uint8_t { Flag, Trigger, Number };
  struct Parameter {
    AnimatorId id;
    ParameterKind kind = ParameterKind::Flag;
    double start = 0;
  };
  struct Condition {
    int parameter = -1;  // -1 stands for "end": the clip has run once
    Relation is = Relation::None;
    double value = 0;
  };
  struct Transition {
    int to = -1;
    std::vector<Condition> when;  // all must hold
  };
  struct State {
    AnimatorId id;
    std::string clip;
    int speed = -1;  // the index of the parameter that scales its speed, or -1
    std::vector<int> clears;
    std::vector<Transition> to;
    std::vector<int> groups;      // the outermost first; 0 holds every state
    std::vector<int> behaviours;  // the groups' first
    int ownBehaviours = 0;        // the index in behaviours at which its own begin
  };

  std::vector<Parameter> parameters;
  std::vector<State> states;
  std::vector<std::vector<Transition>> groups;              // for each group, the transitions from all of its states
  std::vector<std::unique_ptr<StateBehaviour>> behaviours;  // each animator gets copies
  bool keeps = false;

  int FindState(AnimatorId id) const;  // -1: there is none
  int FindParameter(AnimatorId id) const;

  void Read(const Reader& from);
  void AddState(AnimatorId id, std::string clip);  // adds a state without transitions

 private:
  friend class GraphReader;
  std::vector<uint32_t> _stateNumbers, _parameterNumbers;  // the ids again, packed for fast searching
};

}  // namespace engine
