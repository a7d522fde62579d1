#pragma once
#include "engine/base/Event.h"
#include "engine/scene/Object.h"

namespace engine {

// A call that an author binds in a file: an operation of a class, which is looked for on the object itself, then on its
// parents, or of another object, which a path leads to. One argument may follow.
//
//   "NewMainMenu.OptionExitGame"      "NewMainMenu.SelectPage 2"      "../question.SetActive true"
struct BoundCall {
  Ref<Object> object;
  const ClassInfo* type = nullptr;  // none: every component that has the operation
  OperationName operation;
  Value argument;

  void operator()() const;
};
void Read(BoundCall& call, const Reader& from);
void Write(const BoundCall& call, Json& to);
template <>
const ValueType& TypeOf<BoundCall>();

// An event to which files bind calls and code adds its handlers. A copy has the calls, and no handlers yet.
class BoundEvent : public Event<> {
 public:
  std::vector<BoundCall> calls;

  void operator()() const;  // the calls first
  void Clear();             // also the calls
};
template <>
const ValueType& TypeOf<BoundEvent>();

}  // namespace engine
