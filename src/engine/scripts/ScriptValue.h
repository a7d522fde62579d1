#pragma once
#include "engine/classes/ValueType.h"
#include "engine/math/Colour.h"

namespace engine {

void Write(const Value& value, Json& to);

// One variable of a running script. It keeps the kind that the file gave it; numbers are all one kind.
struct ScriptVariable {
  std::string name;
  Value value;  // truth, number, text, point or object
  std::vector<Ref<Object>> objects;
  bool isList = false;
  bool isColour = false;  // its value is a text, "#rrggbbaa"

  void Declare(const Reader& from);
  void Read(const Reader& from);
  bool Set(const Value& from);  // false, and nothing is written, for a value of another kind
  bool CanFill(const ValueType& field) const;
};

// An event field of an action. It names a state, or an event that the script has a transition for in "on", or nothing.
struct ScriptEvent {
  std::string name;
  int state = -1;  // the index of the state that it names; -1 for an event of "on"
  explicit operator bool() const { return !name.empty(); }
};

// A field that files may hold and that nothing reads.
struct UnreadField {};
inline void Read(UnreadField&, const Reader&) {}
inline void Write(const UnreadField&, Json&) {}

struct ScriptValueBase {
  ScriptVariable* variable = nullptr;
};

bool IsNull(const Reader& from);
bool IsWholeNumber(const Reader& from);

// Converts the value of a variable or a default. One of another kind gives T{}.
template <class T>
T FromValue(const Value& value) {
  T result{};
  if constexpr (std::is_same_v<T, Value>) {
    result = value;
  } else if constexpr (std::is_same_v<T, Colour>) {
    if (const auto* text = std::get_if<std::string>(&value)) ParseColour(*text, result);
  } else if (const auto* number = std::get_if<float>(&value); number && std::is_enum_v<T>) {
    TypeOf<T>().set(&result, int(*number));
  } else {
    TypeOf<T>().set(&result, value);
  }
  return result;
}

template <class T>
inline constexpr bool kIsReference = !std::is_void_v<typename ReferenceTarget<T>::Type>;

// A field of an action that holds a value, a $variable, or null. Its initial value is the default, for a file that
// omits the field or says null. Assigning to it writes the variable:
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
  ScriptValue(T itsValue) : ScriptValue(itsValue, itsValue) {}
  ScriptValue(T itsValue, T whenNull) : _value(std::move(itsValue)), _whenNull(std::move(whenNull)), _given(true) {}
  ScriptValue(const char* text) requires std::is_same_v<T, std::string> : ScriptValue(std::string(text)) {}

  bool Given() const { return variable || _given; }
  explicit operator bool() const requires kIsReference<T> { return bool(T(*this)); }
  T operator->() const requires kIsReference<T> { return *this; }
  T Get() const { return *this; }
  operator T() const {
    if (!variable) return _value;
    if constexpr (std::is_same_v<T, std::vector<Ref<Object>>>)
      return variable->objects;
    else
      return FromValue<T>(variable->value);
  }
  ScriptValue& operator=(T value) {
    if (!variable) {
      _value = std::move(value);
      _given = true;
    } else if constexpr (std::is_same_v<T, Value>) {
      variable->Set(value);
    } else if constexpr (std::is_same_v<T, std::vector<Ref<Object>>>) {
      variable->objects = std::move(value);
    } else {
      variable->Set(TypeOf<T>().get(&value));
    }
    return *this;
  }

 private:
  template <class U>
  friend void Read(ScriptValue<U>& value, const Reader& from);
  template <class U>
  friend void Write(const ScriptValue<U>& value, Json& to);
  T _value{}, _whenNull{};
  bool _given = false;
};

template <class T>
void Read(ScriptValue<T>& value, const Reader& from) {
  value._value = value._whenNull;
  value._given = !IsNull(from);
  if constexpr (std::is_enum_v<T>) {  // by its number instead of its name
    if (IsWholeNumber(from)) {
      int number = 0;
      TypeOf<int>().read(&number, from);
      value._value = T(number);
      return;
    }
  }
  if (value._given) TypeOf<T>().read(&value._value, from);
}
template <class T>
void Write(const ScriptValue<T>& value, Json& to) {
  if (value._given) TypeOf<T>().write(&value._value, to);
}
void Read(ScriptEvent& event, const Reader& from);
void Write(const ScriptEvent& event, Json& to);

}  // namespace engine
