/*
 * Keeps the components that receive callbacks and frees what was destroyed. Enter queues a
 * component; BeginPending calls its Begin and puts it in the list of its class, and Steps, Ticks
 * and LateTicks hand each list as a whole to the hook of that class. Leave only nulls entries, so
 * a component may go in the middle of a pass; the next BeginPending closes the gaps. Remove
 * collects what was destroyed, CallLeaving makes the last callbacks, and FreeLeaving, which must
 * come after it, deletes.
 */
#include "engine/scene/Roster.h"

#include <algorithm>
#include <string_view>
#include <tuple>

#include "engine/scene/Scene.h"

namespace engine {

namespace {
// One dense list for each exact class, in the order in which its components began.
struct ClassList {
  const ClassInfo* type;
  // May hold null between a Leave and the next BeginPending, so the hooks must skip null entries.
  std::vector<Component*> members;
  bool gaps = false;
};

// By updateOrder, then by name.
std::vector<std::unique_ptr<ClassList>> inOrder;
// Indexed by ClassInfo::number; null until a class gets its list. The pointers stay valid when
// inOrder grows, since each list is allocated on its own.
std::vector<ClassList*> byNumber;
std::vector<Component*> pending;
std::vector<Object*> leavingObjects;
std::vector<Component*> leavingComponents;
std::vector<Scene*> leavingScenes;
// How many of the leaving entries have had their callbacks, so that a second CallLeaving before
// FreeLeaving repeats none.
size_t calledObjects = 0, calledComponents = 0;

ClassList& ListOf(const ClassInfo& type) {
  if (size_t(type.number) >= byNumber.size()) byNumber.resize(type.number + 1);
  ClassList*& list = byNumber[type.number];
  if (list) return *list;
  const auto before = [](const std::unique_ptr<ClassList>& one, const ClassInfo& other) {
    return std::tie(one->type->updateOrder, one->type->name) < std::tie(other.updateOrder, other.name);
  };
  // Keeps inOrder sorted: order 0 "Door", then order 0 "Lamp", then order 5 "Actor".
  const auto place = std::lower_bound(inOrder.begin(), inOrder.end(), type, before);
  return *(list = inOrder.insert(place, std::make_unique<ClassList>(ClassList{&type, {}, false}))->get());
}

void CallEveryone(CallAll Hooks::*hook) {
  // No component is added while this runs; removed ones leave null entries.
  for (size_t i = 0; i < inOrder.size(); ++i) {
    ClassList& list = *inOrder[i];
    if (list.members.empty() || !(list.type->hooks.*hook)) continue;
    (list.type->hooks.*hook)(list.members.data(), list.members.size());
  }
}

// A class with none of these hooks gets no list; its components only carry the _listed flag.
bool Listens(const Hooks& hooks) { return hooks.tick || hooks.lateTick || hooks.step; }
}  // namespace

void Roster::Enter(Component& component) { pending.push_back(&component); }

void Roster::Leave(Component& component) {
  std::ranges::replace(pending, &component, nullptr);
  if (!std::exchange(component._listed, false) || !Listens(component.Class().hooks)) return;
  ClassList& list = ListOf(component.Class());
  *std::ranges::find(list.members, &component) = nullptr;
  list.gaps = true;
}

void Roster::BeginPending() {
  for (const auto& list : inOrder)
    if (std::exchange(list->gaps, false)) std::erase(list->members, nullptr);
  for (size_t i = 0; i < pending.size(); ++i) {  // Begin may enable further components
    Component* component = pending[i];
    if (!component || component->_listed) continue;
    // _begun is set before the call, so a component that leaves and enters again within its own
    // Begin is not begun twice: its new entry at the end of pending only lists it.
    if (!std::exchange(component->_begun, true)) Guarded(*component, [&] { component->Begin(); });
    if (pending[i] != component) continue;  // switched off or destroyed meanwhile
    component->_listed = true;
    if (Listens(component->Class().hooks)) ListOf(component->Class()).members.push_back(component);
  }
  pending.clear();
}

void Roster::Steps() { CallEveryone(&Hooks::step); }
void Roster::Ticks() { CallEveryone(&Hooks::tick); }
void Roster::LateTicks() { CallEveryone(&Hooks::lateTick); }

void Roster::Remove(Object& object) { leavingObjects.push_back(&object); }
void Roster::Remove(Component& component) { leavingComponents.push_back(&component); }
void Roster::Remove(Scene& scene) { leavingScenes.push_back(&scene); }

void Roster::CallLeaving() {
  const auto sayGoodbye = [](Component& component) {
    component.Switch(false);
    if (component._woken) Guarded(component, [&] { component.Gone(); });
  };
  const auto leave = [&](auto& self, Object& object) -> void {
    // Cleared first, so that Active() is already false in the callbacks.
    object._active = false;
    for (size_t i = 0; i < object._components.size(); ++i)
      if (!object._components[i]->_removed) sayGoodbye(*object._components[i]);
    for (size_t i = 0; i < object._children.size(); ++i) self(self, *object._children[i]);
  };
  // The callbacks may destroy more, which lands on the same lists, so this runs until both are
  // used up.
  while (calledObjects < leavingObjects.size() || calledComponents < leavingComponents.size()) {
    if (calledComponents < leavingComponents.size())
      sayGoodbye(*leavingComponents[calledComponents++]);
    else
      leave(leave, *leavingObjects[calledObjects++]);
  }
}

void Roster::FreeLeaving() {
  if (leavingObjects.empty() && leavingComponents.empty() && leavingScenes.empty()) return;
  const auto expire = [](auto& self, Object& object) -> void {
    object.Expire();
    for (const auto& component : object._components) component->Expire();
    for (Object* child : object._children) self(self, *child);
  };
  // Everything expires before anything is deleted, so that a destructor with a reference to
  // another leaving item finds it empty.
  for (Component* component : leavingComponents) component->Expire();
  for (Object* object : leavingObjects) expire(expire, *object);

  // Before the objects, because Host() must still exist and an object frees the components it
  // still owns.
  for (Component* component : leavingComponents) {
    auto& components = component->Host()._components;
    std::erase_if(component->Host()._watchers, [&](const Component* one) { return one == component; });
    std::erase_if(components, [&](const auto& one) { return one.get() == component; });
  }
  // These links are all cut before the first delete, so that no destructor follows them to a
  // parent or scene that is already freed.
  for (Object* object : leavingObjects) {
    object->_parent = nullptr;
    object->_scene = nullptr;
  }
  for (Object* object : leavingObjects) delete object;
  for (Scene* scene : leavingScenes) delete scene;
  leavingObjects.clear();
  leavingComponents.clear();
  leavingScenes.clear();
  calledObjects = calledComponents = 0;
}

}  // namespace engine
