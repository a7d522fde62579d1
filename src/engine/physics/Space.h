#pragma once
#include <box2d/b2_dynamic_tree.h>

#include <limits>

#include "engine/physics/Collider.h"

namespace engine {

inline b2Vec2 ToBox2D(glm::vec2 v) { return {v.x, v.y}; }
inline glm::vec2 FromBox2D(b2Vec2 v) { return {v.x, v.y}; }

// All colliders that are switched on, found by place.
class Space {
 public:
  static void Enter(Collider& collider);
  static void Leave(Collider& collider);
  static void Forget(Collider& collider);  // it is about to be freed
  static void Change(Collider& collider);  // its place, its shape or whom it may meet
  static void Refresh();                   // makes every change so far count

  // Calls back for all whose bounds come near an area.
  template <class F>
  static void Visit(const Rect& area, F&& visit) {
    VisitBox({ToBox2D(area.low), ToBox2D(area.high)}, visit);
  }
  template <class F>
  static void VisitAll(F&& visit) {
    constexpr float kEverywhere = std::numeric_limits<float>::infinity();
    Visit({glm::vec2(-kEverywhere), glm::vec2(kEverywhere)}, visit);
  }
  template <class F>
  static void VisitNeighbours(const Collider& collider, F&& visit) {
    VisitBox(_tree.GetFatAABB(collider._proxy), visit);
  }
  // The same along a way, which must not be 0. The answer is how much of it is still of interest; above 0.
  template <class F>
  static void VisitAlong(glm::vec2 from, glm::vec2 to, F&& visit) {
    struct Visitor {
      F& visit;
      float RayCastCallback(const b2RayCastInput&, int proxy) const { return visit(At(proxy)); }
    } visitor{visit};
    _tree.RayCast(&visitor, {ToBox2D(from), ToBox2D(to), 1});
  }
  static bool AreNeighbours(const Collider& one, const Collider& other) {
    return b2TestOverlap(_tree.GetFatAABB(one._proxy), _tree.GetFatAABB(other._proxy));
  }

 private:
  static Collider& At(int proxy) { return *static_cast<Collider*>(_tree.GetUserData(proxy)); }
  template <class F>
  static void VisitBox(const b2AABB& box, F& visit) {
    struct Visitor {
      F& visit;
      bool QueryCallback(int proxy) const {
        visit(At(proxy));
        return true;
      }
    } visitor{visit};
    _tree.Query(&visitor, box);
  }

  static b2DynamicTree _tree;
};

}  // namespace engine
