#pragma once
#include "engine/scene/Object.h"

namespace engine {

// Copies a template or a living object with all that is below it: authored fields are copied, references inside the
// tree lead into the copy, the rest is shared. The copy wakes inside the call if it is active.
Object& Copy(Object& original, Object* parent = nullptr);
Object& Copy(Object& original, const glm::vec3& position, float turn = 0, Object* parent = nullptr);

// Copies the whole object of a component and answers with the copy's component.
template <class T>
T& Copy(T& component, const glm::vec3& position, float turn = 0, Object* parent = nullptr) {
  const auto components = component.Host().Components();
  size_t index = 0;
  while (components[index].get() != &component) ++index;
  return static_cast<T&>(*Copy(component.Host(), position, turn, parent).Components()[index]);
}

}  // namespace engine
