#pragma once
#include "engine/base/Ref.h"

namespace engine {
class ClassInfo;
struct Hooks;

// Base of everything that data can name by its class: components, data assets, state behaviours, script actions.
class Described : public Referable {
 public:
  static ClassInfo& StaticClass();
  virtual const ClassInfo& Class() const = 0;

 protected:
  template <class>
  static void FindHooks(Hooks&) {}  // see COMPONENT
};

}  // namespace engine
