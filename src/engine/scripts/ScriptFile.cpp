/*
 * Parses a JSON script into a ScriptFile and builds the actions of running scripts from it.
 * ScriptReader fills in variables, state names, transitions and then actions, each step relying on
 * those before it. An action's plain fields are read once, into a sample; variables and scene
 * objects differ between running scripts, so they are only noted. Make then creates an action for
 * one LevelScript, copies the sample's fields and fills in the noted ones.
 */
#include "engine/scripts/ScriptFile.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/content/AuthoredFile.h"
#include "engine/scripts/LevelScript.h"

namespace engine {
DESCRIBE(ScriptFile)
ScriptFile::ScriptFile() = default;
ScriptFile::~ScriptFile() = default;

// Field offsets count from the Described part, so the cast to it must come before the pointer
// loses its type.
static void* Start(ScriptAction& action) { return static_cast<Described*>(&action); }

// The sample's values come first and the noted variables and scene fields are laid over them, so
// that Replacement and Check find the fields filled. The action keeps pointers into variables,
// whose storage must therefore stay in place while the action lives.
std::unique_ptr<ScriptAction> ScriptFile::Make(const Action& action, LevelScript& script,
                                               std::span<ScriptVariable> variables) const {
  std::unique_ptr<ScriptAction> made = ScriptAction::Create(*action.type);
  made->_script = &script;
  CopyRecord(Start(*made), Start(*action.sample), *action.type);
  for (const auto& [field, variable] : action.variables)
    static_cast<ScriptValueBase*>(field->In(Start(*made)))->variable = &variables[variable];
  const Reader file(_file->json(), _file->Name(), &script.Host());
  for (const auto& [field, json, place] : action.sceneFields)
    field->type.read(field->In(Start(*made)), file.At(place, *json));
  // The replacement needs the script set as well, and Check below then runs on it instead of the
  // first action.
  if (auto replacement = made->Replacement()) {
    made = std::move(replacement);
    made->_script = &script;
  }
  made->Check(file.At(action.place, _file->json()));
  return made;
}

// Whether values of that type can refer to scene objects, which only exist once the script runs.
static bool LeadsIntoScene(const ValueType& type) {
  if (type.kind == Kind::Object) return true;
  // A reference whose target type is not given counts as leading into the scene; only one to an
  // Asset can be read while loading.
  if (type.kind == Kind::Reference) return !type.about || !type.about()->Is(Asset::StaticClass());
  if (type.kind == Kind::Record)
    for (const Field& field : type.about()->fields)
      if (LeadsIntoScene(field.type)) return true;
  return type.element && LeadsIntoScene(*type.element);
}

class ScriptReader {
 public:
  static std::unique_ptr<Asset> Load(const std::string& file, const std::string&) {
    auto script = std::make_unique<ScriptFile>();
    script->_file = std::make_unique<const AuthoredFile>(file);
    if (!*script->_file) return nullptr;
    const Reader start = script->_file->Start();
    // Mistakes in the content are reported but don't stop the load: the script keeps whatever
    // could be read.
    ScriptReader(*script, start).ReadFile();
    return script;
  }

 private:
  ScriptReader(ScriptFile& script, const Reader& from) : _script(script), _from(from) {}

  void ReadFile() {
    if (!Object(_from, {"variables", "on", "states"})) return;
    EachIn(_from, "variables", [&](const std::string& name, const Reader& at) {
      _script.variables.push_back({name, {}, {}, false});
      _script.variables.back().Declare(at);
    });
    // All names go in before any transition is read, so a state can lead to one further down. The
    // vector doesn't grow after this, which keeps _state valid.
    EachIn(_from, "states", [&](const std::string& name, const Reader&) {
      _script.states.push_back({name, {}, {}, -1});
    });
    if (_script.states.empty()) return _from.Wrong("has no states");
    // Reads all events first, since any action may name them.
    _script.on = ReadTransitions(_from);
    EachState([&](ScriptFile::State& state, const Reader& at) { state.on = ReadTransitions(at); });
    EachState([&](ScriptFile::State& state, const Reader& at) { ReadState(state, at); });
  }

  // ---- parts of a file

  static bool Object(const Reader& from, std::initializer_list<std::string_view> keys) {
    if (!from.json().is_object()) {
      from.Expected("{ }");
      return false;
    }
    for (const auto& [name, json] : from.json().items())
      if (std::ranges::find(keys, name) == keys.end()) from.At(name, json).Wrong("is unknown here");
    return true;
  }

  template <class F>
  static void EachIn(const Reader& from, std::string_view key, F call) {
    const auto found = from.json().find(key);
    if (found == from.json().end()) return;
    const Reader at = from.At(key, *found);
    if (!found->is_object()) return at.Expected("{ }");
    for (const auto& [name, json] : found->items()) call(name, at.At(name, json));
  }

  template <class F>
  void EachState(F call) {
    // Matches by position: entry n of "states" belongs to _script.states[n], because ReadFile
    // filled the vector in the same order.
    size_t next = 0;
    EachIn(_from, "states", [&](const std::string&, const Reader& at) { call(_script.states[next++], at); });
  }

  int FindState(std::string_view name) const {
    const auto found = std::ranges::find(_script.states, name, &ScriptFile::State::name);
    return found == _script.states.end() ? -1 : int(found - _script.states.begin());
  }

  int ReadTarget(const Reader& from) const {
    std::string name;
    TypeOf<std::string>().read(&name, from);
    const int state = FindState(name);
    if (state < 0) from.Wrong("there is no state \"" + name + '"');
    return state;
  }

