#pragma once
#include <glm/vec2.hpp>
#include <span>

#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"

namespace engine {

// What a query looks for. A layer mask alone will do; triggers are found, too.
struct ContactFilter {
  RECORD(ContactFilter)
  LayerMask layers = LayerMask::All();
  bool triggers = true;

  ContactFilter() = default;
  ContactFilter(LayerMask itsLayers, bool withTriggers = true) : layers(itsLayers), triggers(withTriggers) {}
};

// Where a cast met a collider. Nothing hit reads as distance 0 without a collider.
struct Hit {
  Ref<Collider> collider;
  glm::vec2 point{0};   // where they touch
  glm::vec2 normal{0};  // away from the collider; against the cast when it starts inside
  float distance = 0;   // 0 when it starts inside
  float fraction = 0;   // of the cast's length

  explicit operator bool() const { return bool(collider); }
};

// Casts and overlap queries. They see every transform and shape as it is now, even if it was changed in this
// frame. Directions need not have length 1, and a length may be infinite. Where a buffer is given, the nearest hits
// come first, the rest of it stays untouched, and the answer is how many were written.
class Physics {
 public:
  // ---- casts
  static Hit Ray(glm::vec2 from, glm::vec2 direction, float length, const ContactFilter& filter = {});
  static int Ray(glm::vec2 from, glm::vec2 direction, float length, const ContactFilter& filter, std::span<Hit> hits);
  static Hit Segment(glm::vec2 from, glm::vec2 to, const ContactFilter& filter = {});
  static int Segment(glm::vec2 from, glm::vec2 to, const ContactFilter& filter, std::span<Hit> hits);
  // Whether a short segment meets any collider but those on an object and below it. It stops at the first, so it stays
  // cheap in a crowd. If `counts` is given, it decides which objects can be met.
  static bool MeetsOther(const Object& than, glm::vec2 from, glm::vec2 to, const ContactFilter& filter,
                         bool (*counts)(const Object& met) = nullptr);
  // A box that is turned by some degrees and moved along.
  static Hit BoxCast(glm::vec2 centre, glm::vec2 size, float turn, glm::vec2 direction, float length,
                     const ContactFilter& filter = {});
  static int BoxCast(glm::vec2 centre, glm::vec2 size, float turn, glm::vec2 direction, float length,
                     const ContactFilter& filter, std::span<Hit> hits);
  static Hit CircleCast(glm::vec2 centre, float radius, glm::vec2 direction, float length,
                        const ContactFilter& filter = {});
  static int CircleCast(glm::vec2 centre, float radius, glm::vec2 direction, float length, const ContactFilter& filter,
                        std::span<Hit> hits);

  // ---- overlaps; the colliders that were switched on first come first
  static int OverlapBox(glm::vec2 centre, glm::vec2 size, float turn, const ContactFilter& filter,
                        std::span<Ref<Collider>> found);
  static int OverlapCircle(glm::vec2 centre, float radius, const ContactFilter& filter, std::span<Ref<Collider>> found);
  static int OverlapPoint(glm::vec2 point, const ContactFilter& filter, std::span<Ref<Collider>> found);
  // The other colliders that overlap this one; none while it is disabled.
  static int Overlap(const Collider& collider, const ContactFilter& filter, std::span<Ref<Collider>> found);
  // Whether the bounds of any collider reach into a small area. If not, rays inside it need not be cast.
  static bool AnyNear(const Rect& area, LayerMask layers);
  static bool Touching(const Collider& one, const Collider& other);  // never if one is switched off

  // ---- pairs that ignore each other; contacts and dynamic bodies obey them and the layer matrix, queries don't
  static void Ignore(Collider& one, Collider& other, bool ignore = true);
  static bool Ignored(const Collider& one, const Collider& other);

  static inline glm::vec2 gravity{0, -9.81f};  // of simulated bodies

 private:
  static bool Accepts(const ContactFilter& filter, const Collider& collider);
  static Hit First(const Convex& shape, glm::vec2 direction, float length, const ContactFilter& filter);
  static int Cast(const Convex& shape, glm::vec2 direction, float length, const ContactFilter& filter,
                  std::span<Hit> hits);
  static int OverlapShape(const Convex& shape, const ContactFilter& filter, std::span<Ref<Collider>> found);
  template <class F>
  static int Gather(const Rect& area, const ContactFilter& filter, std::span<Ref<Collider>> found, F&& overlaps);
};

}  // namespace engine
