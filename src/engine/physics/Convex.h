#pragma once
#include <array>
#include <glm/vec2.hpp>
#include <span>
#include <vector>

#include "engine/math/Rect.h"

namespace engine {

// A convex outline, counter-clockwise, with a rim around it: a circle is one point with a rim, a ray's tip one without.
struct Convex {
  static constexpr int kMostPoints = 8;
  std::array<glm::vec2, kMostPoints> points;
  int count = 0;
  float rim = 0;
};

}  // namespace engine
