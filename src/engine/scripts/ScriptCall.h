#pragma once
#include <tuple>

#include "engine/scripts/ScriptAction.h"

namespace engine {

// A field of a row: its name, and what holds where the author says nothing.
struct CallField {
  CallField(const char* itsName) : name(itsName) {}
  CallField(const char* itsName, Value itsValue) : name(itsName), value(std::move(itsValue)) {}
  std::string_view name;
  Value value;
};

template <class F, class = decltype(&F::operator())>
class CallAction;

// Script actions that only call something, as rows of a table. The fields are the function's parameters in their
// order. What follows them takes the answer: a variable, or for a truth two events, the first for true; or all three.
//
//   static const engine::ScriptCall calls[] = {
//       {"LifeRefill", [] { Life().Refill(); }},
//       {"MapRevealSecret", {"mapId", "secretId", {"enableSecret", true}},
//        [](std::string map, std::string secret, bool on) { Map().Reveal(map, secret, on); }},
//       {"GetLife", {"output"}, [] { return Life().Current(); }},
//       {"CheckAchievement", {"achievementId", "achievementGranted", "achievementNotGranted"},
//        [](std::string id) { return Achievements().Granted(id); }},
//   };
struct ScriptCall {
  template <class F>
  ScriptCall(const char* name, F) {
    CallAction<F>::Register(name, {});
  }
  template <class F>
  ScriptCall(const char* name, std::initializer_list<CallField> fields, F) {
    CallAction<F>::Register(name, fields);
  }
};

template <class F, class R, class... A>
class CallAction<F, R (F::*)(A...) const> : public ScriptAction {
 public:
  static void Register(const char* name, std::span<const CallField> fields) {
    auto info = std::make_unique<ClassInfo>();
    info->name = name;
    info->base = &ScriptAction::StaticClass();
    info->family = info->base->family;
    info->make = []() -> std::unique_ptr<Described> { return std::make_unique<CallAction>(*_sample); };
    _sample = new CallAction;
    size_t next = 0;
    const auto add = [&](auto& field) {
      if (next == fields.size()) return;
      const CallField& named = fields[next++];
      using Type = std::remove_reference_t<decltype(field)>;
      const auto offset = reinterpret_cast<std::byte*>(&field) - reinterpret_cast<std::byte*>((Described*)_sample);
      info->fields.push_back({named.name, offset, TypeOf<Type>()});
      if constexpr (requires { typename Type::Wrapped; })
        if (!Empty(named.value)) {
          typename Type::Wrapped value{};
          TypeOf<typename Type::Wrapped>().set(&value, named.value);
          field = std::move(value);
        }
    };
    std::apply([&](auto&... input) { (add(input), ...); }, _sample->_inputs);
    if constexpr (std::is_same_v<R, bool>)
      if (fields.size() >= next + 2) add(_sample->_yes), add(_sample->_no);
    if constexpr (!std::is_void_v<R>) add(_sample->_answer);
    if (next < fields.size() || next < sizeof...(A))
      Error(std::string(name) + " names more or fewer fields than it has");
    _info = &ClassInfo::Register(std::move(info));
  }
  const ClassInfo& Class() const override { return *_info; }

 protected:
  void Enter() override {
    const auto call = [](const auto&... input) { return F()(input...); };
    if constexpr (std::is_void_v<R>) {
      std::apply(call, _inputs);
    } else {
      const R answer = std::apply(call, _inputs);
      if (_answer.Given()) _answer = answer;
      if constexpr (std::is_same_v<R, bool>) Raise(answer ? _yes : _no);
    }
    Finish();
  }

 private:
  static inline CallAction* _sample = nullptr;  // for as long as the program runs
  static inline ClassInfo* _info = nullptr;

  std::tuple<ScriptValue<std::remove_cvref_t<A>>...> _inputs;
  ScriptValue<std::conditional_t<std::is_void_v<R>, bool, std::remove_cvref_t<R>>> _answer;
  ScriptEvent _yes, _no;
};

}  // namespace engine
