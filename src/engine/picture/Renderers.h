#pragma once
#include <span>

namespace engine {
class Renderer;

// The list of enabled renderers, in drawing order.
class Renderers {
 public:
  static void Add(Renderer& renderer);
  static void Remove(Renderer& renderer);
  static void MakeYoungest(const Renderer& renderer);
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
