#pragma once
#include <initializer_list>
#include <string>
#include <vector>

#include "engine/classes/Reader.h"

namespace engine {
class ClassInfo;
class Object;

// A service's own lower-case key of objects in templates and scenes. Registered beside the service's code:
//
//   static const ObjectKey text("text", {&Text::StaticClass()}, [](Object& object, const Reader& from) {
//     TypeOf<std::string>().read(&object.Need<Text>().term, from);
//   });
//   static const ObjectKey column("column", Column::StaticClass());  // its value holds the fields of that component
//
// The classes are components that an object with this key has: they are there before any field is read. Reading sets
// described fields and nothing else, since those are what copies carry.
struct ObjectKey {
  using Read = void (*)(Object& object, const Reader& from);
  ObjectKey(std::string name, std::initializer_list<const ClassInfo*> components, Read read);
  ObjectKey(std::string name, Read read) : ObjectKey(std::move(name), {}, read) {}
  ObjectKey(std::string name, const ClassInfo& component) : ObjectKey(std::move(name), {&component}, nullptr) {}

  static const ObjectKey* Named(std::string_view name);

  std::string name;
  std::vector<const ClassInfo*> components;
  Read read;
};

}  // namespace engine
