#pragma once
#include "engine/scene/Object.h"

namespace engine {

// A tree that is being copied: while one of these exists, references into the original lead into the copy.
class Copying {
 public:
  Copying(Object& original, Object& copy);
  ~Copying();
  static Object* CopyOf(const Object& original);  // none: it is outside the tree, and shared
};

}  // namespace engine
