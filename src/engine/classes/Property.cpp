/*
 * Turns a name into direct pointers once, in the constructor, so that Get and Set later run
 * without searching the class again: a field wins, and otherwise a getter and a setter are sought
 * separately, so either may be missing. Without a match Get answers an empty Value and Set does
 * nothing. The other functions compare or test Values for conditions, with int and float meeting
 * as numbers.
 */
#include "engine/classes/Property.h"

#include <optional>

#include "engine/scene/Object.h"

namespace engine {

// Finds the operation "Locked", or with its verb "GetLocked", that has so many parameters.
static const Operation* Find(const ClassInfo& in, std::string_view verb, std::string_view name, size_t parameters) {
  std::string withVerb = std::string(verb) + std::string(name);
  // The name must not be empty, which the constructor sees to: "Get" and "locked" give
  // "Getlocked", and index 3 is raised to make "GetLocked".
  withVerb[verb.size()] = char(std::toupper(withVerb[verb.size()]));
  // The name as written is tried before the one with the verb. Without parameters a result is
  // required, so an action that returns nothing is not taken for a getter.
  for (const std::string_view tried : {name, std::string_view(withVerb)})
    for (const Operation* operation : in.Find(OperationName(tried)))
      if (operation->parameters.size() == parameters && (parameters || operation->result)) return operation;
  return nullptr;
}

Property::Property(const ClassInfo& of, std::string_view name) {
  if (name.empty()) return;
  _field = of.FindField(name);
  if (_field) {
    _reads = _writes = &_field->type;
    return;
  }
  _getter = Find(of, "Get", name, 0);
  _setter = Find(of, "Set", name, 1);
  if (_getter) _reads = _getter->result;
  if (_setter) _writes = _setter->parameters[0];
}

Value Property::Get(Described& of) const {
  if (_field) return _field->type.get(_field->In(&of));
  Value result;
  if (_getter) _getter->run(*_getter, of, nullptr, &result);
  return result;
}

void Property::Set(Described& of, const Value& value) const {
  if (_field)
    _field->type.set(_field->In(&of), value);
  else if (_setter)
    _setter->run(*_setter, of, &value, nullptr);
}

Relation RelationFrom(std::string_view sign) {
  constexpr std::string_view kSigns[] = {"", "==", "!=", "<", "<=", ">", ">="};
  // The position is the enum's number, so both must keep the same order: "<=" is at 4, which is
  // AtMost.
  for (int i = 1; i < 7; ++i)
    if (sign == kSigns[i]) return Relation(i);
  return Relation::None;
}

bool Orders(Relation relation) { return relation > Relation::Unequal; }

static std::optional<double> NumberIn(const Value& value) {
  if (const auto* number = std::get_if<float>(&value)) return *number;
  if (const auto* number = std::get_if<int>(&value)) return float(*number);
  return {};
}

bool Holds(const Value& left, Relation is, const Value& right) {
  const std::optional<double> a = NumberIn(left), b = NumberIn(right);
  if (a && b) return Holds(*a, is, *b);
  // For values that aren't both numbers, equality also needs the same kind, so true and 1 differ,
  // and an order such as < is false.
  return !Orders(is) && (left == right) == (is == Relation::Equal);
}

bool Holds(double left, Relation is, double right) {
  if (!Orders(is)) return (left == right) == (is == Relation::Equal);
  if (is == Relation::Less) return left < right;
  if (is == Relation::AtMost) return left <= right;
  return is == Relation::More ? left > right : left >= right;
}

bool Holds(const Value& value) {
  struct Answer {
    bool operator()(std::monostate) const { return false; }
    bool operator()(bool truth) const { return truth; }
    bool operator()(const std::string& text) const { return !text.empty(); }
    bool operator()(const Ref<Object>& object) const { return bool(object); }
    bool operator()(const Ref<Described>& described) const { return bool(described); }
    bool operator()(int whole) const { return whole != 0; }
    bool operator()(float number) const { return number != 0; }
    bool operator()(const glm::vec3&) const { return true; }
    bool operator()(const RecordValue&) const { return true; }
  };
  return std::visit(Answer(), value);
}

Value Example(const ValueType& type) {
  switch (type.kind) {
    case Kind::Bool:
      return false;
    case Kind::Int:
    case Kind::Enum:
      return 0;
    case Kind::Float:
      return 0.f;
    case Kind::String:
      return std::string();
    case Kind::Vector:
      return glm::vec3(0);
    case Kind::Object:
      return Ref<Object>();
    case Kind::Reference:
      return Ref<Described>();
    case Kind::Record:
      // This record carries its type but no data. A record's set copies from the data, so it must
      // not be given this one.
      return RecordValue{type.about(), nullptr};
    default:
      return {};
  }
}

}  // namespace engine
