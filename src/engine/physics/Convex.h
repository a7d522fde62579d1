#pragma once
#include <array>
#include <glm/vec2.hpp>
#include <span>
#include <vector>

#include "engine/math/Affine.h"

namespace engine {

// A convex polygon, counter-clockwise, widened by the radius `rim`. A circle is one point with a rim; a ray is cast as
// one point without.
struct Convex {
  static constexpr int kMostPoints = 8;
  std::array<glm::vec2, kMostPoints> points;
  int count = 0;
  float rim = 0;

  static Convex Circle(glm::vec2 centre, float radius);
  static Convex Box(glm::vec2 centre, glm::vec2 size, float turn = 0);

  Rect Bounds() const;
  Convex Placed(const Affine& place) const;  // a circle stays round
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
// A shape cast: moves one outline along a unit direction until it meets the other, exactly, however long the way is.
// One that starts inside meets it at distance 0; one that slides along it or leaves it does not meet it.
bool Push(const Convex& pushed, glm::vec2 direction, float length, const Convex& other, Meeting& meeting);

// Cuts any outline that does not cross itself into convex ones. A flat one gives none.
void Split(std::span<const glm::vec2> outline, std::vector<Convex>& parts);

}  // namespace engine
