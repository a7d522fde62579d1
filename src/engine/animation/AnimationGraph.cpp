/*
 * Loads an animation graph from an authored JSON file and turns the names in it into indices.
 * GraphReader works in a fixed order: parameters, then the names of the states, then transitions
 * and the contents of the states, because each step looks up what the earlier ones have entered.
 * Groups of states may nest, and they hand their transitions and behaviours down to the states
 * within. A mistake is reported at its place in the file, and reading goes on with the rest where
 * it can.
 */
#include "engine/animation/AnimationGraph.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <sstream>

#include "engine/content/AuthoredFile.h"

namespace engine {

DESCRIBE(StateBehaviour)
DESCRIBE(AnimationGraph)

static std::unique_ptr<Asset> Load(const std::string& file, const std::string&) {
  const AuthoredFile authored(file);
  if (!authored) return nullptr;
  auto graph = std::make_unique<AnimationGraph>();
  graph->Read(authored.Start());
  return graph;
}
static const AssetFiles files(AnimationGraph::StaticClass(), "graphs", ".json", &Load);

// The number lists run parallel to the states and parameters, so a position found here is an index
// into those as well. -1 means that the name is unknown.
static int Find(const std::vector<uint32_t>& numbers, AnimatorId id) {
  const auto found = std::ranges::find(numbers, id.Number());
  return found == numbers.end() ? -1 : int(found - numbers.begin());
}
int AnimationGraph::FindState(AnimatorId id) const { return Find(_stateNumbers, id); }
int AnimationGraph::FindParameter(AnimatorId id) const { return Find(_parameterNumbers, id); }

void AnimationGraph::AddState(AnimatorId id, std::string clip) {
  if (groups.empty()) groups.emplace_back();
  _stateNumbers.push_back(id.Number());
  State& state = states.emplace_back();
  state.id = id;
  state.clip = std::move(clip);
  state.groups = {0};
}

// ---- the file

// One text or a list of them.
template <class F>
static void EachText(const Reader& from, F&& call) {
  const auto one = [&](const Reader& at) {
    if (!at.json().is_string()) return at.Expected("a name");
    call(at.json().get<std::string>(), at);
  };
  if (!from.json().is_array()) return one(from);
  size_t index = 0;
  for (const Json& json : from.json()) one(from.At(index++, json));
}

class GraphReader {
 public:
  explicit GraphReader(AnimationGraph& to) : _graph(to) {}

  void Read(const Reader& from) {
    if (!from.json().is_object()) return from.Expected("{ }");
    // "any" and "states" are left for after the loop, since their conditions name parameters that
    // may stand further down in the file.
    for (const auto& [key, json] : from.json().items()) {
      const Reader at = from.At(key, json);
      if (key == "triggers")
        ReadParameters(at, AnimationGraph::ParameterKind::Trigger);
      else if (key == "flags")
        ReadParameters(at, AnimationGraph::ParameterKind::Flag);
      else if (key == "numbers")
        ReadParameters(at, AnimationGraph::ParameterKind::Number);
      else if (key == "keeps")
        TypeOf<bool>().read(&_graph.keeps, at);
      else if (key != "any" && key != "states")
        at.Wrong("a graph has no such key");
    }
    const auto states = from.json().find("states");
    if (states == from.json().end() || !states->is_object()) return from.Wrong("it has no states");
    // Names all states first, since transitions may lead to later ones.
    const Reader at = from.At("states", *states);
    NameStates(at);
    // The next lines write to group 0, so it has to exist even if no state was named.
    _graph.groups.emplace_back();
    if (const auto any = from.json().find("any"); any != from.json().end())
      _graph.groups[0] = Transitions(from.At("any", *any));
    ReadStates(at, {0}, {});
  }

