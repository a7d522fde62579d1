#include "engine/content/Restore.h"

#include <algorithm>

#include "engine/scene/Object.h"

namespace engine {

static void RestoreFlags(const Described& original, Described& copy, const ClassInfo& type) {
  if (type.base) RestoreFlags(original, copy, *type.base);
  for (const Field& field : type.fields)
    if (field.type.kind == Kind::Bool) field.type.copy(field.In(&copy), field.In(&original));
}

// What the copy has got since stands behind what it was made with.
void RestoreFlags(const Object& original, Object& copy) {
  const auto from = original.Components(), to = copy.Components();
  for (size_t i = 0; i < std::min(from.size(), to.size()); ++i)
    if (&from[i]->Class() == &to[i]->Class()) RestoreFlags(*from[i], *to[i], from[i]->Class());
  std::vector<Object*> children(copy.Children().begin(), copy.Children().end());
  for (const Object* child : original.Children()) {
    const auto below = std::ranges::find(children, child->name, &Object::name);
    if (below == children.end()) continue;
    (*below)->SetActive(child->ActiveSelf());
    RestoreFlags(*child, **below);
    children.erase(below);  // the next one may have the same name
  }
}

}  // namespace engine
