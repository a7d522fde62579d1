/*
 * Keeps the colliders that are switched on in one bounding box tree per layer. Changes are only
 * listed as they come; Refresh then works through the list, brings each collider's layer and proxy
 * up to date and after that tells Contacts and Simulation. Leaving takes effect at once. What
 * Survey has found for a layer counts as known until a proxy there is made, removed or resettled.
 */
#include "engine/physics/Space.h"

#include <algorithm>
#include <glm/common.hpp>

#include "engine/physics/Body.h"
#include "engine/physics/Contacts.h"
#include "engine/physics/Simulation.h"

namespace engine {

std::array<b2DynamicTree, Layers::kCount> Space::_trees;
static std::vector<Collider*> changed;  // with gaps where one was freed

void Space::Survey(int layer, const b2AABB& around) {
  const b2Vec2 margin(2, 2);
  struct Collector {
    Surroundings& found;
    const b2DynamicTree& tree;
    bool QueryCallback(int proxy) const {
      // The count may reach kMost + 1, which tells a crowd that does not fit from a list that is
      // just full; the query ends there.
      if (found.count < Surroundings::kMost) found.colliders[found.count] = &At(tree, proxy);
      return ++found.count <= Surroundings::kMost;
    }
  } collector{_surroundings[layer], _trees[layer]};
  collector.found.known = true;
  collector.found.box = {around.lowerBound - margin, around.upperBound + margin};
  collector.found.count = 0;
  collector.tree.Query(&collector, collector.found.box);
}

void Space::Insert(Collider& collider, const b2AABB& box) {
  collider._proxy = _trees[collider._layer].CreateProxy(box, &collider);
  _surroundings[collider._layer].known = false;
  ++_counts[collider._layer];
  _occupied |= 1u << collider._layer;
}

void Space::Remove(Collider& collider) {
  // Below 0 it is in no tree, so a second call does nothing. The proxy belongs to the tree of
  // _layer, which may therefore change only afterwards.
  if (collider._proxy < 0) return;
  _trees[collider._layer].DestroyProxy(std::exchange(collider._proxy, -1));
  _surroundings[collider._layer].known = false;
  if (--_counts[collider._layer] == 0) _occupied &= ~(1u << collider._layer);
}

void Space::Enter(Collider& collider) {
  collider._inside = true;
  ++collider._presence;
  collider.TermsChanged();
}

void Space::Leave(Collider& collider) {
  collider._inside = false;
  ++collider._presence;
  Remove(collider);
  Contacts::End(collider);
  Simulation::Drop(collider);
}

void Space::Forget(Collider& collider) {
  if (collider._inside) Leave(collider);
  if (collider._changed) std::ranges::replace(changed, &collider, nullptr);
  Contacts::Forget(collider);
}

void Space::Change(Collider& collider) {
  collider._changed = true;
  // Added without a test, so _changed must be false before the call, or Refresh would meet the
  // collider twice.
  changed.push_back(&collider);
}

bool Space::Resettle(const Collider& collider, const b2AABB& box, glm::vec2 way) {
  if (collider._body && collider._body->swarm > 0) {
    // Shots keep their course, so their loose bounds reach further ahead, and hold until they are left.
    constexpr float kLookAhead = 4, kFarthest = 1.5f;
    if (LooseBounds(collider).Contains(box)) return false;
    // A way of 0.2 becomes 0.8, one of 0.5 would become 2 and is cut to 1.5.
    way = glm::clamp(way * kLookAhead, -kFarthest, kFarthest);
  }
  if (!_trees[collider._layer].MoveProxy(collider._proxy, box, ToBox2D(way))) return false;
  _surroundings[collider._layer].known = false;
  return true;
}

void Space::Refresh() {
  for (Collider* collider : changed) {
    if (!collider) continue;
    collider->_changed = false;
    if (!collider->_inside) continue;

    // A copy, taken before Fresh can replace the bounds: the difference is the way it has come.
    const glm::vec2 before = collider->_bounds.low;
    const Rect& bounds = collider->Fresh()._bounds;
    const b2AABB box{ToBox2D(bounds.low), ToBox2D(bounds.high)};
    bool resettled = std::exchange(collider->_newTerms, false);
    if (collider->_layer != collider->Host().Layer()) {
      // This leaves the proxy at -1, so the code below inserts it into the tree of its new layer.
      Remove(*collider);
      collider->_layer = collider->Host().Layer();
      Simulation::Drop(*collider);
    }
    if (collider->_proxy < 0) {
      Insert(*collider, box);
      resettled = true;
    } else if (Resettle(*collider, box, bounds.low - before)) {
      resettled = true;
    }
    Contacts::Check(*collider, resettled);
    Simulation::Fit(*collider);
  }
  changed.clear();
}

}  // namespace engine
