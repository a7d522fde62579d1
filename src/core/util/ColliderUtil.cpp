/*
 * Runs overlap queries into the shared buffer and returns its filled front part. The entity
 * queries search that part at once, before another query can overwrite it, while QueryCollider
 * copies its matches into a vector that outlives later queries.
 */
#include "core/util/ColliderUtil.h"

#include "engine/physics/Physics.h"
#include "entities/Entity.h"

using engine::Physics;

ColliderUtil::Colliders ColliderUtil::QueryBox(glm::vec2 position, glm::vec2 size, float angle, std::string_view) {
  // The overlap count limits the span, which keeps entries left by earlier queries out of it.
  return Colliders(result).first(Physics::OverlapBox(position, size, angle, {}, result));
}

ColliderUtil::Colliders ColliderUtil::QueryCircle(glm::vec2 position, float size, std::string_view) {
  return Colliders(result).first(Physics::OverlapCircle(position, size, {}, result));
}

// The first collider with the tag decides: if GetAbove finds no entity for it, later ones are not
// tried.
static Entity* FirstTagged(ColliderUtil::Colliders colliders, std::string_view tag) {
  for (const engine::Collider* collider : colliders)
    if (collider->Host().tag == tag) return collider->Host().GetAbove<Entity>();
  return nullptr;
}

Entity* ColliderUtil::QueryBoxEntity(glm::vec2 position, glm::vec2 size, float angle, std::string_view tag) {
  return FirstTagged(QueryBox(position, size, angle), tag);
}

Entity* ColliderUtil::QueryCircleEntity(glm::vec2 position, float size, std::string_view tag) {
  return FirstTagged(QueryCircle(position, size), tag);
}

std::vector<engine::Collider*> ColliderUtil::QueryCollider(const engine::Collider& col, std::string_view tag) {
  std::vector<engine::Collider*> tagged;
  for (engine::Collider* collider : Colliders(result).first(Physics::Overlap(col, {}, result)))
    if (collider->Host().tag == tag) tagged.push_back(collider);
  return tagged;
}
