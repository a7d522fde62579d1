/*
 * Measures, casts and cuts convex outlines: up to kMaxPoints corners, counter-clockwise, plus a
 * radius that rounds them. Distance and ShapeCast both reduce two outlines to one, their
 * MinkowskiDifference, and ask how the origin lies to it or when a ray from the origin enters it.
 * ShapeCast uses CastSharp without a radius and CastRounded with one, then adds the point of
 * contact. SplitIntoConvex turns other outlines into such parts by cutting off ears and joining
 * them again where the result stays convex.
 */
#include "engine/physics/Convex.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <limits>

namespace engine {

static constexpr float kFar = std::numeric_limits<float>::infinity();

static float Cross(glm::vec2 a, glm::vec2 b) { return a.x * b.y - a.y * b.x; }
// For an edge of a counter-clockwise outline this points outwards: the bottom edge (1, 0) gives
// (0, -1).
static glm::vec2 RightOf(glm::vec2 v) { return {v.y, -v.x}; }

Convex Convex::Circle(glm::vec2 centre, float radius) {
  Convex circle;
  circle.points[0] = centre;
  circle.count = 1;
  circle.radius = std::max(radius, 0.f);
  return circle;
}

Convex Convex::Box(glm::vec2 centre, glm::vec2 size, float turn) {
  const glm::vec2 half = glm::abs(size) / 2.f;
  Convex box;
  box.points = {-half, {half.x, -half.y}, half, {-half.x, half.y}};
  box.count = 4;
  return box.Transformed(Affine::Of(centre, turn));
}

Rect Convex::Bounds() const {
  Rect bounds{points[0], points[0]};
  for (int i = 1; i < count; ++i) {
    bounds.low = glm::min(bounds.low, points[i]);
    bounds.high = glm::max(bounds.high, points[i]);
  }
  return {bounds.low - radius, bounds.high + radius};
}

Convex Convex::Transformed(const Affine& place) const {
  Convex transformed;
  transformed.count = count;
  for (int i = 0; i < count; ++i) transformed.points[i] = place * points[i];
  // Mirroring makes the order clockwise, and RightOf would then point inwards.
  if (Cross(place.right, place.up) < 0)
    std::reverse(transformed.points.begin(), transformed.points.begin() + count);  // mirrored
  if (radius > 0) transformed.radius = radius * std::max(glm::length(place.right), glm::length(place.up));
  return transformed;
}

// ---- the Minkowski difference: all offsets by which the first outline would have to be moved to overlap the second

namespace {
struct MinkowskiDifference {
  std::array<glm::vec2, 2 * Convex::kMaxPoints> points;  // counter-clockwise, too
  int count = 0;
  float radius = 0;

  MinkowskiDifference(const Convex& moved, const Convex& other) : radius(moved.radius + other.radius) {
    if (moved.count == 1) {
      count = other.count;
      for (int i = 0; i < other.count; ++i) points[i] = other.points[i] - moved.points[0];
      return;
    }
    // Merges the edges of both by their angle.
    const auto lower = [](glm::vec2 a, glm::vec2 b) { return a.y != b.y ? a.y < b.y : a.x < b.x; };
    // Starts at the lowest corner of `other` and the highest of `moved`, which is subtracted, so
    // that the edges of both run through the same angles from here on.
    int from = 0, start = 0;
    for (int i = 1; i < other.count; ++i)
      if (lower(other.points[i], other.points[from])) from = i;
    for (int i = 1; i < moved.count; ++i)
      if (lower(moved.points[start], moved.points[i])) start = i;
    for (int i = 0, k = 0; i < other.count || k < moved.count;) {
      const glm::vec2 a = other.points[(from + i) % other.count], b = moved.points[(start + k) % moved.count];
      points[count++] = a - b;
      // Above 0 the edge of `other` comes first, below 0 that of `moved`. At 0 they are parallel
      // and become one edge, so two axis-aligned boxes give 4 corners, not 8.
      const float turn = Cross(other.points[(from + i + 1) % other.count] - a,  //
                               b - moved.points[(start + k + 1) % moved.count]);
      const bool first = k == moved.count || (i < other.count && !(turn < 0));
      const bool second = i == other.count || (k < moved.count && !(turn > 0));
      i += first;
      k += second;
    }
  }

