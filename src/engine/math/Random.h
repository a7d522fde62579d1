#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <utility>
#include <vector>

namespace engine {

// The game's only random generator. Tests seed it, or replace it.
class Random {
 public:
  static void Seed(uint64_t seed);
  static float Range(float low, float high);  // both ends included
  static int Range(int low, int high);        // excludes high; returns low for an empty range
  static float Unit() { return Range(0.f, 1.f); }
  static bool Chance(float share) { return Range(0.f, 1.f) < share; }

  template <class T>
  static T& Pick(std::vector<T>& from) {  // from must not be empty
    return from[Range(0, int(from.size()))];
  }
  template <class T>
  static const T& Pick(const std::vector<T>& from) {
    return from[Range(0, int(from.size()))];
  }

  template <class T>
  static void Shuffle(std::vector<T>& list) {
    for (int left = int(list.size()); left > 1; --left) std::swap(list[left - 1], list[Range(0, left)]);
  }

  // Replaces the generator with a function that returns values from 0 to 1; null restores it.
  static void Replace(float (*source)());
};

}  // namespace engine
