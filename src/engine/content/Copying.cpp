/*
 * Copies object trees in two passes. Structure first makes all objects and components, switched
 * off; then a Copying links each original to its counterpart while the fields are copied, so that
 * CopyOf can redirect references inside the tree. The links live in the originals themselves, so
 * an original can take part in only one Copying at a time.
 */
#include "engine/content/Copying.h"

#include "engine/content/Copy.h"
#include "engine/scene/Scene.h"

namespace engine {

Object& Copying::Structure(Object& original, Object* parent, Scene& scene) {
  Object& copy = parent ? Object::Create(original.name, parent) : Object::Create(original.name, scene);
  // Switched off before components are added, so that none wakes without its fields. The caller
  // switches the copy on when it is filled.
  copy.SetActive(false);
  StructureBelow(original, copy, copy);
  return copy;
}

void Copying::StructureBelow(Object& original, Object& copy, const Object& top) {
  copy.tag = original.tag;
  copy.file = original.file;
  copy._layer = original._layer;
  copy._position = original._position;
  copy._rotation = original._rotation;
  copy._scale = original._scale;
  // The place was written straight to the fields, past the setters.
  copy.MarkMoved();
  for (const auto& component : original._components)
    if (!component->_removed) copy.Add(component->Class());
  for (size_t i = 0; i < original._children.size(); ++i) {
    Object& child = *original._children[i];
    if (&child == &top) continue;  // the copy itself, if its parent lies inside the original
    Object& childCopy = Object::Create(child.name, &copy);
    childCopy._activeSelf = child._activeSelf;
    StructureBelow(child, childCopy, top);
  }
}

Copying::Copying(Object& original, Object& copy) : _original(original) { Match(original, copy); }
Copying::~Copying() { Forget(_original); }

// Pairs children by position, so both lists must begin with the same children in the same order.
// Extra ones at the end of either list stay unpaired.
void Copying::Match(Object& original, Object& copy) {
  original._copy = &copy;
  for (size_t i = 0; i < original._children.size() && i < copy._children.size(); ++i)
    Match(*original._children[i], *copy._children[i]);
}

void Copying::Forget(Object& original) {
  original._copy = nullptr;
  for (Object* child : original._children) Forget(*child);
}

Component* Copying::CopyOf(const Component& original) {
  const Object* copy = original.Host()._copy;
  if (!copy) return nullptr;
  // Removed components were not copied, so they don't count: of A, a removed B, and C, the copy
  // holds A and C, and C is found at index 1.
  size_t index = 0;
  for (const auto& component : original.Host()._components) {
    if (component.get() == &original) return copy->_components[index].get();
    index += !component->_removed;
  }
  return nullptr;
}

void Copying::CopyFields() { CopyFields(_original); }

void Copying::CopyFields(Object& original) {
  // Unpaired, such as a copy that was placed inside its own original.
  if (!original._copy) return;
  size_t index = 0;
  for (const auto& component : original._components) {
    if (component->_removed) continue;
    Described* copy = original._copy->_components[index++].get();
    CopyRecord(copy, static_cast<const Described*>(component.get()), component->Class());
  }
  for (Object* child : original._children) CopyFields(*child);
}

// ---- copies of objects and templates

static Object& MakeCopy(Object& original, Object* parent) {
  Object& copy = Copying::Structure(original, parent, parent ? parent->InScene() : Scene::Active());
  // The temporary lasts until the end of this statement, and its destructor then clears the links.
  Copying(original, copy).CopyFields();
  return copy;
}

Object& Copy(Object& original, Object* parent) {
  Object& copy = MakeCopy(original, parent);
  // The copied place is relative to the original's parent. At the top of a scene it would mean
  // somewhere else, so the world place is set instead.
  if (!parent && original.Parent()) {
    copy.SetPosition(original.Position());
    copy.SetRotation(original.Rotation());
  }
  // Comes last, so that the copy wakes with its fields and its place set.
  copy.SetActive(original.ActiveSelf());
  return copy;
}

Object& Copy(Object& original, const glm::vec3& position, float turn, Object* parent) {
  Object& copy = MakeCopy(original, parent);
  copy.SetPosition(position);
  copy.SetTurn(turn);
  copy.SetActive(original.ActiveSelf());
  return copy;
}

}  // namespace engine
