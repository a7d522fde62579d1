/*
 * Gives actions their way back into the script and variables their types. Finish() and events with
 * a known state ask first whether the action is still current, then may change the state before
 * they return. Leave() closes what an action opened. A variable takes its type from the JSON it is
 * declared with, and later reads and assignments go through that type.
 */
#include "engine/scripts/ScriptAction.h"

#include <nlohmann/json.hpp>

#include "engine/scripts/LevelScript.h"
#include "engine/scripts/ScriptCall.h"

namespace engine {
DESCRIBE(ScriptAction, FAMILY)

std::unique_ptr<ScriptAction> ScriptAction::Create(const ClassInfo& type) {
  // Actions from a table are cloned from their sample; others come from their class. The result is
  // null for a class that cannot be made. The cast needs a type that derives from ScriptAction.
  if (const CallAction* row = CallAction::SampleOf(type)) return row->Clone();
  return std::unique_ptr<ScriptAction>(type.make ? static_cast<ScriptAction*>(type.make().release()) : nullptr);
}

Object& ScriptAction::Owner() const { return _script->Host(); }

void ScriptAction::Finish() {
  if (_finished || !_script->Current(*this)) return;
  _finished = true;
  _script->GoOnIfFinished();
}

void ScriptAction::Raise(const ScriptEvent& event) {
  if (event.state < 0) {
    // An event without a known state goes to the script by name, even if this action is no longer
    // current. An empty one does nothing.
    if (event) _script->Send(event.name);
  } else if (_script->Current(*this)) {
    _script->Go(event.state);
  }
}

void ScriptAction::Finish(const ScriptEvent& event) {
  const uint32_t visit = _script->_visit;
  Raise(event);
  // Without this test, an event raised from a listener that led back into this state would finish
  // the action's new visit.
  if (_script->_visit == visit) Finish();
}

Callback<> ScriptAction::Deferred(const ScriptEvent& event) {
  // Unlike Raise(), this still changes the state after the action was left, provided the script is
  // in some state. It keeps event by reference, so pass a field of the action.
  return {this, [this, &event] {
            if (event.state < 0) return Raise(event);
            if (_script->_state >= 0) _script->Go(event.state);
          }};
}

SequenceHandle ScriptAction::FinishAfter(Sequence sequence) {
  return _script->Start(AwaitAndFinish(std::move(sequence)));
}

// Taken by value, so that this coroutine's frame owns the awaited sequence until it ends.
Sequence ScriptAction::AwaitAndFinish(Sequence sequence) {
  co_await sequence;
  Finish();
}

// Ends the listeners first, since an exit step may raise their events.
void ScriptAction::Leave() {
  // A listener for a single call that has not yet expired outlives the state; the rest end here.
  const auto ends = [](const auto& listener) { return !listener->once || listener->Expired(); };
  for (const auto& listener : _listeners)
    if (ends(listener)) listener->Expire();
  std::erase_if(_listeners, ends);
  // Taken out before the call, so that it runs once per visit.
  if (const auto step = std::exchange(_atExit, nullptr)) step();
  Exit();
}

void ScriptAction::Warn(std::string_view text) const {
  engine::Warn(std::string(text) + " (script " + _script->script->path + ", state " + std::string(_script->State()) +
               ")");
}

bool ScriptAction::WarnIfBlank(std::string_view id, std::string_view field, std::string_view label) const {
  if (!id.empty()) return false;
  const std::string action(label.empty() ? Class().name : label);
  Warn(std::string(kRuntime) + " Action " + action + " - " + std::string(field) + " is blank");
  return true;
}

// ---- fields

// Calls back with the content of the value as its own type.
template <class V, class F>
static void Open(V& value, F call) {
  std::visit(
      [&call](auto& own) {
        using T = std::remove_cvref_t<decltype(own)>;
        // For these kinds call is not made: Set() then returns false and Write() leaves its JSON
        // as it was.
        constexpr bool kNever = std::is_same_v<T, std::monostate> || std::is_same_v<T, Ref<Described>>;
        if constexpr (!kNever && !std::is_same_v<T, RecordValue>) call(own, TypeOf<T>());
      },
      value);
}

static bool IsColourText(const Json& json) {
  Colour colour;
  return json.is_string() && ParseColour(json.get<std::string>(), colour);
}

void ScriptVariable::Declare(const Reader& from) {
  // The kind of JSON fixes the type: 3 becomes a float, null an object reference, [1, 2, 3] a
  // vector, while [] or ["a"] makes a list.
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
  // Set before Read(), which checks later texts against it. A colour stays a string in value.
  isColour = IsColourText(json);
  Read(from);
}

void ScriptVariable::Read(const Reader& from) {
  if (isList) return TypeOf<decltype(objects)>().read(&objects, from);
  if (isColour && !IsColourText(from.json())) return from.Expected("a colour, \"#rrggbb\"");
  Open(value, [&](auto& own, const ValueType& type) { type.read(&own, from); });
}

bool ScriptVariable::Set(const Value& from) {
  bool done = false;
  Open(value, [&](auto& own, const ValueType& type) { done = type.set(&own, from); });
  return done;
}

bool ScriptVariable::CanFill(const ValueType& field) const {
  if (isList) return &field == &TypeOf<decltype(objects)>();
  if (&field == &TypeOf<Colour>()) return isColour;
  const bool number = std::holds_alternative<float>(value);
  // Numbers are held as floats, so whole-number and enum fields are allowed explicitly.
  return &field == &TypeOf<Value>() || engine::MatchScore(field, value) ||
         (number && (field.kind == Kind::Int || field.kind == Kind::Enum));
}

bool IsNull(const Reader& from) { return from.json().is_null(); }
// True for 3, false for 3.0.
bool IsWholeNumber(const Reader& from) { return from.json().is_number_integer(); }

void Write(const Value& value, Json& to) {
  Open(value, [&to](const auto& own, const ValueType& type) { type.write(&own, to); });
}

void Read(ScriptEvent& event, const Reader& from) {
  // Cleared first, so that null gives an empty event and no earlier state remains.
  event = {};
  if (!IsNull(from)) TypeOf<std::string>().read(&event.name, from);
}
void Write(const ScriptEvent& event, Json& to) { to = event.name; }

}  // namespace engine
