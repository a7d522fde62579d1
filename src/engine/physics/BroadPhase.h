#pragma once
#include <box2d/b2_dynamic_tree.h>

#include <array>
#include <bit>
#include <cmath>
#include <limits>

#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"

namespace engine {

inline b2Vec2 ToBox2D(glm::vec2 v) { return {v.x, v.y}; }
inline glm::vec2 FromBox2D(b2Vec2 v) { return {v.x, v.y}; }

// The broad phase: finds enabled colliders by their bounds. Each layer has a tree of its own, so a ray for the floor
// never visits the enemies that stand on it.
class BroadPhase {
 public:
  static void Add(Collider& collider);
  static void Remove(Collider& collider);
  static void Forget(Collider& collider);       // before it is freed
  static void MarkChanged(Collider& collider);  // its transform, shape or layer changed
  // Applies all changes to the trees, unless none concerns the layers that are about to be searched. So a walker that
  // is moved between its rays for the floor is updated once a frame.
  static void Update(LayerMask searched = LayerMask::All());

  // Calls back for the colliders of some layers whose bounds come near an area.
  template <class F>
  static void Visit(const Rect& area, LayerMask layers, F&& visit) {
    VisitBox({ToBox2D(area.low), ToBox2D(area.high)}, layers, visit);
  }
  // The same for an area of a few units. It keeps each layer's colliders around the last such areas, since a walker
  // casts some thirty short rays from one place in a frame.
  template <class F>
  static void VisitSmall(const Rect& area, LayerMask layers, F&& visit) {
    AnySmall(area, layers, [&](Collider& collider) {
      visit(collider);
      return false;
    });
  }
  // Calls back until it is answered true, and returns whether it was.
  template <class F>
  static bool AnySmall(const Rect& area, LayerMask layers, F&& test) {
    const b2AABB box{ToBox2D(area.low), ToBox2D(area.high)};
    const int slot = SlotOf(box);
    for (uint32_t left = layers.bits & _occupied; left; left &= left - 1) {
      const int layer = std::countr_zero(left);
      const Surroundings& around = _surroundings[layer][slot];
      if (around.change != _changes[layer] || !around.box.Contains(box)) CacheSurroundings(layer, box);
      if (around.count > Surroundings::kMost) {
        if (AnyInBox(_trees[layer], box, test)) return true;
        continue;
      }
      for (int i = 0; i < around.count; ++i)
        if (test(*around.colliders[i])) return true;
    }
    return false;
  }
  template <class F>
  static void VisitAll(F&& visit) {
    constexpr float kEverywhere = std::numeric_limits<float>::infinity();
    Visit({glm::vec2(-kEverywhere), glm::vec2(kEverywhere)}, LayerMask::All(), visit);
  }
  template <class F>
  static void VisitNeighbours(const Collider& collider, LayerMask layers, F&& visit) {
    VisitBox(FatBounds(collider), layers, visit);
  }
  // The same along a segment, whose length must not be 0. The callback returns the fraction of the segment that is
  // still to be searched, above 0.
  template <class F>
  static void VisitAlong(glm::vec2 from, glm::vec2 to, LayerMask layers, F&& visit) {
    float fraction = 1;
    EachTree(layers, [&](const b2DynamicTree& tree) {
      struct Visitor {
        const b2DynamicTree& tree;
        F& visit;
        float& fraction;
        float RayCastCallback(const b2RayCastInput&, int proxy) const { return fraction = visit(At(tree, proxy)); }
      } visitor{tree, visit, fraction};
      tree.RayCast(&visitor, {ToBox2D(from), ToBox2D(to), fraction});
    });
  }
  static bool AreEmpty(LayerMask layers) { return !(layers.bits & _occupied); }
  static bool AreNeighbours(const Collider& one, const Collider& other) {
    return b2TestOverlap(FatBounds(one), FatBounds(other));
  }

 private:
  struct Surroundings {
    static constexpr int kMost = 12;
    static constexpr float kMargin = 2;
    uint32_t change;  // of the layer's tree, after which it was found
    b2AABB box;
    int count;  // above kMost: too many to keep
    Collider* colliders[kMost];
  };
  static constexpr int kSlots = 16;
  // Areas that lie beside each other have different slots.
  static int SlotOf(const b2AABB& box) {
    return int(std::floor(box.lowerBound.x / Surroundings::kMargin)) & (kSlots - 1);
  }
  static void CacheSurroundings(int layer, const b2AABB& around);
  static void InsertProxy(Collider& collider, const b2AABB& box);
  static void RemoveProxy(Collider& collider);
  static bool MoveProxy(const Collider& collider, const b2AABB& box, glm::vec2 way);  // false if its fat bounds hold
  static const b2AABB& FatBounds(const Collider& collider) {
    return _trees[collider._layer].GetFatAABB(collider._proxy);
  }
  static Collider& At(const b2DynamicTree& tree, int proxy) { return *static_cast<Collider*>(tree.GetUserData(proxy)); }
  template <class F>
  static void EachTree(LayerMask layers, F&& search) {
    for (uint32_t left = layers.bits & _occupied; left; left &= left - 1) search(_trees[std::countr_zero(left)]);
  }
  template <class F>
  static void VisitBox(const b2AABB& box, LayerMask layers, F& visit) {
    const auto visitAll = [&](Collider& collider) {
      visit(collider);
      return false;
    };
    EachTree(layers, [&](const b2DynamicTree& tree) { AnyInBox(tree, box, visitAll); });
  }
  template <class F>
  static bool AnyInBox(const b2DynamicTree& tree, const b2AABB& box, F& test) {
    struct Visitor {
      const b2DynamicTree& tree;
      F& test;
      bool found = false;
      bool QueryCallback(int proxy) {
        found = test(At(tree, proxy));
        return !found;
      }
    } visitor{tree, test};
    tree.Query(&visitor, box);
    return visitor.found;
  }

  static std::array<b2DynamicTree, Layers::kCount> _trees;
  static inline std::array<std::array<Surroundings, kSlots>, Layers::kCount> _surroundings{};
  static inline std::array<uint32_t, Layers::kCount> _changes{};  // how often each tree has changed
  static inline std::array<int, Layers::kCount> _counts{};
  static inline uint32_t _occupied = 0;  // a bit for each layer whose tree is not empty
  static inline uint32_t _outdated = 0;  // likewise, for those with changes that are not applied yet
};

}  // namespace engine
