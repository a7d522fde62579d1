#pragma once
#include "engine/base/Event.h"
#include "engine/interface/ScreenRect.h"

namespace engine {
class Selectable;
}

namespace Extensions {

// Where a direction from a rectangle's centre meets its border, in its object's local space. Zero without a rectangle.
inline glm::vec3 MyGetPointOnRectEdge(const engine::ScreenRect* rect, glm::vec2 direction) {
  if (!rect) return glm::vec3(0);
  if (glm::dot(direction, direction) >= 1e-10f) direction /= std::max(std::abs(direction.x), std::abs(direction.y));
  const engine::Rect local = rect->Local();
  return {local.low + local.Size() * (direction + 1.f) / 2.f, 0};
}

// The candidate that lies nearest to `s` and most directly in a direction from it; none if all lie behind.
engine::Selectable* FindSelectableFromList(const engine::Selectable& s, glm::vec2 dir,
                                           std::span<engine::Selectable* const> candidates);

inline void SafeInvoke(const engine::Callback<>& callback) { callback(); }  // an empty one does nothing

}  // namespace Extensions
