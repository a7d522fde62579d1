/*
 * Keeps the colliders' bounding boxes in one Box2D tree per layer, along with a bit per occupied
 * layer and a change count per layer. MarkChanged only queues a collider; Update later works
 * through the queue, moves or inserts the proxies and tells Contacts and Simulation. The trees
 * therefore match the current bounds only after Update has run for their layers.
 */
#include "engine/physics/BroadPhase.h"

#include <algorithm>
#include <glm/common.hpp>

#include "engine/physics/Body.h"
#include "engine/physics/Contacts.h"
#include "engine/physics/Simulation.h"

namespace engine {

std::array<b2DynamicTree, Layers::kCount> BroadPhase::_trees;
static std::vector<Collider*> changed;  // with gaps where one was freed

void BroadPhase::CacheSurroundings(int layer, const b2AABB& around) {
  const b2Vec2 margin(Surroundings::kMargin, Surroundings::kMargin);
  struct Collector {
    Surroundings& found;
    const b2DynamicTree& tree;
    bool QueryCallback(int proxy) const {
      if (found.count < Surroundings::kMost) found.colliders[found.count] = &At(tree, proxy);
      // Counts one past kMost and then stops the query, so a count above kMost means that the list
      // is incomplete.
      return ++found.count <= Surroundings::kMost;
    }
  } collector{_surroundings[layer][SlotOf(around)], _trees[layer]};
  // Adding, removing or moving a proxy on this layer raises the count, which tells an old copy
  // from a current one.
  collector.found.change = _changes[layer];
  collector.found.box = {around.lowerBound - margin, around.upperBound + margin};
  collector.found.count = 0;
  collector.tree.Query(&collector, collector.found.box);
}

void BroadPhase::InsertProxy(Collider& collider, const b2AABB& box) {
  collider._proxy = _trees[collider._layer].CreateProxy(box, &collider);
  ++_changes[collider._layer];
  ++_counts[collider._layer];
  _occupied |= 1u << collider._layer;
}

void BroadPhase::RemoveProxy(Collider& collider) {
  if (collider._proxy < 0) return;
  _trees[collider._layer].DestroyProxy(std::exchange(collider._proxy, -1));
  ++_changes[collider._layer];
  if (--_counts[collider._layer] == 0) _occupied &= ~(1u << collider._layer);
}

void BroadPhase::Add(Collider& collider) {
  collider._inside = true;
  ++collider._presence;
  collider.FilterChanged();
}

void BroadPhase::Remove(Collider& collider) {
  collider._inside = false;
  ++collider._presence;
  RemoveProxy(collider);
  Contacts::EndAll(collider);
  Simulation::RemoveFixtures(collider);
}

void BroadPhase::Forget(Collider& collider) {
  if (collider._inside) Remove(collider);
  // Leaves a gap, which Update skips, so that it doesn't reach a freed collider.
  if (collider._changed) std::ranges::replace(changed, &collider, nullptr);
  Contacts::Forget(collider);
}

void BroadPhase::MarkChanged(Collider& collider) {
  // The proxy may still be on the old layer while the object is on a new one, so both need an
  // update.
  _outdated |= 1u << collider._layer | 1u << collider.Host().Layer();
  if (!std::exchange(collider._changed, true)) changed.push_back(&collider);
}

bool BroadPhase::MoveProxy(const Collider& collider, const b2AABB& box, glm::vec2 way) {
  if (collider._body && collider._body->swarm > 0) {
    // These mostly move straight on, so their fat bounds are stretched ahead and kept until they leave them.
    constexpr float kLookAhead = 4, kFarthest = 1.5f;
    const b2AABB& fat = FatBounds(collider);
    if (fat.Contains(box)) return false;
    if (way == glm::vec2(0)) {
      // Somebody has read its bounds since it moved. On average it has left the fat ones by half of its last step.
      way = 2.f * (glm::max(FromBox2D(box.upperBound - fat.upperBound), 0.f) +
                   glm::min(FromBox2D(box.lowerBound - fat.lowerBound), 0.f));
    }
    // A step of 0.2 is stretched to 0.8, one of 0.5 to 1.5 instead of 2.
    way = glm::clamp(way * kLookAhead, -kFarthest, kFarthest);
  }
  if (!_trees[collider._layer].MoveProxy(collider._proxy, box, ToBox2D(way))) return false;
  ++_changes[collider._layer];
  return true;
}

void BroadPhase::Update(LayerMask searched) {
  // One outdated layer among those searched makes the whole queue run; otherwise it waits.
  if (!(_outdated & searched.bits)) return;
  for (Collider* collider : changed) {
    if (!collider) continue;
    collider->_changed = false;
    if (!collider->_inside) continue;

    // Copied before Fresh() updates the bounds, so that the difference is the step since then.
    const glm::vec2 before = collider->_bounds.low;
    const Rect& bounds = collider->Fresh()._bounds;
    const b2AABB box{ToBox2D(bounds.low), ToBox2D(bounds.high)};
    bool reinserted = std::exchange(collider->_filterChanged, false);
    if (reinserted) Contacts::FindListeners(*collider);
    if (collider->_layer != collider->Host().Layer()) {
      // Must come before _layer changes, as it finds the tree and counts by it. The proxy is then
      // -1, so the code below inserts it anew.
      RemoveProxy(*collider);
      collider->_layer = collider->Host().Layer();
      Simulation::RemoveFixtures(*collider);
    }
    if (collider->_proxy < 0) {
      InsertProxy(*collider, box);
      reinserted = true;
    } else if (MoveProxy(*collider, box, bounds.low - before)) {
      reinserted = true;
    }
    Contacts::Check(*collider, reinserted);
    Simulation::UpdateFixtures(*collider);
  }
  changed.clear();
  _outdated = 0;
}

}  // namespace engine
