#include "engine/physics/Space.h"

#include <algorithm>

#include "engine/physics/Contacts.h"
#include "engine/physics/Simulation.h"

namespace engine {

b2DynamicTree Space::_tree;
static std::vector<Collider*> changed;  // with gaps where one was freed

void Space::Enter(Collider& collider) {
  collider._inside = true;
  ++collider._presence;
  collider.TermsChanged();
}

void Space::Leave(Collider& collider) {
  collider._inside = false;
  ++collider._presence;
  if (collider._proxy >= 0) _tree.DestroyProxy(std::exchange(collider._proxy, -1));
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
  changed.push_back(&collider);
}

void Space::Refresh() {
  for (Collider* collider : changed) {
    if (!collider) continue;
    collider->_changed = false;
    if (!collider->_inside) continue;

    const glm::vec2 before = collider->_bounds.low;
    const Rect& bounds = collider->Fresh()._bounds;
    const b2AABB box{ToBox2D(bounds.low), ToBox2D(bounds.high)};
    bool resettled = std::exchange(collider->_newTerms, false);
    if (std::exchange(collider->_layer, collider->Host().Layer()) != collider->_layer) {
      Simulation::Drop(*collider);
      resettled = true;
    }
    if (collider->_proxy < 0) {
      collider->_proxy = _tree.CreateProxy(box, collider);
      resettled = true;
    } else {
      resettled |= _tree.MoveProxy(collider->_proxy, box, ToBox2D(bounds.low - before));
    }
    Contacts::Check(*collider, resettled);
    Simulation::Fit(*collider);
  }
  changed.clear();
}

}  // namespace engine
