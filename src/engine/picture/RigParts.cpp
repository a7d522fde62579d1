/*
 * Works out where a camera may stand and how large its view is. Slide, Limited, Nearest and
 * AboveFeet take positions and return corrected ones without moving the camera; Advance and Resize
 * write its size. Within Slide, FindWalls must run first, as it fills _near for WayOut and
 * Stopped. Resize sets half the height in units: 360 rows at 32 pixels a unit give 5.625.
 */
#include "engine/picture/RigParts.h"

#include <array>

#include "engine/math/Motion.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/scene/Time.h"

namespace engine {

DESCRIBE(RigWalls, FIELDS(layers))
DESCRIBE(RigLimitDistance, FIELDS(limitsTop, limitsBottom, share))
DESCRIBE(RigRails, FIELDS(points))
DESCRIBE(RigPanAndZoom, FIELDS(zoomSpeed, zoomRange))
DESCRIBE(RigPixelPerfect, FIELDS(pixelsPerUnit, rows) CALLS(Resize))

// ---- RigWalls

static constexpr float kSkin = 0.001f;  // what lies no deeper in a wall only touches it

static bool OverlapOn(int axis, const Rect& one, const Rect& other) {
  return one.low[axis] < other.high[axis] - kSkin && one.high[axis] > other.low[axis] + kSkin;
}

glm::vec2 RigWalls::Slide(glm::vec2 from, glm::vec2 to, glm::vec2 size) {
  _hitTopLeft = _hitTopRight = false;
  // The box at the start is doubled because WayOut may shift the picture from there before it
  // slides.
  FindWalls(Rect::Around(from, size * 2.f).Joined(Rect::Around(to, size)));
  glm::vec2 place = from + WayOut(Rect::Around(from, size));
  // One axis after the other, the second from where the first ended, so a wall that stops one
  // direction leaves the other free. That is the sliding.
  for (int axis = 0; axis < 2; ++axis) place[axis] = Stopped(axis, Rect::Around(place, size), to[axis]);
  return place;
}

void RigWalls::FindWalls(const Rect& area) {
  std::array<Ref<Collider>, 32> found;
  const int count = Physics::OverlapBox(area.Centre(), area.Size(), 0, layers, found);
  _near.clear();
  for (const Ref<Collider>& wall : std::span(found).first(count))
    if (dynamic_cast<BoxCollider*>(wall.Get())) _near.push_back(wall->WorldBounds());
}

glm::vec2 RigWalls::WayOut(const Rect& picture) const {
  glm::vec2 way(0);
  for (const Rect& wall : _near) {
    // Judged where earlier walls have pushed it, so a wall that it has already left adds nothing.
    const Rect now = picture.Moved(way);
    if (!OverlapOn(0, now, wall) || !OverlapOn(1, now, wall)) continue;
    const glm::vec2 back = wall.low - now.high, forth = wall.high - now.low;
    // Picks the shorter way for each axis. A picture from 0 to 10 and a wall from 8 to 20 give
    // back -2 and forth 20, so -2 is taken.
    const glm::vec2 shorter = glm::mix(back, forth, glm::lessThan(forth, -back));
    // Measured against the picture: for one of 16 by 9, a way of 3 sideways is 0.19 and one of 2
    // upwards 0.22, so it goes sideways.
    const glm::vec2 share = glm::abs(shorter) / picture.Size();  // so that its middle stays in sight
    const int axis = share.y < share.x;
    way[axis] += shorter[axis];
  }
  return way;
}

float RigWalls::Stopped(int axis, const Rect& picture, float to) {
  const float half = picture.Size()[axis] / 2, wanted = to;
  for (const Rect& wall : _near) {
    // Only walls in its path count: level with it on the other axis, and not already overlapping
    // it on this one.
    if (!OverlapOn(1 - axis, picture, wall) || OverlapOn(axis, picture, wall)) continue;
    const bool ahead = wall.Centre()[axis] > picture.Centre()[axis];
    const float edge = ahead ? wall.low[axis] - half : wall.high[axis] + half;
    // Compared with the wish and not with the shortened way, so that a second wall flush with the
    // first can still set its corner's flag.
    if (ahead ? wanted <= edge : wanted >= edge) continue;
    to = ahead ? std::min(to, edge) : std::max(to, edge);
    if (axis == 0 && wall.high.y >= picture.high.y - kSkin) (ahead ? _hitTopRight : _hitTopLeft) = true;
  }
  return to;
}

// ---- RigLimitDistance

float RigLimitDistance::Limited(float cameraY, float goalY, float pictureHeight) const {
  // With a share of 0.6 and a height of 10 this is 3: a goal at 20 pulls a camera at 15 up to 17.
  const float furthest = share * pictureHeight / 2;
  if (limitsTop) cameraY = std::max(cameraY, goalY - furthest);
  if (limitsBottom) cameraY = std::min(cameraY, goalY + furthest);
  return cameraY;
}

// ---- RigRails

glm::vec2 RigRails::Nearest(glm::vec2 place) const {
  if (points.empty()) return place;
  glm::vec2 nearest = points.front();
  for (size_t i = 1; i < points.size(); ++i) {
    const glm::vec2 from = points[i - 1], along = points[i] - from;
    // Projects the place onto the segment. For (3, 4) and a segment from (0, 0) to (10, 0) the
    // share is 30 of 100, which gives (3, 0).
    const glm::vec2 on = Lerp(from, points[i], InverseLerp(0, glm::dot(along, along), glm::dot(place - from, along)));
    if (glm::distance(on, place) < glm::distance(nearest, place)) nearest = on;
  }
  return nearest;
}

// ---- RigPanAndZoom

Object& RigPanAndZoom::PanTarget() {
  if (!_panTarget) _panTarget = &Object::Create("pan target", Host().InScene());
  return *_panTarget;
}

float RigPanAndZoom::AboveFeet(float cameraY, float feetY, float pictureHeight) const {
  constexpr float kLowest = 0.2f;  // of the picture's height
  constexpr float kSpeed = 5;      // units a second
  // With the camera here, the feet are a fifth of the height above the lower edge: for a height of
  // 10 it stands 3 above them, and the edge is 2 below. A higher camera sinks towards it
  // gradually, a lower one is left alone.
  const float highest = feetY + (0.5f - kLowest) * pictureHeight;
  if (_zoom == 1 || cameraY <= highest) return cameraY;
  return MoveTowards(cameraY, highest, kSpeed * Time::unscaledDelta);
}

void RigPanAndZoom::Advance(Camera& camera) {
  if (_zoom == 1 && !_zooms) return;
  // The size is noted while the zoom rests at 1, since after that camera.size already contains the
  // zoom. Changes that others make to it during a zoom are overwritten below.
  if (_zoom == 1) _ownSize = camera.size;
  if (_zooms)
    _zoom = std::clamp(_zoom + zoomInput * zoomSpeed * Time::unscaledDelta, zoomRange.x, zoomRange.y);
  else
    _zoom = MoveTowards(_zoom, 1, zoomSpeed * Time::unscaledDelta);
  camera.size = _ownSize * _zoom;
}

// ---- RigPixelPerfect

void RigPixelPerfect::Resize() { Need<Camera>().size = rows / pixelsPerUnit / 2; }

}  // namespace engine
