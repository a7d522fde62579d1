/*
 * Keeps each collider's outline and world-space parts in a cache that is rebuilt on demand.
 * Setters and transform changes only mark it stale and tell the BroadPhase; the next read through
 * Fresh then calls Refresh, which asks the subclass for its Outline and places it in the world. A
 * change of outline or filter also has the Simulation remove the fixtures first. The marks can be
 * relied on only after Wake, so until then each read computes afresh.
 */
#include "engine/physics/Collider.h"

#include <algorithm>

#include "engine/physics/Body.h"
#include "engine/physics/BroadPhase.h"
#include "engine/physics/Simulation.h"

namespace engine {

DESCRIBE(Collider, FIELDS(trigger, offset))
DESCRIBE(BoxCollider, FIELDS(size))
DESCRIBE(CircleCollider, FIELDS(radius))
DESCRIBE(PolygonCollider, FIELDS(points))

static uint32_t made = 0;

Collider::Collider() : _number(++made) {}
Collider::~Collider() { BroadPhase::Forget(*this); }

void Collider::Wake() {
  constexpr size_t kUsualNeighbours = 16;
  _neighbours.reserve(kUsualNeighbours);  // so that it allocates nothing when it first comes near something
  WatchMoves();
  _watchesMoves = true;
  _outlineStale = _stale = true;
  FindBody();
}
void Collider::OnEnable() { BroadPhase::Add(*this); }
void Collider::OnDisable() { BroadPhase::Remove(*this); }

void Collider::Moved() {
  _stale = true;
  if (_inside) BroadPhase::MarkChanged(*this);
}

void Collider::FilterChanged() {
  Simulation::RemoveFixtures(*this);
  _filterChanged = true;
  Moved();
}

void Collider::OutlineChanged() {
  Simulation::RemoveFixtures(*this);
  _outlineStale = true;
  Moved();
}

void Collider::SetTrigger(bool on) {
  if (on == trigger) return;
  trigger = on;
  FilterChanged();
}

void Collider::SetOffset(glm::vec2 to) {
  if (to == offset) return;
  offset = to;
  Moved();
}

void Collider::ParentChanged() { FindBody(); }

void Collider::FindBody() {
  Body* found = Host().GetAbove<Body>(Search::All);
  if (found == _body) return;
  _body = found;
  FilterChanged();
}

Body* Collider::AttachedBody() const { return _watchesMoves ? _body : Host().GetAbove<Body>(Search::All); }

bool Collider::Present() const { return Running() && !Host().Destroyed(); }

Affine Collider::Transform() const {
  Affine place(Host().World());
  // The offset turns and scales with the object: at origin (5, 0) with a scale of 2, an offset of
  // (1, 0) puts the shape at (7, 0).
  place.origin = place * offset;
  return place;
}

void Collider::Refresh() const {
  if (_outlineStale || !_watchesMoves) {
    _outline.clear();
    Outline(_outline);
  }
  const Affine place = Transform();
  _bounds = {place.origin, place.origin};
  _parts.clear();
  for (const Convex& part : _outline) {
    const Convex& transformed = _parts.emplace_back(part.Transformed(place));
    const Rect bounds = transformed.Bounds();
    // The first part replaces the point at the origin, which may lie outside the shape; that point
    // stays as the bounds of an empty outline.
    _bounds = _parts.size() == 1 ? bounds : _bounds.Joined(bounds);
  }
  const bool flat = std::abs(place.right.x * place.up.y - place.right.y * place.up.x) < 1e-9f;
  // A scale of 0 on one axis leaves polygons without an area, but a circle takes its radius from
  // the longer axis and so stays.
  if (flat) std::erase_if(_parts, [](const Convex& part) { return part.radius == 0; });
  _upright = _parts.size() == 1 && _parts[0].count == 4;
  for (int i = 0; _upright && i < 4; ++i) {
    // Compared exactly, since Contacts::Touch takes the bounds for the shape itself when this
    // holds; a box that is turned by a slight angle must not pass.
    const glm::vec2 corner = _parts[0].points[i];
    _upright = (corner.x == _bounds.low.x || corner.x == _bounds.high.x) &&
               (corner.y == _bounds.low.y || corner.y == _bounds.high.y);
  }
  _stale = _outlineStale = false;
}

const Collider& Collider::Fresh() const {
  if (_stale || !_watchesMoves) Refresh();
  return *this;
}

Rect Collider::WorldBounds() const { return Fresh()._bounds; }

// ---- shapes

void BoxCollider::SetSize(glm::vec2 to) {
  if (to == size) return;
  size = to;
  OutlineChanged();
}
void BoxCollider::Outline(std::vector<Convex>& parts) const {
  if (size.x != 0 && size.y != 0) parts.push_back(Convex::Box(glm::vec2(0), size));
}

void CircleCollider::SetRadius(float to) {
  if (to == radius) return;
  radius = to;
  OutlineChanged();
}
void CircleCollider::Outline(std::vector<Convex>& parts) const {
  if (radius > 0) parts.push_back(Convex::Circle(glm::vec2(0), radius));
}

void PolygonCollider::SetPoints(std::vector<glm::vec2> to) {
  points = std::move(to);
  OutlineChanged();
}
void PolygonCollider::Outline(std::vector<Convex>& parts) const { SplitIntoConvex(points, parts); }

}  // namespace engine
