#pragma once
#include <array>
#include <glm/vec2.hpp>
#include <span>
#include <vector>

#include "engine/math/Affine.h"

namespace engine {

// A convex polygon, counter-clockwise, with edges rounded by a radius. A circle is one point with a radius; a ray is
// cast as one point without one.
struct Convex {
  static constexpr int kMaxPoints = 8;
  std::array<glm::vec2, kMaxPoints> points;
  int count = 0;
  float radius = 0;

  static Convex Circle(glm::vec2 centre, float radius);
  static Convex Box(glm::vec2 centre, glm::vec2 size, float turn = 0);

  Rect Bounds() const;
  Convex Transformed(const Affine& place) const;  // a circle stays round
};

// The distance between two outlines; below 0 they overlap.
float Distance(const Convex& one, const Convex& other);
// False for outlines that only share an edge. A point on a shared edge lies in the outline on its right or above it, so
// that no point falls between two neighbours.
bool Overlap(const Convex& one, const Convex& other);

struct CastResult {
  float distance = 0;
  glm::vec2 normal{0};  // of the other outline
  glm::vec2 point{0};
};
// Moves one outline along a unit direction until it touches the other; exact at any length. An outline that starts
// inside the other hits it at distance 0. One that slides along it or leaves it does not hit it.
bool ShapeCast(const Convex& moved, glm::vec2 direction, float length, const Convex& other, CastResult& result);

// Cuts an outline that does not cross itself into convex parts. A flat outline gives none.
void SplitIntoConvex(std::span<const glm::vec2> outline, std::vector<Convex>& parts);

}  // namespace engine
