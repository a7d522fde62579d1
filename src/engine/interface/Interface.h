#pragma once
#include <vector>

#include "engine/interface/Handlers.h"

namespace engine {

// Sends input to the canvases: directions and submit go to the one selected object, pointers to what lies under them.
// content/project.json names the actions in its section "interface".
class Interface {
 public:
  static Object* Selected();
  // Calls OnDeselect and OnSelect at once. Selecting what is selected already does nothing.
  static void Select(Object* object);
  static void Select(const Component& component) { Select(&component.Host()); }

  // As if the player did it.
  static void Move(MoveDirection direction);
  static void Submit(Object& object);
  static void Click(Object& object);

  // What lies under a place on the window, the topmost first. Only what a pointer can touch.
  static std::vector<Object*> HitTest(glm::vec2 pixel);

  // Calls a handler on all components of one object that have it and are switched on.
  //   Interface::Dispatch(object, &SelectHandler::OnSelect, event);
  template <class Handler, class Event>
  static bool Dispatch(Object* object, void (Handler::*call)(Event*), Event* event) {
    if (!object || !object->Active()) return false;
    bool heard = false;
    for (Handler* handler : object->GetAll<Handler>()) {
      const Ref<Component> component = dynamic_cast<Component*>(handler);
      if (!component || !component->Enabled()) continue;
      Guarded("interface", [&] { (handler->*call)(event); });
      heard = true;
    }
    return heard;
  }
  // The object itself or its nearest parent that has this handler.
  template <class Handler>
  static Object* FindHandler(Object* object) {
    for (; object; object = object->Parent())
      for (Handler* handler : object->GetAll<Handler>())
        if (dynamic_cast<Component*>(handler)->Running()) return object;
    return nullptr;
  }
};

}  // namespace engine
