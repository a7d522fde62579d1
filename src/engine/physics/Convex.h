#pragma once
#include <array>
#include <cmath>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <span>
#include <vector>

#include "engine/math/Rect.h"

namespace engine {

// Where something lies in the plane: its two axes, stretched by its scale, and its origin.
struct Placement {
  glm::vec2 x{1, 0}, y{0, 1}, at{0};

  Placement() = default;
  Placement(glm::vec2 itsX, glm::vec2 itsY, glm::vec2 place) : x(itsX), y(itsY), at(place) {}
  explicit Placement(const glm::mat4& world) : x(world[0]), y(world[1]), at(world[3]) {}
  glm::vec2 operator()(glm::vec2 point) const { return at + x * point.x + y * point.y; }
  bool Flat() const { return std::abs(x.x * y.y - x.y * y.x) < 1e-9f; }
};

// A convex outline, counter-clockwise, with a rim around it: a circle is one point with a rim, the tip of a ray is one
// without.
struct Convex {
  static constexpr int kMostPoints = 8;
  std::array<glm::vec2, kMostPoints> points;
  int count = 0;
  float rim = 0;

  static Convex Circle(glm::vec2 centre, float radius);
  static Convex Box(glm::vec2 centre, glm::vec2 size, float turn = 0);

  Rect Bounds() const;
  Convex Placed(const Placement& place) const;  // a circle stays round
};

// How far two outlines are apart; below 0 they overlap.
float Gap(const Convex& one, const Convex& other);
// Outlines that only share an edge do not. A point on an edge belongs to the outline on its right or above it, so that
// none falls between two neighbours.
bool Overlap(const Convex& one, const Convex& other);

struct Meeting {
  float distance = 0;
  glm::vec2 normal{0};  // of what was met
  glm::vec2 point{0};
};
// Pushes one outline along a unit direction until it meets the other, exactly, however long the way is. One that
// starts inside meets it at distance 0; one that slides along it or leaves it does not meet it.
bool Push(const Convex& pushed, glm::vec2 direction, float length, const Convex& other, Meeting& meeting);

// Cuts any outline that does not cross itself into convex ones. A flat one gives none.
void Split(std::span<const glm::vec2> outline, std::vector<Convex>& parts);

}  // namespace engine
