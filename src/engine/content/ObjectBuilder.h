#pragma once
#include <deque>
#include <optional>
#include <string>

#include "engine/classes/Reader.h"

namespace engine {
class Object;
class Scene;

// Builds object trees from a file. It first creates all objects and components, then reads their fields. So a reference
// may lead to an object further down in the file, or to a template that refers back to this one. Each call handles one
// object.
class ObjectBuilder {
 public:
  explicit ObjectBuilder(Scene& scene) : _scene(scene) {}
  ObjectBuilder(const ObjectBuilder&) = delete;

  void Add(const Reader& at, std::string name);  // a tree whose top has no parent
  void AddChildren(const Reader& of);            // the same for each of an object's children
  Object* Top() const { return _parts.front().object; }

  bool MakeNext();  // creates an object; false once all exist
  bool ReadNext();  // reads an object's fields; false once all are read
  float Progress() const { return _parts.empty() ? 1 : float(_made + _read) / float(2 * _parts.size()); }

 private:
  struct Part {
    Reader at;
    std::string name;
    Part* parent = nullptr;
    bool mayExist = false;  // the template of its parent may have a child of this name already
    Object* object = nullptr;
    std::string like{};  // the template that it is a copy of
    Object* original = nullptr;
    std::optional<Reader> children{};
  };
  void AddChildren(const Reader& of, Part* parent);
  void Make(Part& part);
  Object& Start(Part& part);
  void Read(Part& part);

  Scene& _scene;
  std::deque<Part> _parts;  // parents before children; a deque, since Readers point to those of their parents
  size_t _made = 0, _read = 0;
};

}  // namespace engine
