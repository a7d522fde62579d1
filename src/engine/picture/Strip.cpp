/*
 * Draws bands along points, for lines that are given and for trails that an object leaves. Both
 * kinds hand their points in world coordinates to Strip, which turns them into a chain of quads
 * and computes their bounds. A line moves its points into the world at each call; a trail gathers
 * places in LateTick and drops those that are too old.
 */
#include "engine/picture/Strip.h"

#include "engine/picture/Painter.h"
#include "engine/scene/Time.h"

namespace engine {

DESCRIBE(Strip, FIELDS(width, widths, colours, sprite))
DESCRIBE(LineRenderer, FIELDS(points))
DESCRIBE(TrailRenderer, FIELDS(seconds, emits) CALLS(Clear))

Rect Strip::Around(std::span<const glm::vec2> points) const {
  // Without points the bounds are an empty rectangle at the object.
  if (points.empty()) return {Position(), Position()};
  Rect all{points[0], points[0]};
  for (const glm::vec2 point : points) all = all.Joined({point, point});
  return {all.low - width / 2, all.high + width / 2};
}

// Neighbouring pieces share their corners, so that bends have no gaps.
void Strip::Paint(std::span<const glm::vec2> points) const {
  if (points.size() < 2) return;
  // The whole length is needed first, since widths, colours and the picture go by the share of it
  // that lies behind a point.
  float length = 0, gone = 0;
  for (size_t i = 1; i < points.size(); ++i) length += glm::distance(points[i - 1], points[i]);
  // If all points coincide there is no length to divide by, and nothing to see.
  if (length <= 0) return;
  const TextureRegion whole = sprite ? sprite->Region() : TextureRegion{&Texture::White()};
  glm::vec2 left, right;
  Colour before;
  float spotBefore = 0;
  for (size_t i = 0; i < points.size(); ++i) {
    // The direction at a point runs from its predecessor to its successor; the ends have just one
    // neighbour. For 0, 0 then 1, 0 then 1, 1 it is 1, 1 in the middle, so the band's edge cuts
    // the bend diagonally.
    const glm::vec2 along = points[std::min(i + 1, points.size() - 1)] - points[i ? i - 1 : 0];
    if (i) gone += glm::distance(points[i - 1], points[i]);
    const float share = gone / length, reach = glm::length(along);
    // Points to the left of the direction. If both neighbours lie on the same spot there is no
    // direction, and straight up stands in to avoid dividing by 0.
    const glm::vec2 aside = reach > 0 ? glm::vec2(-along.y, along.x) / reach : glm::vec2(0, 1);
    const glm::vec2 half = aside * width * (widths.Empty() ? 1 : widths.At(share)) / 2.f;
    const Colour now = colour * colours.At(share);
    if (i) {
      // Each piece takes its slice of the picture: if the second point lies at a share of 0.25,
      // the first piece shows the first quarter.
      TextureRegion part = whole;
      part.uv.low.x = whole.uv.low.x + whole.uv.Size().x * spotBefore;
      part.uv.high.x = whole.uv.low.x + whole.uv.Size().x * share;
      // The corners go round the piece from the right one before, and the colours follow the same
      // order.
      Painter::Quad(part, {right, points[i] - half, points[i] + half, left}, {before, now, now, before},
                    SharedMaterial());
    }
    left = points[i] + half, right = points[i] - half;
    before = now, spotBefore = share;
  }
}

// ---- lines

static std::span<const glm::vec2> InWorld(const Object& object, const std::vector<glm::vec2>& points) {
  // One buffer for all lines, to spare allocations. The span that is returned holds only until the
  // next call, so use it at once.
  static std::vector<glm::vec2> moved;
  const Affine place(object.World());
  moved.clear();
  for (const glm::vec2 point : points) moved.push_back(place * point);
  return moved;
}

Rect LineRenderer::Bounds() const { return Around(InWorld(Host(), points)); }
void LineRenderer::Paint() const { Strip::Paint(InWorld(Host(), points)); }

// ---- trails

void TrailRenderer::Clear() {
  _places.clear();
  _times.clear();
}

// Makes room, so that a pooled shot allocates nothing on its first flight.
void TrailRenderer::OnEnable() {
  constexpr float kFrames = 60;  // in a second
  // With 0.3 seconds that is 18 + 2 = 20 places. Longer trails or faster frames still work, as the
  // vectors grow.
  const size_t most = size_t(std::max(seconds, 0.f) * kFrames) + 2;
  _places.reserve(most);
  _times.reserve(most);
  Strip::OnEnable();
}

void TrailRenderer::OnDisable() {
  // Otherwise a reused object would draw a band from where it was last to where it appears.
  Clear();
  Strip::OnDisable();
}

// Times fall from front to back, so the old ones are taken off the end. That happens before the
// check of emits, which lets a trail run out after it was switched off.
void TrailRenderer::LateTick() {
  constexpr float kStep = 0.05f;  // between two places that are kept
  while (!_times.empty() && _times.back() < Time::clock - seconds) _times.pop_back(), _places.pop_back();
  if (!emits) return;
  const glm::vec2 here = Position();
  // The first place follows the object until it is a step away from the second, which is fixed. At
  // 0.04 the first is moved; at 0.06 a new one goes in front and the old first stays where it is.
  if (_places.size() > 1 && glm::distance(here, _places[1]) < kStep) {
    _places[0] = here, _times[0] = Time::clock;
    return;
  }
  // Both vectors change together, so that equal indices belong to the same place.
  _places.insert(_places.begin(), here);
  _times.insert(_times.begin(), Time::clock);
}

}  // namespace engine
