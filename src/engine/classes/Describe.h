#pragma once
#include "engine/classes/ClassInfo.h"

// How a class joins the registry. In its header:
//
//   class Lantern : public engine::Component {
//     COMPONENT(Lantern, engine::Component)  // what follows is public
//     float burnSeconds = 4;
//     void Dim(float factor);
//   };
//   struct Strike {
//     RECORD(Strike)
//     float damage = 1;
//   };
//
// and once beside its code:
//
//   DESCRIBE(Lantern,
//     FIELDS(burnSeconds)
//     CALLS(Dim)                                      // operations that data may call
//     CALL(Set, void(bool)) CALL(Set, void(float))    // one that is overloaded states what it takes
//     UPDATES(UpdateOrder::Input)                     // its row in the order of updates, if it minds
//     SAVED_AS("environment.Lantern"))                // the longer name in saved files
//   DESCRIBE(Strike, FIELDS(damage))
//
// A class that is only another name for its base takes one line, in a header or a source file:
//
//   SUBCLASS(StreetLantern, Lantern)

// Declares a class that data can name: an asset, a state behaviour, a script action.
#define DESCRIBED(Name, Parent)              \
 public:                                     \
  using Self = Name;                         \
  using Super = Parent;                      \
  static ::engine::ClassInfo& StaticClass(); \
  const ::engine::ClassInfo& Class() const override { return StaticClass(); }

// The same for a component. It also finds out which of the engine's callbacks the class overrides.
#define COMPONENT(Name, Parent)                                                                                      \
  DESCRIBED(Name, Parent)                                                                                            \
 protected:                                                                                                          \
  template <class C>                                                                                                 \
  static void FindHooks(::engine::Hooks& hooks) {                                                                    \
    using Contact = void (::engine::Component::*)(::engine::Collider&);                                              \
    ENGINE_HOOK(hooks.tick, Tick)                                                                                    \
    ENGINE_HOOK(hooks.lateTick, LateTick)                                                                            \
    ENGINE_HOOK(hooks.step, PhysicsStep)                                                                             \
    hooks.contacts =                                                                                                 \
        !std::is_same_v<decltype(&C::ContactEnter), Contact> || !std::is_same_v<decltype(&C::ContactExit), Contact>; \
    hooks.stays = !std::is_same_v<decltype(&C::ContactStay), Contact>;                                               \
    hooks.bumps = !std::is_same_v<decltype(&C::BumpEnter), Contact> ||                                               \
                  !std::is_same_v<decltype(&C::BumpStay), Contact> ||                                                \
                  !std::is_same_v<decltype(&C::BumpExit), Contact>;                                                  \
  }                                                                                                                  \
                                                                                                                     \
 public:

#define ENGINE_HOOK(hook, method)                                                             \
  if constexpr (!std::is_same_v<decltype(&C::method), void (::engine::Component::*)()>)       \
    hook = [](::engine::Component* const* list, size_t count) {                               \
      ::engine::CallEach(list, count, [](auto& self) { static_cast<C&>(self).C::method(); }); \
    };

// Defines and registers a whole class that adds only its name to its base, since files or other code use that name.
#define SUBCLASS(Name, Parent) \
  class Name : public Parent { \
    DESCRIBED(Name, Parent)    \
  };                           \
  inline DESCRIBE(Name)

// A plain struct with authored fields.
#define RECORD(Name)                         \
  using Self = Name;                         \
  using Super = void;                        \
  static ::engine::ClassInfo& StaticClass(); \
  template <class>                           \
  static void FindHooks(::engine::Hooks&) {}

#define DESCRIBE(Name, ...)                                                                       \
  ::engine::ClassInfo& Name::StaticClass() {                                                      \
    static ::engine::ClassInfo& registered = ::engine::Register<Name>(                            \
        #Name, []([[maybe_unused]] ::engine::ClassInfo& info) { __VA_ARGS__ }, &FindHooks<Name>); \
    return registered;                                                                            \
  }                                                                                               \
  [[maybe_unused]] static const ::engine::ClassInfo& ENGINE_JOIN(kRegistered, __COUNTER__) = Name::StaticClass();

#define FIELDS(...) ENGINE_EACH(ENGINE_FIELD, __VA_ARGS__)
#define CALLS(...) ENGINE_EACH(ENGINE_CALL, __VA_ARGS__)
#define CALL(method, ...) info.AddCall(#method, static_cast<::engine::MethodOf<Self, __VA_ARGS__>>(&Self::method));
#define UPDATES(order) info.updateOrder = int(order);
#define FAMILY info.family = &info;  // subclasses' names need only be unique among themselves
#define SAVED_AS(text) info.savedName = text;

#define ENGINE_FIELD(field) info.AddField<Self>(#field, &Self::field);
#define ENGINE_CALL(method) info.AddCall(#method, &Self::method);

// ENGINE_EACH(m, a, b, c) is m(a) m(b) m(c), for up to 256 of them.
#define ENGINE_EACH(m, ...) __VA_OPT__(ENGINE_X4(ENGINE_STEP(m, __VA_ARGS__)))
#define ENGINE_STEP(m, first, ...) m(first) __VA_OPT__(ENGINE_AGAIN ENGINE_PARENS(m, __VA_ARGS__))
#define ENGINE_AGAIN() ENGINE_STEP
#define ENGINE_PARENS ()
#define ENGINE_X4(...) ENGINE_X3(ENGINE_X3(ENGINE_X3(ENGINE_X3(__VA_ARGS__))))
#define ENGINE_X3(...) ENGINE_X2(ENGINE_X2(ENGINE_X2(ENGINE_X2(__VA_ARGS__))))
#define ENGINE_X2(...) ENGINE_X1(ENGINE_X1(ENGINE_X1(ENGINE_X1(__VA_ARGS__))))
#define ENGINE_X1(...) __VA_ARGS__
#define ENGINE_JOIN(a, b) ENGINE_JOINED(a, b)
#define ENGINE_JOINED(a, b) a##b

namespace engine {
class Collider;

// The type of a method, or of the static function, that is meant by a signature such as "void(int)".
template <class C, class Signature>
using MethodOf = Signature C::*;

// Reports the exception that is being handled, with the component's class, object and file.
void ReportException(const Component& where);

template <class F>
void CallEach(Component* const* list, size_t count, F call) {
  for (size_t i = 0; i < count; ++i) {
    Component* const component = list[i];
    if (!component) continue;  // removed during this loop
    try {
      call(*component);
    } catch (...) {
      ReportException(*component);
    }
  }
}

template <class T>
ClassInfo& Register(const char* name, void (*describe)(ClassInfo&), void (*findHooks)(Hooks&)) {
  auto info = std::make_unique<ClassInfo>();
  info->name = name;
  if constexpr (!std::is_void_v<typename T::Super>) {
    info->base = &T::Super::StaticClass();
    info->family = info->base->family;
    info->updateOrder = info->base->updateOrder;
    if constexpr (!std::is_abstract_v<T>)
      info->make = []() -> std::unique_ptr<Described> { return std::make_unique<T>(); };
  }
  findHooks(info->hooks);
  describe(*info);
  return ClassInfo::Register(std::move(info));
}

}  // namespace engine
