#pragma once
#include "engine/scene/Component.h"

namespace engine {

// Who gets the engine's calls, and who is on the way out.
class Roster {
 public:
  static void Enter(Component& component);  // its first call comes with the next BeginPending
  static void Leave(Component& component);

  static void BeginPending();
  static void Steps();
  static void Ticks();
  static void LateTicks();

  static void Remove(Object& object);
  static void Remove(Component& component);
  static void Remove(Scene& scene);
  static void CallLeaving();  // the last calls of all that was destroyed
  static void FreeLeaving();  // references to it read as empty from here on
};

}  // namespace engine
