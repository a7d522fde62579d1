#include "engine/scripts/ScriptAction.h"

#include <nlohmann/json.hpp>

#include "engine/scripts/LevelScript.h"

namespace engine {
DESCRIBE(ScriptAction, FAMILY)

Object& ScriptAction::Owner() const { return _script->Host(); }

void ScriptAction::Finish() {
  if (_finished || !_script->Current(*this)) return;
  _finished = true;
  _script->GoOnIfFinished();
}

void ScriptAction::Raise(const ScriptEvent& event) {
  if (event.state < 0) {
    if (event) _script->Send(event.name);
  } else if (_script->Current(*this)) {
    _script->Go(event.state);
  }
}

// ---- fields

// Calls back with what is in the value, as its own type.
template <class V, class F>
static void Open(V& value, F call) {
  std::visit(
      [&call](auto& own) {
        using T = std::remove_cvref_t<decltype(own)>;
        constexpr bool kNever = std::is_same_v<T, std::monostate> || std::is_same_v<T, Ref<Described>>;
        if constexpr (!kNever && !std::is_same_v<T, RecordValue>) call(own, TypeOf<T>());
      },
      value);
}

void ScriptVariable::Declare(const Reader& from) {
  const Json& json = from.json();
  if (json.is_boolean())
    value = false;
  else if (json.is_number())
    value = 0.f;
  else if (json.is_string())
    value = std::string();
  else if (json.is_null())
    value = Ref<Object>();
  else if (json.is_array() && !json.empty() && json[0].is_number())
    value = glm::vec3(0);
  else
    isList = true;
  Read(from);
}

void ScriptVariable::Read(const Reader& from) {
  if (isList) return TypeOf<decltype(objects)>().read(&objects, from);
  Open(value, [&](auto& own, const ValueType& type) { type.read(&own, from); });
}

bool ScriptVariable::Set(const Value& from) {
  bool done = false;
  Open(value, [&](auto& own, const ValueType& type) { done = type.set(&own, from); });
  return done;
}

bool ScriptVariable::Suits(const ValueType& field) const {
  if (isList) return &field == &TypeOf<decltype(objects)>();
  const bool number = std::holds_alternative<float>(value);
  return &field == &TypeOf<Value>() || engine::Suits(field, value) ||
         (number && (field.kind == Kind::Whole || field.kind == Kind::Enumeration));
}

bool IsNull(const Reader& from) { return from.json().is_null(); }

void Write(const Value& value, Json& to) {
  Open(value, [&to](const auto& own, const ValueType& type) { type.write(&own, to); });
}

void Read(ScriptEvent& event, const Reader& from) {
  event = {};
  if (!IsNull(from)) TypeOf<std::string>().read(&event.name, from);
}
void Write(const ScriptEvent& event, Json& to) { to = event.name; }

}  // namespace engine
