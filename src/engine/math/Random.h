#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <vector>

namespace engine {

// The game's only source of chance. Tests seed it, or replace it. Never draw in two arguments of one call or
// on both sides of an operator: compilers differ in their order. In braces the order is fixed.
class Random {
 public:
  static void Seed(uint64_t seed);
  static float Range(float low, float high);  // both ends included
  static int Range(int low, int high);        // without the upper end; low if there is nothing between
  static float Unit() { return Range(0.f, 1.f); }
  static bool Chance(float share) { return Range(0.f, 1.f) < share; }
  static glm::vec2 InCircle();  // within a distance of 1

  template <class T>
  static T& Pick(std::vector<T>& from) {  // from must not be empty
    return from[Range(0, int(from.size()))];
  }
  template <class T>
  static const T& Pick(const std::vector<T>& from) {
    return from[Range(0, int(from.size()))];
  }

  // Answers from 0 to 1 that take the place of the source until an empty one is set.
  static void Replace(float (*source)());
};

}  // namespace engine
