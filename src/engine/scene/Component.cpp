/*
 * Carries a component through waking, switching on and off, and leaving, and runs its delayed
 * calls. Object drives WakeUp and Switch when its activity changes, and the Roster holds the
 * components that are switched on. Flags guard each step, so repeated or nested requests do no
 * harm. Delayed calls are sequences on the component, with handles kept in one shared list so that
 * they can be cancelled by name.
 */
#include "engine/scene/Component.h"

#include <array>

#include "engine/scene/Layers.h"
#include "engine/scene/Roster.h"

namespace engine {

ClassInfo& Component::StaticClass() {
  static ClassInfo& info = []() -> ClassInfo& {
    auto made = std::make_unique<ClassInfo>();
    made->name = "Component";
    made->base = &Described::StaticClass();
    made->AddField<Component>("enabled", &Component::_enabled);
    return ClassInfo::Register(std::move(made));
  }();
  return info;
}

void Component::SetEnabled(bool on) {
  _enabled = on;
  // Before Wake only the flag is stored; the object switches the component on later, after waking
  // it.
  if (_host->Active() && _woken) Switch(on);
}

bool Component::Running() const { return _enabled && _host->Active() && !_removed && !_host->Destroyed(); }

void Component::WakeUp() {
  // The flag is set before Wake runs, so Wake is not repeated even if it throws.
  if (std::exchange(_woken, true) || _removed) return;
  Guarded(*this, [&] { Wake(); });
}

void Component::Switch(bool on) {
  if (on == _on || (on && (!_enabled || _removed || _host->Destroyed()))) return;
  // Set before the callbacks, so that a nested Switch from within them sees the new state.
  _on = on;
  if (on) {
    Guarded(*this, [&] { OnEnable(); });
    // OnEnable may have switched the component off again; entering it then would leave it listed
    // while off.
    if (_on) Roster::Enter(*this);
  } else {
    Roster::Leave(*this);
    Guarded(*this, [&] { OnDisable(); });
  }
}

// Ends updates and sequences at once, without calling OnDisable.
void Component::Leave() {
  Roster::Leave(*this);
  StopSequences();
}

void ReportException(const Component& where) {
  const Object& object = where.Host();
  const std::string& type = where.Class().name;
  ReportException(object.file ? std::string(object.file.Text()) + ": " + object.name + '/' + type : type);
}

void Component::WatchMoves() { _host->_watchers.push_back(this); }

LayerMask Component::ContactLayers() const { return LayerMask::All(); }

glm::vec3 Component::Position() const { return _host->Position(); }
void Component::SetPosition(const glm::vec3& position) { _host->SetPosition(position); }

// ---- delayed calls

namespace {
struct DelayedCall {
  Identity component;
  OperationName operation;
  SequenceHandle sequence;
};
std::vector<DelayedCall> delayedCalls;

// With first 2 and interval 0.5 it calls after 2, 2.5, 3 seconds and so on; an interval of 0 or
// less gives a single call.
Sequence CallLater(Component& component, OperationName operation, float first, float interval) {
  co_await Seconds(first);
  for (;;) {
    Call(component, operation);
    if (interval <= 0) co_return;
    co_await Seconds(interval);
  }
}
}  // namespace

void Component::CallAfter(float seconds, OperationName operation) { CallEvery(seconds, 0, operation); }

void Component::CallEvery(float firstAfter, float interval, OperationName operation) {
  if (Class().Find(operation).empty()) return WarnOnce(Class().name + " has no operation " + operation.Text());
  // Ended calls are dropped from the list here, when a new one is added; cancelling just stops
  // them.
  std::erase_if(delayedCalls, [](const DelayedCall& call) { return !call.sequence.Running(); });
  delayedCalls.push_back({this, operation, Start(CallLater(*this, operation, firstAfter, interval))});
}

void Component::CancelCalls(OperationName operation) {
  // An empty operation name matches every call of this component.
  for (DelayedCall& call : delayedCalls)
    if (call.component == Identity(this) && (!operation || call.operation == operation)) call.sequence.Stop();
}

void Component::CancelCalls() { CancelCalls(OperationName()); }

}  // namespace engine
