#pragma once
#include <cstddef>
#include <cstring>
#include <memory>
#include <stdexcept>
#include <unordered_map>

#include "engine/base/Log.h"
#include "engine/classes/Described.h"
#include "engine/classes/ValueType.h"

namespace engine {
class Component;

// The name of an operation, turned into a number once, so that calling one that nobody has costs nothing.
class OperationName {
 public:
  OperationName() = default;
  explicit OperationName(std::string_view name);
  const std::string& Text() const;
  explicit operator bool() const { return _number; }
  bool operator==(const OperationName&) const = default;
  int Number() const { return _number; }

 private:
  int _number = 0;
};

struct Field {
  std::string_view name;
  std::ptrdiff_t offset;
  const ValueType& type;

  void* In(void* object) const { return static_cast<std::byte*>(object) + offset; }
  const void* In(const void* object) const { return static_cast<const std::byte*>(object) + offset; }
};

// How well a value fits a parameter, for choosing among overloads. 0: it can't be passed.
int MatchScore(const ValueType& parameter, const Value& value);

struct Operation {
  OperationName name;
  std::vector<const ValueType*> parameters;
  const ValueType* result = nullptr;
  void (*run)(const Operation& self, Described& on, const Value* arguments, Value* result) = nullptr;
  alignas(8) std::byte method[16] = {};

  // The sum for all arguments. 0: it can't be called with them.
  int MatchScore(std::span<const Value> arguments) const;
};

struct WrongArgument : std::invalid_argument {
  using invalid_argument::invalid_argument;
};

// Calls one engine callback, such as Tick, on a list of components of one class. Null entries are skipped.
using CallAll = void (*)(Component* const* list, size_t count);

// Which engine callbacks a class overrides; found out when it is registered.
struct Hooks {
  CallAll tick = nullptr, lateTick = nullptr, step = nullptr;
  bool contacts = false, stays = false, bumps = false;
};

// What the registry knows about a class: how to make one, its authored fields, its operations callable by name.
class ClassInfo {
 public:
  std::string name;
  std::string savedName;  // its name in saved files; the class name unless SAVED_AS gives another
  const ClassInfo* base = nullptr;
  const ClassInfo* family = nullptr;  // the base whose subclasses have a namespace of their own (see FAMILY); inherited
  int number = 0;
  int updateOrder = 0;  // the lowest is updated first, classes with the same one by name; subclasses inherit it
  std::unique_ptr<Described> (*make)() = nullptr;  // null for abstract classes and records
  Hooks hooks;
  std::vector<Field> fields;          // its own, without the base's
  std::vector<Operation> operations;  // likewise

  bool Is(const ClassInfo& other) const;
  const Field* FindField(std::string_view name) const;  // also the base's
  // All operations of that name, the nearest class first.
  std::span<const Operation* const> Find(OperationName name) const;
  const Operation* Find(OperationName name, std::span<const Value> arguments) const;

  static const ClassInfo* Named(std::string_view name, const ClassInfo* family = nullptr);  // or by its saved name
  static const std::vector<ClassInfo*>& All();

  // ---- for DESCRIBE
  template <class Self, class C, class T>
  void AddField(std::string_view fieldName, T C::*member) {
    T Self::*own = member;
    std::ptrdiff_t offset;
    static_assert(sizeof own == sizeof offset);
    std::memcpy(&offset, &own, sizeof offset);
    fields.push_back({fieldName, offset + OffsetOf<Self>(), TypeOf<T>()});
  }
  template <class C, class R, class... A>
  void AddCall(std::string_view callName, R (C::*method)(A...)) {
    AddMethod<C, R, A...>(callName, method);
  }
  template <class C, class R, class... A>
  void AddCall(std::string_view callName, R (C::*method)(A...) const) {
    AddMethod<C, R, A...>(callName, method);
  }
  template <class R, class... A>
  void AddCall(std::string_view callName, R (*function)(A...)) {
    AddMethod<void, R, A...>(callName, function);
  }
  static ClassInfo& Register(std::unique_ptr<ClassInfo> info);

 private:
  template <class T>
  static std::ptrdiff_t OffsetOf() {
    if constexpr (std::is_base_of_v<Described, T>) {
      // Objects are passed as Described, whose address need not be that of the derived class.
      auto* probe = reinterpret_cast<T*>(alignof(std::max_align_t) * 64);
      return reinterpret_cast<std::byte*>(probe) - reinterpret_cast<std::byte*>(static_cast<Described*>(probe));
    }
    return 0;
  }

  // Converts an argument that arrives as a Value into the method's parameter type.
  template <class A>
  struct Passed {
    using Plain = std::remove_cvref_t<A>;
    using Type = std::conditional_t<std::is_pointer_v<Plain>, Ref<std::remove_cv_t<std::remove_pointer_t<Plain>>>,
                                    std::conditional_t<std::is_same_v<Plain, std::string_view>, std::string, Plain>>;
  };
  template <class C>
  static C& As(Described& object) {
    if constexpr (std::is_base_of_v<Described, C>)
      return static_cast<C&>(object);
    else
      return dynamic_cast<C&>(object);  // a method of an interface
  }
  template <class T>
  static T From(const Value& value) {
    T result{};
    if (!TypeOf<T>().set(&result, value))
      throw WrongArgument("expected " + std::string(TypeOf<T>().name) + " instead of " + TextOf(value));
    return result;
  }
  // A text is handed to a method that only reads it without a copy, so that a clip's events allocate nothing.
  struct TextArgument {
    const std::string* given;
    std::string converted;
    operator const std::string&() const { return given ? *given : converted; }
  };
  template <class A>
  static auto Argument(const Value& value) {
    if constexpr (std::is_same_v<A, const std::string&>) {
      const auto* given = std::get_if<std::string>(&value);
      return TextArgument{given, given ? std::string() : From<std::string>(value)};
    } else {
      return From<typename Passed<A>::Type>(value);
    }
  }
  template <class C, class R, class... A, class Method>
  void AddMethod(std::string_view callName, Method method) {
    Operation operation;
    operation.name = OperationName(callName);
    operation.parameters = {&TypeOf<typename Passed<A>::Type>()...};
    if constexpr (!std::is_void_v<R>) operation.result = &TypeOf<typename Passed<R>::Type>();
    static_assert(sizeof method <= sizeof operation.method);
    std::memcpy(operation.method, &method, sizeof method);
    operation.run = [](const Operation& self, Described& on, [[maybe_unused]] const Value* arguments, Value* result) {
      Method method;
      std::memcpy(&method, self.method, sizeof method);
      auto call = [&]<size_t... I>(std::index_sequence<I...>)->R {
        if constexpr (std::is_void_v<C>)
          return method(Argument<A>(arguments[I])...);
        else
          return (As<C>(on).*method)(Argument<A>(arguments[I])...);
      };
      if constexpr (std::is_void_v<R>) {
        call(std::index_sequence_for<A...>());
      } else {
        const typename Passed<R>::Type answer = call(std::index_sequence_for<A...>());
        if (result) *result = TypeOf<typename Passed<R>::Type>().get(&answer);
      }
    };
    operations.push_back(std::move(operation));
  }

  mutable std::unordered_map<int, std::vector<const Operation*>> _found;
};

// Calls an operation by name. Returns false if the object has none of that name that takes these arguments.
// What the operation throws is reported, not passed on.
bool Call(Described& on, OperationName name, std::span<const Value> arguments = {}, Value* result = nullptr);

}  // namespace engine
