#pragma once
#include "engine/base/Event.h"
#include "engine/scene/Object.h"

namespace engine {

// A call that an author binds in a file: "NewMainMenu.OptionExitGame", with an argument "NewMainMenu.SelectPage 2".
// The class is looked for on the object itself, then on its parents. A path leads to one object: "../question.SetActive
// true", "../list/exit/EventsButton.Select".
struct BoundCall {
  Ref<Object> object;
  const ClassInfo* type = nullptr;  // none: whatever takes it
  OperationName operation;
  Value argument;

  void operator()() const;
};
void Read(BoundCall& call, const Reader& from);
void Write(const BoundCall& call, Json& to);
template <>
const ValueType& TypeOf<BoundCall>();

// An event to which files bind calls and code its handlers. A copy has the calls, and no handlers yet.
class BoundEvent : public Event<> {
 public:
  std::vector<BoundCall> calls;

  void operator()() const;  // the calls first
  void Clear();             // also the calls
};
template <>
const ValueType& TypeOf<BoundEvent>();

}  // namespace engine
