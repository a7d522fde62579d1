/*
 * Chooses the neighbour of a selectable in a given direction by scoring candidates on distance and
 * angle together. Measuring starts at the edge of the source's rectangle and ends at the centre of
 * each candidate's.
 */
#include "ui/controls/Extensions.h"

#include <glm/geometric.hpp>

#include "engine/interface/Selectable.h"

engine::Selectable* Extensions::FindSelectableFromList(const engine::Selectable& s, glm::vec2 dir,
                                                       std::span<engine::Selectable* const> candidates) {
  const glm::vec3 way = glm::length(dir) < 1e-5f ? glm::vec3(0) : glm::vec3(glm::normalize(dir), 0);
  // The direction is turned into local space because the edge point is worked out there. A zero
  // direction leaves nothing ahead, so the result is null.
  const glm::vec3 start =
      s.Host().ToWorld(MyGetPointOnRectEdge(s.Get<engine::ScreenRect>(), glm::inverse(s.Host().Rotation()) * way));
  engine::Selectable* best = nullptr;
  float bestScore = 0;
  for (engine::Selectable* other : candidates) {
    if (!other || other == &s || !other->Interactable() || other->navigation == engine::Selectable::Navigation::None)
      continue;
    const glm::vec3 toCentre =
        other->Host().ToWorld(MyGetPointOnRectEdge(other->Get<engine::ScreenRect>(), {})) - start;
    const float ahead = glm::dot(way, toCentre);
    if (ahead <= 0) continue;
    // Equals the cosine of the angle divided by the distance: 10 straight ahead scores 0.1, while
    // 10 ahead and 10 aside scores 0.05. On a tie the earlier candidate stays.
    const float score = ahead / glm::dot(toCentre, toCentre);
    if (score <= bestScore) continue;
    best = other;
    bestScore = score;
  }
  return best;
}
