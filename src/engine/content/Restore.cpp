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
  for (const Object* child : original.Children()) {
    Object* below = copy.Child(child->name);
    if (!below) continue;
    below->SetActive(child->ActiveSelf());
    RestoreFlags(*child, *below);
  }
}

}  // namespace engine