 private:
  void AddParameter(const std::string& name, AnimationGraph::ParameterKind kind, double start, const Reader& at) {
    // Triggers, flags and numbers share one list, so a name can't be used for two kinds either.
    if (_graph.FindParameter(name) >= 0) return at.Wrong('"' + name + "\" is there already");
    _graph._parameterNumbers.push_back(AnimatorId(name).Number());
    _graph.parameters.push_back({name, kind, start});
  }

  void ReadParameters(const Reader& from, AnimationGraph::ParameterKind kind) {
    // A name or a list of names starts at 0. An object gives the start values: {"LEVEL": 2} starts
    // at 2, and {"RUNNING": true} at 1.
    if (!from.json().is_object())
      return EachText(from, [&](const std::string& name, const Reader& at) { AddParameter(name, kind, 0, at); });
    for (const auto& [name, json] : from.json().items()) {
      const Reader at = from.At(name, json);
      double start = 0;
      if (json.is_boolean())
        start = json.get<bool>();
      else
        TypeOf<double>().read(&start, at);
      AddParameter(name, kind, start, at);
    }
  }

  int Parameter(const std::string& name, const Reader& at) {
    const int found = _graph.FindParameter(name);
    if (found < 0) at.Wrong('"' + name + "\" is no trigger, flag or number of this graph");
    return found;
  }

  // A group is only walked through and adds nothing to the names of its states, so a name has to
  // be unique in the whole graph. A state plays the clip of its own name unless a "clip" key says
  // otherwise.
  void NameStates(const Reader& from) {
    for (const auto& [name, json] : from.json().items()) {
      const Reader at = from.At(name, json);
      if (!json.is_object())
        at.Expected("{ }");
      else if (const auto inner = json.find("states"); inner != json.end() && inner->is_object())
        NameStates(at.At("states", *inner));
      else if (_graph.FindState(name) >= 0)
        at.Wrong("there is another state of that name");
      else
        _graph.AddState(name, name);
    }
  }

  void ReadStates(const Reader& from, const std::vector<int>& groups, const std::vector<int>& behaviours) {
    for (const auto& [name, json] : from.json().items())
      if (json.is_object()) ReadState(name, from.At(name, json), groups, behaviours);
  }

  // Both lists come by value: what a state adds to its copy stays unknown to its neighbours, while
  // a group passes its longer lists on. A state two groups deep ends up with three groups: 0, the
  // outer and the inner one.
  void ReadState(const std::string& name, const Reader& from, std::vector<int> groups, std::vector<int> behaviours) {
    const auto inner = from.json().find("states");
    const bool group = inner != from.json().end();
    AnimationGraph::State unused;
    // A group has no entry among the states, so its keys are read into a spare one. For a state
    // the index is valid, since NameStates has been here before, and the reference holds because
    // no state is added any more.
    AnimationGraph::State& state = group ? unused : _graph.states[_graph.FindState(name)];
    // Marks where its own behaviours begin: with two inherited from groups this is 2, and those
    // from index 2 on are its own.
    state.ownBehaviours = int(behaviours.size());
    for (const auto& [key, json] : from.json().items()) {
      const Reader at = from.At(key, json);
      if (key == "to")
        state.to = Transitions(at);
      else if (key == "does")
        ReadBehaviours(at, behaviours);
      else if (key == "clip" && !group)
        TypeOf<std::string>().read(&state.clip, at);
      else if (key == "speed" && !group)
        EachText(at, [&](const std::string& text, const Reader& place) { state.speed = Parameter(text, place); });
      else if (key == "clears" && !group)
        EachText(at, [&](const std::string& text, const Reader& place) {
          if (const int trigger = Parameter(text, place); trigger >= 0) state.clears.push_back(trigger);
        });
      else if (key != "states")
        at.Wrong(group ? "a group has no such key" : "a state has no such key");
    }
    // Waits for the end of the loop, when the group's behaviours are complete wherever "does"
    // stands in the file. The group's index is taken before the push, so it is that of the entry
    // added next.
    if (group) {
      groups.push_back(int(_graph.groups.size()));
      _graph.groups.push_back(std::move(state.to));
      return ReadStates(from.At("states", *inner), groups, behaviours);
    }
    state.groups = std::move(groups);
    state.behaviours = std::move(behaviours);
  }

