/*
 * Turns a text such as "NewMainMenu.SelectPage 2" into a call on a live object, runs it, and
 * writes it back as text. Read splits the text, finds the object and has Takes check that
 * something there accepts the operation. A call with a class keeps the object, not the component,
 * and looks the component up again each time it runs. The TypeOf functions describe a single call
 * and a list of calls for reading, writing and copying.
 */
#include "engine/scene/BoundEvent.h"

#include <nlohmann/json.hpp>

namespace engine {

static const OperationName kSetActive("SetActive");  // the one operation that objects have themselves

void BoundCall::operator()() const {
  // A call whose object was not found, or is gone, does nothing.
  if (!object) return;
  if (!type && operation == kSetActive) return object->SetActive(std::get<bool>(argument));
  // An empty argument becomes a list of length zero, not one empty value.
  const std::span<const Value> arguments(&argument, Empty(argument) ? 0 : 1);
  if (!type) {
    object->Send(operation, arguments);
    return;
  }
  if (Component* component = object->Get(*type)) Call(*component, operation, arguments);
}

// ---- how it is written

static Value ArgumentIn(const std::string& text) {
  // Parsing without exceptions lets plain words through: "true" gives a bool, "2" an int, "2.5" a
  // float, and whatever is none of these stays the text as it was written.
  const Json json = Json::parse(text, nullptr, false);
  if (json.is_boolean()) return json.get<bool>();
  if (json.is_number_integer()) return json.get<int>();
  if (json.is_number()) return json.get<float>();
  return text;
}

// Makes the same choices as BoundCall::operator(), so a change to one needs the same change in the
// other.
static bool Takes(const BoundCall& call) {
  const std::vector<Value> arguments(Empty(call.argument) ? 0 : 1, call.argument);
  if (call.type) return call.type->Find(call.operation, arguments);
  if (call.operation == kSetActive) return std::holds_alternative<bool>(call.argument);
  return std::ranges::any_of(call.object->Components(),
                             [&](const auto& one) { return one->Class().Find(call.operation, arguments); });
}

void Read(BoundCall& call, const Reader& from) {
  std::string text;
  TypeOf<std::string>().read(&text, from);
  // Skips leading ".." steps, so that their dots are not taken for the one before the operation.
  // In "../question.SetActive true" begin becomes 3, the dot is found at 11 and the space at 21,
  // which gives "../question", "SetActive" and "true".
  size_t begin = 0;
  while (text.compare(begin, 2, "..") == 0) begin += 2 + (text.compare(begin + 2, 1, "/") == 0);
  const size_t dot = text.find('.', begin);
  if (dot == text.npos) return from.Expected("\"Class.Operation\" or \"path/to/object.Operation\"");
  const size_t end = std::min(text.find(' ', dot), text.size());
  const std::string target = text.substr(0, dot);

  call = {};
  call.operation = OperationName(text.substr(dot + 1, end - dot - 1));
  if (end < text.size()) call.argument = ArgumentIn(text.substr(end + 1));
  call.object = from.Home();
  call.type = ClassInfo::Named(target);
  // A class is looked for from the home object upwards, and the nearest object that has it wins.
  // If even the root lacks it, the object ends up null.
  if (call.type)
    while (call.object && !call.object->Get(*call.type)) call.object = call.object->Parent();
  else
    call.object = from.Home()->Child(target);
  if (!call.object) return from.Wrong("there is no " + target);
  if (!Takes(call)) from.Wrong(target + " does not take this call");
}

void Write(const BoundCall& call, Json& to) {
  std::string text = call.type ? call.type->name : call.object ? call.object->name : "";
  text += "." + call.operation.Text();
  if (!Empty(call.argument)) text += " " + TextOf(call.argument);
  to = text;
}

// In a copied tree, the calls lead to the copy's objects.
template <>
const ValueType& TypeOf<BoundCall>() {
  static const ValueType type = [] {
    ValueType call = MakeType<BoundCall>();
    call.name = "call";
    call.copy = [](void* to, const void* from) {
      auto& copy = *static_cast<BoundCall*>(to);
      const auto& original = *static_cast<const BoundCall*>(from);
      copy = original;
      // Must follow the assignment, which would otherwise put the original's object back.
      TypeOf<Ref<Object>>().copy(&copy.object, &original.object);
    };
    return call;
  }();
  return type;
}

// ---- events

void BoundEvent::operator()() const {
  // Loops over a copy, because a call may change or clear the list while it runs.
  for (const BoundCall& call : std::vector(calls)) call();
  Event<>::operator()();
}

void BoundEvent::Clear() {
  calls.clear();
  Event<>::Clear();
}

template <>
const ValueType& TypeOf<BoundEvent>() {
  static const ValueType type = [] {
    using Calls = std::vector<BoundCall>;
    ValueType event;
    event.kind = Kind::List;
    event.name = "calls";
    event.element = &TypeOf<BoundCall>();
    // Reading, writing and copying touch the calls alone, so handlers added by code stay out of
    // files and copies.
    event.read = [](void* value, const Reader& from) {
      TypeOf<Calls>().read(&static_cast<BoundEvent*>(value)->calls, from);
    };
    event.write = [](const void* value, Json& to) {
      TypeOf<Calls>().write(&static_cast<const BoundEvent*>(value)->calls, to);
    };
    event.copy = [](void* to, const void* from) {
      TypeOf<Calls>().copy(&static_cast<BoundEvent*>(to)->calls, &static_cast<const BoundEvent*>(from)->calls);
    };
    // The list has no form as a single Value: get gives an empty one and set refuses.
    event.get = [](const void*) { return Value(); };
    event.set = [](void*, const Value&) { return false; };
    return event;
  }();
  return type;
}

}  // namespace engine
