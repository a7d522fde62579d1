#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/input/Controller.h"

namespace engine {

// Which way an element moves an axis.
enum class Pole : uint8_t { Positive, Negative };

// One element of a controller that drives one action.
struct Binding {
  int id = -1;  // no other binding of this run has it
  int action = -1;
  Pole pole = Pole::Positive;
  int element = -1;
  bool locked = false;  // no new binding may push it aside
};

// What the elements of one controller do in one category of actions ("Default", "Menu").
class ControllerMap : public Referable {
 public:
  ControllerMap(Controller& controller, std::string category);

  const Ref<Controller> controller;
  const ControllerKind kind;
  const std::string category;

  const std::vector<Binding>& Bindings() const { return _bindings; }
  const Binding* Find(int bindingId) const;
  bool Has(int action) const;
  std::vector<Binding> On(int element) const;  // everything that this element does
  const std::string& ElementName(const Binding& binding) const;
  const std::string& PrintedOn(const Binding& binding) const { return controller->PrintedOn(binding.element); }

  int Add(int action, Pole pole, int element, bool locked = false);  // answers with the new binding's id
  bool Remove(int bindingId);
  void Clear() { _bindings.clear(); }

  // Text for a file, and back. Text that cannot be read, or is another pad's, changes nothing and answers false; an
  // action or element that no longer exists is left out.
  std::string ToText() const;
  bool FromText(std::string_view text);

 private:
  std::vector<Binding> _bindings;
};

}  // namespace engine
