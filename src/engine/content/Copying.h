#pragma once
#include "engine/scene/Object.h"

namespace engine {

// A copy in progress: while it exists, references into the original tree are redirected to the copy.
class Copying {
 public:
  // All objects and components of a tree, switched off and without their fields.
  static Object& Structure(Object& original, Object* parent, Scene& scene);

  Copying(Object& original, Object& copy);
  ~Copying();
  void CopyFields();

  static Object* CopyOf(const Object& original) { return original._copy; }  // none: outside the tree, and shared
  static Component* CopyOf(const Component& original);

 private:
  static void StructureBelow(Object& original, Object& copy, const Object& top);
  static void Match(Object& original, Object& copy);
  static void Forget(Object& original);
  static void CopyFields(Object& original);

  Object& _original;
};

}  // namespace engine
