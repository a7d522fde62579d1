#pragma once
#include "engine/classes/ValueType.h"

namespace engine {

void Write(const Value& value, Json& to);

// One variable of a running script. It keeps the kind that the file gave it; numbers are all one kind.
struct ScriptVariable {
  std::string name;
  Value value;  // truth, number, text, point or object
  std::vector<Ref<Object>> objects;
  bool isList = false;

  void Declare(const Reader& from);
  void Read(const Reader& from);
  bool Set(const Value& from);  // false: another kind, and nothing was written
  bool Suits(const ValueType& field) const;
};

// A field that names what follows: a state, or an event that the script answers in "on". Where the author says nothing,
// nothing follows.
struct ScriptEvent {
  std::string name;
  int state = -1;  // where it leads from its own state, unless the event is answered in "on"
  explicit operator bool() const { return !name.empty(); }
};

struct ScriptValueBase {
  ScriptVariable* variable = nullptr;
};

bool IsNull(const Reader& from);

template <class T>
inline constexpr bool kIsReference = !std::is_void_v<typename ReferenceTarget<T>::Type>;

// A field of an action in which the author writes a value, a $variable, or nothing. What it starts with holds when the
// file doesn't name it. An action reads it when it runs, and answers by writing to it:
//
//   ScriptValue<float> seconds = 1;
//   ScriptValue<bool> isOpen;
//   ...
//   _left = seconds;
//   isOpen = true;
template <class T>
class ScriptValue : public ScriptValueBase {
 public:
  using Wrapped = T;  // tells the registry what is in it

  ScriptValue() = default;
  ScriptValue(T itsValue) : _value(std::move(itsValue)), _given(true) {}
  ScriptValue(const char* text) requires std::is_same_v<T, std::string> : ScriptValue(std::string(text)) {}

  bool Given() const { return variable || _given; }
  explicit operator bool() const requires kIsReference<T> { return bool(T(*this)); }
  T operator->() const requires kIsReference<T> { return *this; }
  T Or(T otherwise) const { return Given() ? T(*this) : std::move(otherwise); }
  operator T() const {
    if (!variable) return _value;
    if constexpr (std::is_same_v<T, Value>) return variable->value;
    T result{};
    if constexpr (std::is_same_v<T, std::vector<Ref<Object>>>)
      result = variable->objects;
    else
      TypeOf<T>().set(&result, variable->value);
    return result;
  }
  ScriptValue& operator=(T value) {
    if (!variable)
      _value = std::move(value), _given = true;
    else if constexpr (std::is_same_v<T, Value>)
      variable->Set(value);
    else if constexpr (std::is_same_v<T, std::vector<Ref<Object>>>)
      variable->objects = std::move(value);
    else
      variable->Set(TypeOf<T>().get(&value));
    return *this;
  }

 private:
  template <class U>
  friend void Read(ScriptValue<U>& value, const Reader& from);
  template <class U>
  friend void Write(const ScriptValue<U>& value, Json& to);
  T _value{};
  bool _given = false;
};

template <class T>
void Read(ScriptValue<T>& value, const Reader& from) {
  value = ScriptValue<T>();
  value._given = !IsNull(from);
  if (value._given) TypeOf<T>().read(&value._value, from);
}
template <class T>
void Write(const ScriptValue<T>& value, Json& to) {
  if (value._given) TypeOf<T>().write(&value._value, to);
}
void Read(ScriptEvent& event, const Reader& from);
void Write(const ScriptEvent& event, Json& to);

}  // namespace engine