  // Calls back with the start and the direction of each edge that has a length.
  template <class F>
  void EachEdge(F&& edge) const {
    for (int i = 0; i < count; ++i) {
      const glm::vec2 along = points[i + 1 == count ? 0 : i + 1] - points[i];
      if (along != glm::vec2(0)) edge(points[i], along);
    }
  }
};
}  // namespace

// Below 0 it is the depth of the overlap. Unit boxes whose centres are 3 apart on x have a
// difference from 2 to 4, so the distance is 2; at 0.75 apart it runs from -0.25 to 1.75, which
// gives -0.25.
float Distance(const Convex& one, const Convex& other) {
  const MinkowskiDifference difference(one, other);
  float outside = -kFar, nearest = glm::dot(difference.points[0], difference.points[0]);
  difference.EachEdge([&](glm::vec2 from, glm::vec2 along) {
    const float length = glm::dot(along, along);
    outside = std::max(outside, -glm::dot(RightOf(along), from) / std::sqrt(length));
    const glm::vec2 closest = from + along * std::clamp(-glm::dot(from, along) / length, 0.f, 1.f);
    nearest = std::min(nearest, glm::dot(closest, closest));
  });
  const bool inside = outside < 0 && outside > -kFar;
  return (inside ? outside : std::sqrt(nearest)) - difference.radius;
}

bool Overlap(const Convex& one, const Convex& other) {
  CastResult result;
  // A bare point is cast over no distance, so that the border rule of CastSharp applies where the
  // other outline has no radius: a point on the line between two adjoining boxes lies in one of
  // them, not in both or neither.
  if (one.count == 1 && one.radius == 0) return ShapeCast(one, glm::vec2(0), 0, other, result);
  return Distance(one, other) < 0;
}

// Without a radius: the hit lies where the ray has entered the last edge, unless it has left another one before.
static bool CastSharp(const MinkowskiDifference& difference, bool ray, glm::vec2 direction, CastResult& result) {
  // The ray is inside the outline between `in` and `out`. For a difference from 2 to 4 on x and a
  // ray to the right, the left edge sets `in` to 2 and the right one sets `out` to 4, so it hits
  // at 2.
  float in = -kFar, out = kFar;
  bool beside = difference.count < 3;
  int edges = 0;
  difference.EachEdge([&](glm::vec2 from, glm::vec2 along) {
    ++edges;
    const glm::vec2 outwards = RightOf(along);
    const float gap = glm::dot(outwards, from), speed = glm::dot(outwards, direction);
    if (speed == 0) {
      // A ray that runs exactly along an edge counts as inside if the edge faces left or straight
      // down; a shape with an area glides past.
      const bool belongs = ray && (outwards.x < 0 || (outwards.x == 0 && outwards.y < 0));
      if (gap < 0 || (gap == 0 && !belongs)) beside = true;
    } else if (speed > 0) {
      out = std::min(out, gap / speed);
    } else if (gap / speed > in) {
      in = gap / speed;
      result.normal = outwards;
    }
  });
  if (beside || !edges || out <= 0 || (ray ? in > out : in >= out)) return false;
  result.distance = std::max(in, 0.f);
  // With `in` below 0 the start is inside already, so no edge is entered on the way and the normal
  // faces back along it.
  result.normal = in < 0 ? -direction : glm::normalize(result.normal);
  return true;
}

// With a radius: the nearest hit of the straight edges and the round corners.
static bool CastRounded(const MinkowskiDifference& difference, glm::vec2 direction, CastResult& result) {
  // Needs a direction of length 1 and a start outside the rounded outline, as ShapeCast ensures. A
  // corner at (5, 0) with radius 1 is hit at 5 - 1 = 4 by a ray to the right, with the normal (-1,
  // 0).
  result.distance = kFar;
  for (int i = 0; i < difference.count; ++i) {
    const glm::vec2 corner = difference.points[i];
    const float towards = glm::dot(corner, direction), beside = Cross(corner, direction);
    const float root = difference.radius * difference.radius - beside * beside;
    if (towards <= 0 || root <= 0) continue;
    const float distance = std::max(towards - std::sqrt(root), 0.f);
    if (distance >= result.distance) continue;
    result.distance = distance;
    result.normal = (direction * distance - corner) / difference.radius;
  }
  difference.EachEdge([&](glm::vec2 from, glm::vec2 along) {
    const float length = glm::length(along);
    const glm::vec2 outwards = RightOf(along) / length;
    const float speed = glm::dot(outwards, direction);
    if (speed >= 0) return;
    // The edge is pushed outwards by the radius: a left edge at x = 2 with radius 0.5 is hit at
    // 1.5. A hit beyond its ends is left to the round corners.
    const float distance = (glm::dot(outwards, from) + difference.radius) / speed;
    const float place = glm::dot(direction * distance - from, along) / length;
    if (distance < 0 || distance >= result.distance || place < 0 || place > length) return;
    result.distance = distance;
    result.normal = outwards;
  });
  return result.distance < kFar;
}

// Where two outlines touch after a cast: the middle of the part that their facing edges share.
static glm::vec2 TouchingPoint(const Convex& moved, glm::vec2 way, const Convex& other, glm::vec2 normal) {
  if (moved.count == 1) return moved.points[0] + way - normal * moved.radius;
  const glm::vec2 origin = other.points[0], side(-normal.y, normal.x);
  float height = 0;
  // Gives the stretch along `side` that is taken up by the corners nearest to the other outline.
  // It also overwrites `height`, so the call for `other` has to come last, as the returned point
  // is built on its height.
  const auto facing = [&](const Convex& outline, glm::vec2 shift, float sign) {
    constexpr float kLevel = 0.001f;  // corners that count as equally high
    float low = kFar, high = -kFar;
    height = -kFar;
    for (int i = 0; i < outline.count; ++i)
      height = std::max(height, sign * glm::dot(outline.points[i] + shift - origin, normal));
    for (int i = 0; i < outline.count; ++i) {
      const glm::vec2 corner = outline.points[i] + shift - origin;
      if (sign * glm::dot(corner, normal) < height - kLevel) continue;
      low = std::min(low, glm::dot(corner, side));
      high = std::max(high, glm::dot(corner, side));
    }
    return std::pair(low, high);
  };
  const auto [low, high] = facing(moved, way, -1);
  const auto [otherLow, otherHigh] = facing(other, glm::vec2(0), 1);
  const float middle = (std::max(low, otherLow) + std::min(high, otherHigh)) / 2;
  return origin + side * middle + normal * (height + other.radius);
}

bool ShapeCast(const Convex& moved, glm::vec2 direction, float length, const Convex& other, CastResult& result) {
  const MinkowskiDifference difference(moved, other);
  if (difference.radius > 0 && Distance(moved, other) < 0) {
    result.distance = 0;
    result.normal = -direction;
  } else if (!(difference.radius > 0 ? CastRounded(difference, direction, result)
                                     : CastSharp(difference, moved.count == 1, direction, result))) {
    return false;
  }
  // The result has been written by now, so it means something only when true is returned.
  if (result.distance > length) return false;
  result.point = TouchingPoint(moved, direction * result.distance, other, result.normal);
  return true;
}

// ---- cutting

namespace {
using Outline = std::vector<glm::vec2>;

float Area(std::span<const glm::vec2> outline) {
  float area = 0;
  for (size_t i = 2; i < outline.size(); ++i) area += Cross(outline[i - 1] - outline[0], outline[i] - outline[0]) / 2;
  return area;
}

// How a corner bends: above 0 to the left, as all corners of a convex outline do. Straight ones give exactly 0.
float Bend(const Outline& outline, size_t i) {
  const glm::vec2 before = outline[i] - outline[(i + outline.size() - 1) % outline.size()];
  const glm::vec2 after = outline[(i + 1) % outline.size()] - outline[i];
  // The tolerance grows with both edges, so it limits the angle and not the size. A repeated point
  // has an edge of length 0 and counts as straight.
  const float bend = Cross(before, after), straight = 1e-5f * glm::length(before) * glm::length(after);
  return std::abs(bend) <= straight ? 0 : bend;
}

void DropStraightCorners(Outline& outline) {
  // Dropping a corner changes how the one before it bends, so that one is looked at again.
  for (size_t i = 0; i < outline.size() && outline.size() > 2;)
    if (Bend(outline, i) == 0)
      outline.erase(outline.begin() + i), i = i ? i - 1 : 0;
    else
      ++i;
}

bool IsConvex(const Outline& outline) {
  for (size_t i = 0; i < outline.size(); ++i)
    if (Bend(outline, i) <= 0) return false;
  return true;
}

// A corner that can be cut off: it bends to the left, and no other corner lies in the piece.
bool IsEar(const Outline& outline, size_t i) {
  if (Bend(outline, i) <= 0) return false;
  const size_t before = (i + outline.size() - 1) % outline.size(), after = (i + 1) % outline.size();
  const glm::vec2 a = outline[before], b = outline[i], c = outline[after];
  // Points on the border of the piece block it too, but not those at the same place as one of its
  // own corners.
  for (const glm::vec2 point : outline)
    if (point != a && point != b && point != c && Cross(b - a, point - a) >= 0 && Cross(c - b, point - b) >= 0 &&
        Cross(a - c, point - c) >= 0)
      return false;
  return true;
}

// Joins two pieces that share an edge, if what comes out is convex and small enough.
bool Join(Outline& piece, const Outline& other) {
  for (size_t i = 0; i < piece.size(); ++i)
    for (size_t k = 0; k < other.size(); ++k) {
      // Both pieces run counter-clockwise, so they pass along a shared edge in opposite
      // directions.
      if (piece[i] != other[(k + 1) % other.size()] || piece[(i + 1) % piece.size()] != other[k]) continue;
      Outline joined(piece.begin(), piece.begin() + i + 1);
      for (size_t n = 2; n < other.size(); ++n) joined.push_back(other[(k + n) % other.size()]);
      joined.insert(joined.end(), piece.begin() + i + 1, piece.end());
      DropStraightCorners(joined);
      if (joined.size() > Convex::kMaxPoints || !IsConvex(joined)) return false;
      piece = std::move(joined);
      return true;
    }
  return false;
}
}  // namespace

void SplitIntoConvex(std::span<const glm::vec2> points, std::vector<Convex>& parts) {
  Outline rest(points.begin(), points.end());
  if (Area(rest) < 0) std::ranges::reverse(rest);
  DropStraightCorners(rest);

  std::vector<Outline> pieces;
  const auto keep = [&pieces](const Outline& piece) {
    for (Outline& other : pieces)
      if (Join(other, piece)) return;
    pieces.push_back(piece);
  };
  // Each round takes at least one corner away, so this ends. An L of six corners loses two ears,
  // which join to a piece of four, and the four corners that remain are the second piece.
  while (rest.size() > Convex::kMaxPoints || !IsConvex(rest)) {
    if (rest.size() < 4) break;
    size_t ear = 0;
    while (ear + 1 < rest.size() && !IsEar(rest, ear)) ++ear;  // an outline that crosses itself may have none
    keep({rest[(ear + rest.size() - 1) % rest.size()], rest[ear], rest[(ear + 1) % rest.size()]});
    rest.erase(rest.begin() + ear);
    DropStraightCorners(rest);
  }
  keep(rest);

  for (const Outline& piece : pieces) {
    if (piece.size() < 3 || Area(piece) < 1e-8f) continue;
    Convex& part = parts.emplace_back();
    std::ranges::copy(piece, part.points.begin());
    part.count = int(piece.size());
  }
}

}  // namespace engine
