/*
 * Describes a rectangle by its two corners and combines such rectangles. Edges belong to it, so
 * rectangles that only touch overlap. Nothing sorts the corners; callers must pass the lower one
 * first.
 */
#pragma once
#include <glm/common.hpp>
#include <glm/vec2.hpp>

namespace engine {

// An axis-aligned rectangle between two corners; y points up.
struct Rect {
  glm::vec2 low{0}, high{0};

  static Rect Around(glm::vec2 centre, glm::vec2 size) { return {centre - size / 2.f, centre + size / 2.f}; }
  static Rect At(glm::vec2 low, glm::vec2 size) { return {low, low + size}; }

  glm::vec2 Size() const { return high - low; }
  glm::vec2 Centre() const { return (low + high) / 2.f; }
  bool Contains(glm::vec2 point) const {
    return point.x >= low.x && point.x <= high.x && point.y >= low.y && point.y <= high.y;
  }
  bool Overlaps(const Rect& other) const {
    return low.x <= other.high.x && high.x >= other.low.x && low.y <= other.high.y && high.y >= other.low.y;
  }
  // Without overlap the result has low above high: 0..1 and 2..3 give 2..1, with a size of -1.
  Rect Common(const Rect& other) const { return {glm::max(low, other.low), glm::min(high, other.high)}; }
  Rect Joined(const Rect& other) const { return {glm::min(low, other.low), glm::max(high, other.high)}; }
  Rect Moved(glm::vec2 by) const { return {low + by, high + by}; }
  bool operator==(const Rect&) const = default;
};

}  // namespace engine