  std::vector<ScriptFile::Transition> ReadTransitions(const Reader& from) const {
    std::vector<ScriptFile::Transition> transitions;
    if (!from.json().is_object()) return transitions;
    EachIn(from, "on", [&](const std::string& event, const Reader& at) {
      if (const int state = ReadTarget(at); state >= 0) transitions.push_back({event, state});
    });
    return transitions;
  }

  // ---- a state and its actions

  void ReadState(ScriptFile::State& state, const Reader& from) {
    if (!Object(from, {"do", "then", "on"})) return;
    _state = &state;
    const Json& json = from.json();
    if (const auto then = json.find("then"); then != json.end()) state.then = ReadTarget(from.At("then", *then));
    if (const auto actions = json.find("do"); actions != json.end()) ReadActions(from.At("do", *actions));
  }

  // Lists are read recursively: [{"Wait": 0.5}, "LifeRefill"] calls ReadAction with "Wait" and
  // 0.5, then with "LifeRefill" and that same string. Nested lists end up as one flat sequence in
  // the state.
  void ReadActions(const Reader& from) {
    const Json& json = from.json();
    if (json.is_string()) return ReadAction(json.get<std::string>(), from);
    if (json.is_object()) {
      for (const auto& [name, fields] : json.items()) ReadAction(name, from.At(name, fields));
    } else if (json.is_array()) {
      for (size_t i = 0; i < json.size(); ++i) ReadActions(from.At(std::to_string(i), json[i]));
    } else {
      from.Expected("actions");
    }
  }

  void ReadAction(const std::string& name, const Reader& from) {
    const ClassInfo* type = ClassInfo::Named(name, &ScriptAction::StaticClass());
    std::unique_ptr<ScriptAction> sample = type ? ScriptAction::Create(*type) : nullptr;
    if (!sample) return from.Wrong("there is no action " + name);
    // Added before its fields are read, because ReadField and ReadVariable work on actions.back().
    _state->actions.push_back({type, std::move(sample), from.Place(), {}, {}});

    const Json& json = from.json();
    // An object is taken as field names, so a first field whose own value is an object needs the
    // full form. A string equal to the action's name is its bare form and leaves the defaults.
    if (json.is_object()) {
      for (const auto& [key, value] : json.items())
        if (const Field* field = type->FindField(key))
          ReadField(*field, from.At(key, value));
        else
          from.At(key, value).Wrong(name + " has no such field");
    } else if (!json.is_string() || json != name) {
      if (const Field* first = FirstField(*type))
        ReadField(*first, from);
      else
        from.Wrong(name + " has no fields");
    }
  }

  static const Field* FirstField(const ClassInfo& type) {
    for (const ClassInfo* info = &type; info; info = info->base)
      if (!info->fields.empty()) return &info->fields[0];
    return nullptr;
  }

  void ReadField(const Field& field, const Reader& from) {
    if (&field.type == &TypeOf<UnreadField>()) return;
    ScriptFile::Action& action = _state->actions.back();
    void* value = field.In(Start(*action.sample));
    // Tested before the type, so "$gate" in an object field binds a variable instead of being
    // noted as a scene path. A leading $ means a variable in text fields too.
    if (from.json().is_string() && from.json().get_ref<const std::string&>().starts_with('$'))
      return ReadVariable(field, from);
    // Points into the JSON that the ScriptFile owns. The sample's field keeps its default; Make
    // reads the value into each copy.
    if (LeadsIntoScene(field.type)) return action.sceneFields.push_back({&field, &from.json(), from.Place()});
    field.type.read(value, from);
    if (&field.type == &TypeOf<ScriptEvent>()) FindEvent(*static_cast<ScriptEvent*>(value), from);
  }

  void ReadVariable(const Field& field, const Reader& from) {
    const std::string name = from.json().get<std::string>().substr(1);
    const auto variable = std::ranges::find(_script.variables, name, &ScriptVariable::name);
    if (variable == _script.variables.end()) return from.Wrong("there is no variable \"" + name + '"');
    // Make casts the field to ScriptValueBase, so fields that are no such wrapper must be turned
    // away here.
    if (field.type.kind != Kind::Other || !field.type.element) return from.Wrong("takes no variable");
    if (!variable->CanFill(*field.type.element))
      return from.Wrong("wants a " + std::string(field.type.element->name) + ", which $" + name + " is not");
    // An index, not a pointer, since the variables belong to each running script; the span given
    // to Make must keep the order of _script.variables.
    _state->actions.back().variables.emplace_back(&field, int(variable - _script.variables.begin()));
  }

  // The name may be an event of this state or of the whole script, a state, or an event of another state.
  void FindEvent(ScriptEvent& event, const Reader& from) const {
    const auto answers = [&event](const auto& on) {
      return std::ranges::find(on, event.name, &ScriptFile::Transition::event) != on.end();
    };
    // A name found in these two "on" tables wins over a state of the same name and leaves state at
    // -1.
    if (!event || answers(_state->on) || answers(_script.on)) return;
    event.state = FindState(event.name);
    // With states wait, open and done stored in that order, "done" gives 2. A name that only
    // another state's "on" holds is accepted with -1, since a Deferred callback may raise it once
    // that state is active.
    if (event.state >= 0 || std::ranges::any_of(_script.states, answers, &ScriptFile::State::on)) return;
    from.Wrong('"' + event.name + "\" leads nowhere: it is neither a state nor in \"on\"");
    event = {};
  }

  ScriptFile& _script;
  const Reader& _from;
  ScriptFile::State* _state = nullptr;
};

static const AssetFiles files(ScriptFile::StaticClass(), "scripts", ".json", &ScriptReader::Load);

}  // namespace engine