  void ReadBehaviours(const Reader& from, std::vector<int>& behaviours) {
    // {"Name": {...}} sets fields of the behaviour, while a plain name or a list of names leaves
    // them at their defaults.
    if (from.json().is_object()) {
      for (const auto& [name, fields] : from.json().items()) ReadBehaviour(name, from.At(name, fields), behaviours);
      return;
    }
    EachText(from, [&](const std::string& name, const Reader& at) { ReadBehaviour(name, at, behaviours); });
  }

  void ReadBehaviour(const std::string& name, const Reader& from, std::vector<int>& behaviours) {
    const ClassInfo* type = ClassInfo::Named(name);
    if (!type || !type->Is(StateBehaviour::StaticClass()) || !type->make)
      return from.Wrong("there is no state behaviour \"" + name + '"');
    // The cast relies on the check of the type above.
    std::unique_ptr<StateBehaviour> behaviour(static_cast<StateBehaviour*>(type->make().release()));
    if (from.json().is_object()) ReadRecord(static_cast<Described*>(behaviour.get()), *type, from);
    // States refer to behaviours by index, so one that belongs to a group is a single entry shared
    // by the states within.
    behaviours.push_back(int(_graph.behaviours.size()));
    _graph.behaviours.push_back(std::move(behaviour));
  }

  std::vector<AnimationGraph::Transition> Transitions(const Reader& from) {
    std::vector<AnimationGraph::Transition> transitions;
    if (!from.json().is_object()) {
      from.Expected("{ } of states with their conditions");
      return transitions;
    }
    for (const auto& [name, json] : from.json().items()) {
      const Reader at = from.At(name, json);
      const int to = _graph.FindState(name);
      if (to < 0) {
        at.Wrong("there is no state of that name");
        continue;
      }
      // A list of texts makes a transition of its own for each text, all to the same state. A text
      // with a mistake is dropped and the others are kept.
      EachText(at, [&](const std::string& words, const Reader& place) {
        AnimationGraph::Transition transition{to, {}};
        if (ReadCondition(words, place, transition.when)) transitions.push_back(std::move(transition));
      });
    }
    return transitions;
  }

  // "!RUNNING LEVEL >= 2 end"
  bool ReadCondition(const std::string& text, const Reader& at, std::vector<AnimationGraph::Condition>& conditions) {
    std::istringstream words(text);
    // The example gives three conditions: RUNNING with Equal, LEVEL with its sign and 2, and for
    // "end" one that stays as it was made. Words are split at blanks, so "LEVEL>=2" would be
    // looked up as a single name.
    for (std::string word; words >> word;) {
      AnimationGraph::Condition& condition = conditions.emplace_back();
      if (word == "end") continue;
      const bool negated = word[0] == '!';
      // The bool counts as 0 or 1 here and so cuts off just the "!".
      condition.parameter = Parameter(word.substr(negated), at);
      if (condition.parameter < 0) return false;
      condition.is = negated ? Relation::Equal : Relation::Unequal;
      if (_graph.parameters[condition.parameter].kind != AnimationGraph::ParameterKind::Number) continue;
      std::string sign;
      // A negated number reads no sign at all and is refused below, as is a sign without a number
      // after it.
      const bool right = !negated && words >> sign >> condition.value;
      condition.is = RelationFrom(sign);
      if (!right || condition.is == Relation::None) {
        at.Expected('"' + word + " >= 2\" or the like, since it is a number");
        return false;
      }
    }
    // A blank text has no words; without this check it would become a transition with no
    // condition.
    if (conditions.empty()) at.Expected("a condition");
    return !conditions.empty();
  }

  AnimationGraph& _graph;
};

void AnimationGraph::Read(const Reader& from) { GraphReader(*this).Read(from); }

}  // namespace engine
