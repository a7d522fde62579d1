#pragma once
#include "engine/scene/Component.h"

namespace engine {

// The lists of components that get Begin, Tick and the other callbacks, and of those that were destroyed.
class Roster {
 public:
  static void Enter(Component& component);  // its Begin is called by the next BeginPending
  static void Leave(Component& component);

  static void BeginPending();
  static void Steps();
  static void Ticks();
  static void LateTicks();

  static void Remove(Object& object);
  static void Remove(Component& component);
  static void Remove(Scene& scene);
  static void CallLeaving();  // calls OnDisable and Gone on all that was destroyed
  static void FreeLeaving();  // references to it read as empty from here on
};

}  // namespace engine
