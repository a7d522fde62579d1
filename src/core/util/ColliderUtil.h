#pragma once
#include <array>
#include <span>
#include <string_view>
#include <vector>

#include "engine/physics/Collider.h"

class Entity;

// Who lies in some place, on any layer: at most ten colliders. All questions share one list, so an answer holds until
// the next is asked.
class ColliderUtil {
 public:
  using Colliders = std::span<const engine::Ref<engine::Collider>>;

  // All that are there, whatever their tag. The size of a circle is its radius.
  static Colliders QueryBox(glm::vec2 position, glm::vec2 size, float angle, std::string_view tag = {});
  static Colliders QueryCircle(glm::vec2 position, float size, std::string_view tag = {});
  // To whom the first one with the tag belongs, or nobody.
  static Entity* QueryBoxEntity(glm::vec2 position, glm::vec2 size, float angle, std::string_view tag);
  static Entity* QueryCircleEntity(glm::vec2 position, float size, std::string_view tag);
  static std::vector<engine::Collider*> QueryCollider(const engine::Collider& col, std::string_view tag);

 private:
  static inline std::array<engine::Ref<engine::Collider>, 10> result;
};
