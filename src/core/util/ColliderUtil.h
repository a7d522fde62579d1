#pragma once
#include <array>
#include <span>
#include <string_view>
#include <vector>

#include "engine/physics/Collider.h"

class Entity;

// Overlap queries on all layers, for at most ten colliders. They share one buffer, so a result is valid only until the
// next query.
class ColliderUtil {
 public:
  using Colliders = std::span<const engine::Ref<engine::Collider>>;

  // These two ignore the tag and return every overlapping collider. A circle's size is its radius.
  static Colliders QueryBox(glm::vec2 position, glm::vec2 size, float angle, std::string_view tag = {});
  static Colliders QueryCircle(glm::vec2 position, float size, std::string_view tag = {});
  // These two return the entity of the first overlapping collider with the tag, or null.
  static Entity* QueryBoxEntity(glm::vec2 position, glm::vec2 size, float angle, std::string_view tag);
  static Entity* QueryCircleEntity(glm::vec2 position, float size, std::string_view tag);
  static std::vector<engine::Collider*> QueryCollider(const engine::Collider& col, std::string_view tag);

 private:
  static inline std::array<engine::Ref<engine::Collider>, 10> result;
};
