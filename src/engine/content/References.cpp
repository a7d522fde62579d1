// Reads, writes and copies references to objects, components and assets.
#include <nlohmann/json.hpp>

#include "engine/content/Assets.h"
#include "engine/content/Copying.h"
#include "engine/content/Templates.h"
#include "engine/scene/Object.h"

namespace engine {

// A path leads to an object of the same tree or, if none is there, to a template.
static Object* FindObject(const Reader& from) {
  // Null and an empty text both mean no reference and are not reported.
  if (from.json().is_null()) return nullptr;
  if (!from.json().is_string()) return from.Fail("expected a path");
  const auto path = from.json().get<std::string>();
  if (path.empty()) return nullptr;
  // The tree comes first, so an object in it hides a template with the same path.
  if (Object* home = from.Home())
    if (Object* found = home->Child(path)) return found;
  // Its fields may still be unread. That lets two templates refer to each other without endless
  // loading.
  if (Object* found = Templates::WithoutFields(path)) return found;
  from.Wrong("neither an object nor a template is called \"" + path + '"');
  return nullptr;
}

// Finds what fits in a value: the thing itself, else the first fitting component of its object. A
// reference to one component can thus yield another on the same host.
Described* ReferenceIn(const Value& value, Fits fits) {
  if (const auto* described = std::get_if<Ref<Described>>(&value)) {
    if (Described* found = *described; found && fits(*found)) return found;
    // The second call holds an object, so it goes no deeper.
    if (const auto* component = dynamic_cast<const Component*>(described->Get()))
      return ReferenceIn(Value(Ref<Object>(&component->Host())), fits);
    return nullptr;
  }
  const auto* object = std::get_if<Ref<Object>>(&value);
  if (!object || !*object) return nullptr;
  for (const auto& component : (*object)->Components())
    if (fits(*component)) return component.get();
  return nullptr;
}

// Assets are looked up by type and path. With another type, or none, the path leads to an object
// and its first fitting component is taken. This needs only the components, not their fields, so
// it works on a template that is still being loaded.
Described* ReadReference(const Reader& from, Fits fits, const ClassInfo* type) {
  if (type && type->Is(Asset::StaticClass())) {
    if (from.json().is_null()) return nullptr;
    if (!from.json().is_string()) return from.Fail("expected a path");
    const auto path = from.json().get<std::string>();
    if (path.empty()) return nullptr;
    Asset* asset = Assets::Find(*type, path);
    if (!asset) return from.Fail("there is no " + type->name + " \"" + path + '"');
    if (!fits(*asset)) return from.Fail('"' + path + "\" is a " + asset->Class().name + ", not a " + type->name);
    return asset;
  }
  Object* object = FindObject(from);
  // FindObject has reported a bad path already.
  if (!object) return nullptr;
  Described* found = ReferenceIn(Value(Ref<Object>(object)), fits);
  if (!found) from.Wrong('"' + object->name + "\" has no " + (type ? type->name : "component that fits"));
  return found;
}

// Joins the names from the top down: a lamp in a room gives "room/lamp".
static std::string PathOf(const Object& object) {
  return (object.Parent() ? PathOf(*object.Parent()) + "/" : "") + object.name;
}

// For a component only its host's path is kept, so reading gives the first one there that fits.
void WriteReference(const Described* to, Json& json) {
  if (const auto* asset = dynamic_cast<const Asset*>(to))
    json = asset->path;
  else if (const auto* component = dynamic_cast<const Component*>(to))
    json = PathOf(component->Host());
  else
    json = nullptr;
}

// A component that was copied along gives its copy; assets, null and whatever has no copy stay as
// they are.
Described* CopiedReference(Described* original) {
  auto* component = dynamic_cast<Component*>(original);
  if (!component) return original;
  Component* copy = Copying::CopyOf(*component);
  return copy ? copy : original;
}

template <>
const ValueType& TypeOf<Ref<Object>>() {
  static const ValueType type = [] {
    ValueType reference;
    reference.kind = Kind::Object;
    reference.name = "object";
    reference.read = [](void* value, const Reader& from) { *static_cast<Ref<Object>*>(value) = FindObject(from); };
    reference.write = [](const void* value, Json& to) {
      const Object* object = *static_cast<const Ref<Object>*>(value);
      to = object ? Json(PathOf(*object)) : Json();
    };
    // The same rule as in CopiedReference, for objects.
    reference.copy = [](void* to, const void* from) {
      Object* original = *static_cast<const Ref<Object>*>(from);
      Object* copy = original ? Copying::CopyOf(*original) : nullptr;
      *static_cast<Ref<Object>*>(to) = copy ? copy : original;
    };
    reference.get = [](const void* value) -> Value { return *static_cast<const Ref<Object>*>(value); };
    // Takes an object, an empty value or a component, which stands for its host. Anything else,
    // such as an asset, gives false and leaves the reference as it was.
    reference.set = [](void* value, const Value& from) {
      auto& object = *static_cast<Ref<Object>*>(value);
      if (const auto* same = std::get_if<Ref<Object>>(&from)) {
        object = *same;
        return true;
      }
      if (Empty(from)) {
        object = nullptr;
        return true;
      }
      const auto* described = std::get_if<Ref<Described>>(&from);
      const auto* component = described ? dynamic_cast<const Component*>(described->Get()) : nullptr;
      if (!component) return false;
      object = &component->Host();
      return true;
    };
    return reference;
  }();
  return type;
}

}  // namespace engine
