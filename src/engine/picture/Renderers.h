#pragma once
#include <span>

namespace engine {
class Renderer;

// All that are switched on, in the order in which they are drawn.
class Renderers {
 public:
  static void Enter(Renderer& renderer);
  static void Leave(Renderer& renderer);
  static void Sort();
  struct Entry {
    int layer, order;
    float distance;
    int age;
    Renderer* renderer;
  };
  static std::span<const Entry> All();
};

}  // namespace engine
