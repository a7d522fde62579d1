#pragma once
#include <functional>
#include <tuple>

#include "engine/scripts/ScriptAction.h"

namespace engine {

// A field of a row: its name, its value where the file omits it and, if that differs, where the file says null.
struct CallField {
  CallField(const char* itsName) : name(itsName) {}
  CallField(const char* itsName, Value itsValue) : name(itsName), value(itsValue), whenNull(std::move(itsValue)) {}
  CallField(const char* itsName, Value itsValue, Value itsNull)
      : name(itsName), value(std::move(itsValue)), whenNull(std::move(itsNull)) {}
  std::string_view name;
  Value value, whenNull;
  bool unread = false;
};
CallField Unread(const char* name);  // a field that files may hold and the row has no parameter for; these come last

// Base of all rows, whatever parameters their functions take.
class CallAction : public ScriptAction {
 public:
  const ClassInfo& Class() const override { return *_type; }
  Help About() const override { return _help; }
  static const CallAction* SampleOf(const ClassInfo& type);  // null unless the type is a row
  virtual std::unique_ptr<CallAction> Clone() const = 0;

 protected:
  using Named = std::span<const CallField>;
  virtual void AddFields(ClassInfo& type, Named& named) = 0;  // takes the names that it uses from the front
  void AddField(ClassInfo& type, Named& named, const void* field, const ValueType& kind) const;

  void Add(ClassInfo&, Named&, std::monostate) const {}
  void Add(ClassInfo& type, Named& named, ScriptEvent& event) const;
  template <class T>
  void Add(ClassInfo& type, Named& named, ScriptValue<T>& field) const {
    if (!named.empty() && !Empty(named[0].value))
      field = ScriptValue<T>(FromValue<T>(named[0].value), FromValue<T>(named[0].whenNull));
    AddField(type, named, &field, TypeOf<ScriptValue<T>>());
  }

 private:
  friend struct ScriptTable;
  const ClassInfo* _type = nullptr;
  Help _help;
  UnreadField _unread;
};

// The field that serves a parameter of a row's function.
template <class Parameter>
struct FieldFor : std::type_identity<ScriptValue<std::remove_cvref_t<Parameter>>> {};
template <class T>
struct FieldFor<ScriptValue<T>&> : std::type_identity<ScriptValue<T>> {};
template <>
struct FieldFor<const ScriptEvent&> : std::type_identity<ScriptEvent> {};
template <>
struct FieldFor<ScriptAction&> : std::type_identity<std::monostate> {};

template <class R, class... A>
class CallActionOf : public CallAction {
 public:
  explicit CallActionOf(std::function<R(A...)> call) : _call(std::move(call)) {}
  std::unique_ptr<CallAction> Clone() const override { return std::make_unique<CallActionOf>(*this); }

 protected:
  void AddFields(ClassInfo& type, Named& named) override {
    std::apply([&](auto&... field) { (Add(type, named, field), ...); }, _fields);
    if (std::is_same_v<R, bool> && named.size() >= 2) {
      Add(type, named, _yes);
      Add(type, named, _no);
    }
    if (!std::is_void_v<R> && !named.empty()) Add(type, named, _answer);
  }
  void Enter() override {
    const auto call = [this](auto&... field) { return _call(Argument(field)...); };
    if constexpr (std::is_void_v<R>) {
      std::apply(call, _fields);
    } else {
      const R answer = std::apply(call, _fields);
      _answer = answer;
      if constexpr (std::is_same_v<R, bool>) Raise(answer ? _yes : _no);
    }
    if (!(std::is_same_v<A, ScriptAction&> || ...)) Finish();
  }

 private:
  ScriptAction& Argument(std::monostate&) { return *this; }
  template <class T>
  T& Argument(T& field) {
    return field;
  }

  std::function<R(A...)> _call;
  std::tuple<typename FieldFor<A>::type...> _fields;
  ScriptValue<std::conditional_t<std::is_void_v<R>, bool, R>> _answer;
  ScriptEvent _yes, _no;
};

// A script action as a row: name, text in docs/actions.md, fields, and the function that its enter step calls.
// The fields name the function's parameters in order. A parameter is
//   a value                the field's value at this moment
//   ScriptValue<T>&        the field itself, to write to its variable or to read it later
//   const ScriptEvent&     an event field
//   ScriptAction&          no field, but the action. Such a row finishes only when it calls Finish.
// Further fields take what the function returns: a variable; for a bool also two events before it, the first for true.
//
//   {"LifeRefill", "Fills the life.", [] { Life().Refill(); }},
//   {"GetLife", "Stores the life.", {"output"}, [] { return Life().Current(); }},
//   {"IsRich", "Branches on the tears.", {{"tears", 100}, "yes", "no"}, [](float tears) { return Tears() >= tears; }},
//   {"Rested", "Waits for a rest.", {"onSuccess"}, [](ScriptAction& action, const ScriptEvent& rested) {
//      action.Listen(Core::Logic->OnUsePrieDieu, [&] { action.Finish(rested); });
//    }},
struct ScriptCall {
  template <class F>
  ScriptCall(const char* itsName, const char* itsText, F call) : ScriptCall(itsName, itsText, {}, std::move(call)) {}
  template <class F>
  ScriptCall(const char* itsName, const char* itsText, std::initializer_list<CallField> itsFields, F call)
      : name(itsName), text(itsText), fields(itsFields) {
    if constexpr (requires { +call; })
      sample = Make(std::function(+call));  // rows with the same parameters then share their code
    else
      sample = Make(std::function(std::move(call)));
  }

  const char *name, *text;
  std::vector<CallField> fields;
  std::shared_ptr<CallAction> sample;

 private:
  template <class R, class... A>
  static std::unique_ptr<CallAction> Make(std::function<R(A...)> call) {
    return CallActionOf<R, A...>(std::move(call)).Clone();
  }
};

// Registers rows under a heading of docs/actions.md. Files may also call a row by its full name, "prefix.Name".
struct ScriptTable {
  ScriptTable(const char* subject, std::string_view prefix, std::span<const ScriptCall> rows);
};

}  // namespace engine
