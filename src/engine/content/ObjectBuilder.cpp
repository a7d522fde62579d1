/*
 * Builds object trees from JSON in two passes over one growing queue of parts. MakeNext creates an
 * object with its components, applies keys such as "layer", and appends its children to the queue;
 * ReadNext then fills the components' fields. MakeNext must have returned false before ReadNext
 * starts, since a part without an object is passed over for good. Templates follow the same split:
 * their structure is copied in the first pass, their fields in the second.
 */
#include "engine/content/ObjectBuilder.h"

#include <cctype>
#include <nlohmann/json.hpp>

#include "engine/classes/ClassInfo.h"
#include "engine/content/Copying.h"
#include "engine/content/Loading.h"
#include "engine/content/ObjectKey.h"
#include "engine/content/Project.h"
#include "engine/content/Templates.h"
#include "engine/scene/Layers.h"

namespace engine {

// ---- keys of other services

static std::unordered_map<std::string_view, const ObjectKey*>& Keys() {
  // Made on first use, so that an ObjectKey can register during static initialization in any
  // source file. The map's keys are views of the ObjectKeys' names, so those must stay alive and
  // in place.
  static auto& keys = *new std::unordered_map<std::string_view, const ObjectKey*>;
  return keys;
}

ObjectKey::ObjectKey(std::string itsName, std::initializer_list<const ClassInfo*> itsComponents, Read itsRead)
    : name(std::move(itsName)), components(itsComponents), read(itsRead) {
  // emplace keeps the first entry if a name is registered twice.
  Keys().emplace(name, this);
}

const ObjectKey* ObjectKey::Named(std::string_view name) {
  const auto found = Keys().find(name);
  return found == Keys().end() ? nullptr : found->second;
}

// ---- one object

static bool NamesComponent(std::string_view key) { return std::isupper(static_cast<unsigned char>(key.front())); }

static std::string ReadText(const Reader& from) {
  std::string text;
  TypeOf<std::string>().read(&text, from);
  return text;
}

static void ReadTag(Object& object, const Reader& from) {
  const std::string tag = ReadText(from);
  if (!Project::HasTag(tag)) return from.Wrong("there is no tag \"" + tag + '"');
  object.tag = tag;
}

static void ReadLayer(Object& object, const Reader& from) {
  const std::string name = ReadText(from);
  const int layer = Layers::Find(name);
  if (layer < 0) return from.Wrong("there is no layer \"" + name + '"');
  object.SetLayer(layer);
}

// Reads a key that every object has, such as "layer". False: it is another one.
static bool ReadOwnKey(Object& object, std::string_view key, const Reader& from) {
  // Hands the present value to the type's reader and returns what comes back.
  const auto read = [&]<class T>(T value) {
    TypeOf<T>().read(&value, from);
    return value;
  };
  // A "turn" given as a list holds angles in degrees about x, y and z, so [0, 90, 0] is a quarter
  // turn about y; otherwise it is a single number. A "scale" of 2 becomes (2, 2, 2).
  if (key == "name")
    object.name = read(object.name);
  else if (key == "tag")
    ReadTag(object, from);
  else if (key == "layer")
    ReadLayer(object, from);
  else if (key == "active")
    object.SetActive(read(object.ActiveSelf()));
  else if (key == "at")
    object.SetLocalPosition(read(object.LocalPosition()));
  else if (key == "turn" && from.json().is_array())
    object.SetLocalRotation(glm::quat(glm::radians(read(glm::vec3(0)))));
  else if (key == "turn")
    object.SetLocalTurn(read(0.f));
  else if (key == "scale")
    object.SetLocalScale(from.json().is_number() ? glm::vec3(read(1.f)) : read(object.LocalScale()));
  else
    return key == "like" || key == "children";
  return true;
}

// Finds the component of exactly this class with that number, counted from 0, or adds one. With A,
// B, A and number 1, the first A lowers the number to 0, B is skipped, and the second A is
// returned. Make and Read both come through here, so Read finds what Make added, and a template's
// components are reused.
static Component& ComponentAt(Object& object, const ClassInfo& type, size_t number) {
  for (const auto& component : object.Components())
    if (&component->Class() == &type && !number--) return *component;
  return *object.Add(type);
}

// Calls back for each component that a class name stands for: one, or a list of several of the same class.
template <class F>
static void ForComponents(Object& object, const ClassInfo& type, const Reader& from, F&& call) {
  if (!type.make || !type.Is(Component::StaticClass())) return from.Wrong("is no component");
  if (!from.json().is_array()) return call(ComponentAt(object, type, 0), from);
  size_t number = 0;
  for (const Json& json : from.json()) {
    const std::string name = std::to_string(number);
    call(ComponentAt(object, type, number++), from.At(name, json));
  }
}

// ---- the tree

void ObjectBuilder::Add(const Reader& at, std::string name) { _parts.push_back({at, std::move(name)}); }

void ObjectBuilder::AddChildren(const Reader& of) { AddChildren(of, nullptr); }

void ObjectBuilder::AddChildren(const Reader& of, Part* parent) {
  const Json& json = of.json();
  // Children of a template's copy, or of an object inside one, may be there already. Only names
  // can tell, so this applies to { } and not to a list, whose entries are always new.
  const bool copied = parent && (parent->mayExist || parent->original);
  if (json.is_object()) {
    for (const auto& [name, child] : json.items()) _parts.push_back({of.At(name, child), name, parent, copied});
  } else if (json.is_array()) {
    // The objects of a list are named after their templates.
    for (const Json& child : json) {
      std::string_view path = "object";
      if (child.is_object() && child.contains("like") && child["like"].is_string())
        path = child["like"].get_ref<const std::string&>();
      // "enemies/rat" gives "rat". Without a slash, npos + 1 is 0 and the whole path is the name.
      const std::string_view name = path.substr(path.rfind('/') + 1);
      _parts.push_back({of.At(name, child), std::string(name), parent});
    }
  } else {
    of.Expected("{ } or [ ] with objects");
  }
}

bool ObjectBuilder::MakeNext() {
  if (_made == _parts.size()) return false;
  // Make keeps a reference to its part while AddChildren appends, so _parts must not move its
  // elements as it grows.
  Make(_parts[_made++]);
  return true;
}

bool ObjectBuilder::ReadNext() {
  if (_read == _parts.size()) return false;
  Read(_parts[_read++]);
  return true;
}

// Returns the child that the parent's template has already, a copy of a template, or a new object.
Object& ObjectBuilder::Start(Part& part) {
  Object* parent = part.parent ? part.parent->object : nullptr;
  if (part.mayExist)
    if (Object* known = parent->Child(part.name)) return *known;
  // From here on the flag means that the object was found, which Make and AddChildren rely on.
  part.mayExist = false;
  if (const Json& json = part.at.json(); json.contains("like")) {
    const Reader at = part.at.At("like", json["like"]);
    part.like = ReadText(at);
    if ((part.original = Templates::WithoutFields(part.like))) {
      Object& copy = Copying::Structure(*part.original, parent, _scene);
      copy.name = part.name;
      // Structure leaves the copy switched off; an "active" key in the file can still change this
      // afterwards.
      copy.SetActive(part.original->ActiveSelf());
      return copy;
    }
    const bool exists = Templates::Exists(part.like);
    at.Wrong(exists ? "this template is broken, or like itself" : "there is no template \"" + part.like + '"');
  }
  // Also reached when the template can't be had, so that the object's other keys still take
  // effect.
  return parent ? Object::Create(part.name, parent) : Object::Create(part.name, _scene);
}

void ObjectBuilder::Make(Part& part) {
  const Json& json = part.at.json();
  if (part.parent && !part.parent->object) return;
  if (!json.is_object()) return part.at.Expected("{ } with an object");
  part.object = &Start(part);
  // A template's copy already carries the template's file and keeps it.
  if (!part.object->file) part.object->file = part.at.File();
  if (part.mayExist && json.contains("like")) part.at.Wrong("is there already, and can't be like another");
  for (const auto& [key, value] : json.items()) {
    const Reader at = part.at.At(key, value);
    if (key.empty()) {
      at.Wrong("a key is empty");
    } else if (NamesComponent(key)) {
      // The empty callback is enough: ForComponents creates the missing components on its way.
      if (const ClassInfo* type = ClassInfo::Named(key))
        ForComponents(*part.object, *type, at, [](Component&, const Reader&) {});
      else
        at.Wrong("there is no such class");
    } else if (const ObjectKey* service = ObjectKey::Named(key)) {
      // A service key stands for several components at once, and at most one of each class is
      // added.
      for (const ClassInfo* type : service->components) ComponentAt(*part.object, *type, 0);
    } else if (!ReadOwnKey(*part.object, key, at)) {
      at.Wrong("objects have no such key");
    }
  }
  if (!json.contains("children")) return;
  // Kept in the part because the children's Readers refer to the one around them.
  part.children = part.at.At("children", json["children"]);
  AddChildren(*part.children, &part);
}

static void ReadFields(Component& component, const Reader& from) {
  Guarded(from.Place(), [&] { ReadRecord(static_cast<Described*>(&component), component.Class(), from); });
}

void ObjectBuilder::Read(Part& part) {
  if (!part.object) return;
  // Files that the fields refer to are only created for now; their own fields wait until this or
  // an outer Loading ends.
  const Loading loading;
  Object& object = *part.object;
  if (part.original) {
    // The template's fields must be read before they can be copied. They come before the object's
    // own keys, which then replace them. The copy covers the whole tree below, and children stand
    // later in the queue, so their changes win as well.
    Templates::Finish(part.like);
    Copying(*part.original, object).CopyFields();
  }
  const Reader here = part.at.At("", part.at.json(), &object);
  for (const auto& [key, value] : here.json().items()) {
    const Reader at = here.At(key, value);
    if (key.empty()) continue;
    if (NamesComponent(key)) {
      const ClassInfo* type = ClassInfo::Named(key);
      // Checked without a report, as Make has already reported keys that name no component.
      if (type && type->make && type->Is(Component::StaticClass())) ForComponents(object, *type, at, &ReadFields);
    } else if (const ObjectKey* service = ObjectKey::Named(key)) {
      // A key without a read function must list at least one component: its value is read as the
      // fields of the first.
      if (service->read)
        Guarded(at.Place(), [&] { service->read(object, at); });
      else
        ReadFields(ComponentAt(object, *service->components.front(), 0), at);
    }
  }
}

}  // namespace engine
