/*
 * Answers casts and overlap queries against colliders. Casts and overlap shapes bring BroadPhase
 * up to date, let it hand over the colliders near an area or path, drop those the filter refuses,
 * and test what is left part by part. The casts that give a Hit turn their arguments into a Convex
 * and meet in Cast, where Insert keeps the caller's buffer sorted. Ignored pairs are stored in the
 * colliders themselves.
 */
#include "engine/physics/Physics.h"

#include <algorithm>
#include <array>
#include <glm/geometric.hpp>
#include <limits>

#include "engine/physics/BroadPhase.h"
#include "engine/physics/Contacts.h"

namespace engine {

DESCRIBE(ContactFilter, FIELDS(layers, triggers))

static constexpr float kInfinite = std::numeric_limits<float>::infinity();

// Puts a value in its place of a sorted buffer, which keeps the first ones when it is full.
template <class T, class F>
static void Insert(std::span<T> buffer, int& count, const T& value, F&& before) {
  const bool full = count == int(buffer.size());
  // A buffer of size 0 is full at once, so count is tested before buffer[count - 1] is read. A
  // value that ties with the last one does not push it out.
  if (full && !(count && before(value, buffer[count - 1]))) return;
  // A full buffer gives up its last value. With 2, 5, 9 in three slots, a 4 starts at place 2,
  // moves the 5 there over the 9, and lands at place 1: 2, 4, 5.
  int place = full ? count - 1 : count++;
  for (; place > 0 && before(value, buffer[place - 1]); --place) buffer[place] = buffer[place - 1];
  buffer[place] = value;
}

// Also true for bounds that only touch, give or take a rounding error.
static bool Reaches(const Rect& one, const Rect& other) {
  constexpr float kRounding = 0.001f;
  return one.low.y <= other.high.y + kRounding && other.low.y <= one.high.y + kRounding &&
         one.low.x <= other.high.x + kRounding && other.low.x <= one.high.x + kRounding;
}

// Layers are not looked at here; the callers hand filter.layers to BroadPhase instead.
bool Physics::Accepts(const ContactFilter& filter, const Collider& collider) {
  return (filter.triggers || !collider.trigger) && collider.Present();
}

// ---- casts

int Physics::Cast(const Convex& shape, glm::vec2 direction, float length, const ContactFilter& filter,
                  std::span<Hit> hits) {
  constexpr float kFarthest = 4000;  // no level is larger, and the tree would lose its precision
  BroadPhase::Update(filter.layers);
  if (BroadPhase::AreEmpty(filter.layers)) return 0;
  // A direction of length 0 would divide to NaN. It stays 0 without any reach, which leaves a test
  // of the place where the shape starts.
  const float unit = glm::length(direction);
  direction = unit > 0 ? direction / unit : glm::vec2(0);
  const float reach = unit > 0 ? std::clamp(length, 0.f, kFarthest) : 0;

  int count = 0;
  const auto test = [&](Collider& collider) {
    if (!Accepts(filter, collider)) return;
    CastResult nearest, result;
    nearest.distance = kInfinite;
    for (const Convex& part : collider._parts)
      if (ShapeCast(shape, direction, reach, part, result) && result.distance < nearest.distance) nearest = result;
    if (nearest.distance == kInfinite) return;
    // Measured against the length asked for, not the clamped reach: a hit at 1000 of 8000 gives
    // 0.125, and an infinite length gives 0.
    const float fraction = length > 0 ? nearest.distance / length : 0;
    // A collider gives one hit at most, that of its nearest part. Ties go to the lower _number, so
    // the order of visits does not matter.
    Insert(hits, count, {&collider, nearest.point, nearest.normal, nearest.distance, fraction},
           [](const Hit& one, const Hit& other) {
             if (one.distance != other.distance) return one.distance < other.distance;
             return one.collider->_number < other.collider->_number;
           });
  };

  const glm::vec2 from = shape.points[0], to = from + direction * reach;
  const bool ray = shape.count == 1 && shape.radius == 0;
  constexpr float kShort = 3;
  if (ray && reach <= kShort) {
    const Rect way{glm::min(from, to), glm::max(from, to)};
    BroadPhase::VisitSmall(way, filter.layers, [&](Collider& collider) {
      if (Reaches(collider._bounds, way)) test(collider);
    });
    return count;
  }
  if (!ray) {
    const Rect start = shape.Bounds();
    // The joined box covers the shape all along its way. On a slanted cast it also has empty
    // corners, whose colliders test rules out.
    BroadPhase::Visit(start.Joined(start.Moved(to - from)), filter.layers, test);
    return count;
  }
  const auto visit = [&](Collider& collider) {
    test(collider);
    // Once the buffer is full, only hits as near as its last one matter.
    constexpr float kSlack = 0.001f;
    // The share of the way that still matters, 1 being all of it. With a reach of 10 and a full
    // buffer that ends at 4, this is 0.4001; the slack lets a collider at the same distance still
    // win by its _number.
    return count == int(hits.size()) && count ? std::min((hits[count - 1].distance + kSlack) / reach, 1.f) : 1;
  };
  BroadPhase::VisitAlong(from, to, filter.layers, visit);
  return count;
}

// A buffer of one keeps just the nearest hit, and stays an empty Hit if nothing is met.
Hit Physics::First(const Convex& shape, glm::vec2 direction, float length, const ContactFilter& filter) {
  Hit hit;
  Cast(shape, direction, length, filter, {&hit, 1});
  return hit;
}

Hit Physics::Ray(glm::vec2 from, glm::vec2 direction, float length, const ContactFilter& filter) {
  return First(Convex::Circle(from, 0), direction, length, filter);
}
int Physics::Ray(glm::vec2 from, glm::vec2 direction, float length, const ContactFilter& filter, std::span<Hit> hits) {
  return Cast(Convex::Circle(from, 0), direction, length, filter, hits);
}
// Cast normalises the direction. Two equal points give length 0 and so ask what lies at that spot.
Hit Physics::Segment(glm::vec2 from, glm::vec2 to, const ContactFilter& filter) {
  return Ray(from, to - from, glm::distance(from, to), filter);
}
int Physics::Segment(glm::vec2 from, glm::vec2 to, const ContactFilter& filter, std::span<Hit> hits) {
  return Ray(from, to - from, glm::distance(from, to), filter, hits);
}
Hit Physics::BoxCast(glm::vec2 centre, glm::vec2 size, float turn, glm::vec2 direction, float length,
                     const ContactFilter& filter) {
  return First(Convex::Box(centre, size, turn), direction, length, filter);
}
int Physics::BoxCast(glm::vec2 centre, glm::vec2 size, float turn, glm::vec2 direction, float length,
                     const ContactFilter& filter, std::span<Hit> hits) {
  return Cast(Convex::Box(centre, size, turn), direction, length, filter, hits);
}
Hit Physics::CircleCast(glm::vec2 centre, float radius, glm::vec2 direction, float length,
                        const ContactFilter& filter) {
  return First(Convex::Circle(centre, radius), direction, length, filter);
}
int Physics::CircleCast(glm::vec2 centre, float radius, glm::vec2 direction, float length, const ContactFilter& filter,
                        std::span<Hit> hits) {
  return Cast(Convex::Circle(centre, radius), direction, length, filter, hits);
}

bool Physics::MeetsOther(const Object& than, glm::vec2 from, glm::vec2 to, const ContactFilter& filter,
                         bool (*counts)(const Object& met)) {
  BroadPhase::Update(filter.layers);
  const Convex point = Convex::Circle(from, 0);
  const float length = glm::distance(from, to);
  // ShapeCast is called without Cast here, so the direction must be brought to length 1 first.
  const glm::vec2 direction = length > 0 ? (to - from) / length : glm::vec2(0);
  const Rect way{glm::min(from, to), glm::max(from, to)};
  return BroadPhase::AnySmall(way, filter.layers, [&](const Collider& collider) {
    if (!Reaches(collider._bounds, way) || !Accepts(filter, collider) || collider.Host().IsWithin(than)) return false;
    if (counts && !counts(collider.Host())) return false;
    CastResult result;
    return std::ranges::any_of(collider._parts,
                               [&](const Convex& part) { return ShapeCast(point, direction, length, part, result); });
  });
}

// ---- overlaps

template <class F>
int Physics::Gather(const Rect& area, const ContactFilter& filter, std::span<Ref<Collider>> found, F&& overlaps) {
  int count = 0;
  BroadPhase::Visit(area, filter.layers, [&](Collider& collider) {
    if (!Accepts(filter, collider) || !overlaps(collider)) return;
    // If more colliders overlap than fit, those with the lowest _number stay.
    Insert(found, count, Ref<Collider>(&collider),
           [](const Ref<Collider>& one, const Ref<Collider>& other) { return one->_number < other->_number; });
  });
  return count;
}

int Physics::OverlapShape(const Convex& shape, const ContactFilter& filter, std::span<Ref<Collider>> found) {
  BroadPhase::Update(filter.layers);
  // A collider is found once, however many parts overlap. The engine:: is needed because
  // Physics::Overlap hides the free function.
  return Gather(shape.Bounds(), filter, found, [&shape](const Collider& collider) {
    return std::ranges::any_of(collider._parts, [&](const Convex& part) { return engine::Overlap(shape, part); });
  });
}

int Physics::OverlapBox(glm::vec2 centre, glm::vec2 size, float turn, const ContactFilter& filter,
                        std::span<Ref<Collider>> found) {
  return OverlapShape(Convex::Box(centre, size, turn), filter, found);
}
int Physics::OverlapCircle(glm::vec2 centre, float radius, const ContactFilter& filter,
                           std::span<Ref<Collider>> found) {
  return OverlapShape(Convex::Circle(centre, radius), filter, found);
}
int Physics::OverlapPoint(glm::vec2 point, const ContactFilter& filter, std::span<Ref<Collider>> found) {
  return OverlapShape(Convex::Circle(point, 0), filter, found);
}

int Physics::Overlap(const Collider& collider, const ContactFilter& filter, std::span<Ref<Collider>> found) {
  // Updates without a mask, since the collider itself may be on a layer that the filter leaves
  // out, and its _bounds are read below.
  BroadPhase::Update();
  if (!collider.Present()) return 0;
  return Gather(collider._bounds, filter, found,
                [&collider](const Collider& other) { return &other != &collider && Contacts::Touch(collider, other); });
}

bool Physics::AnyNear(const Rect& area, LayerMask layers) {
  BroadPhase::Update(layers);
  return BroadPhase::AnySmall(area, layers, [&](const Collider& collider) { return Reaches(collider._bounds, area); });
}

bool Physics::Touching(const Collider& one, const Collider& other) {
  BroadPhase::Update();
  return one.Present() && other.Present() && Contacts::Touch(one, other);
}

// ---- ignored pairs

// The younger one of a pair remembers that it ignores the other.
void Physics::Ignore(Collider& one, Collider& other, bool ignore) {
  // Stopping when nothing changes keeps a number from being stored twice.
  if (Ignored(one, other) == ignore) return;
  // Of the numbers 7 and 3, the collider with 7 stores the 3, whichever is passed first. It is no
  // pointer, so nothing dangles when the older collider goes.
  Collider& younger = one._number > other._number ? one : other;
  const uint32_t older = std::min(one._number, other._number);
  if (ignore)
    younger._ignored.push_back(older);
  else
    std::erase(younger._ignored, older);
  younger.FilterChanged();
}

// Must pick the younger one by the same rule as Ignore, or it would search the wrong list.
bool Physics::Ignored(const Collider& one, const Collider& other) {
  const Collider& younger = one._number > other._number ? one : other;
  return !younger._ignored.empty() && std::ranges::count(younger._ignored, std::min(one._number, other._number));
}

}  // namespace engine
