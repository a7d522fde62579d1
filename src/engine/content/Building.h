#pragma once
#include <deque>
#include <optional>
#include <string>

#include "engine/classes/Reader.h"

namespace engine {
class Object;
class Scene;

// Builds object trees from a file. First all objects and components are made, then their fields are read, so that
// a reference finds what stands later in the file, and another file finds a tree whose own references lead back.
// Both go on one object at a time.
class Building {
 public:
  explicit Building(Scene& scene) : _scene(scene) {}
  Building(const Building&) = delete;

  void Add(const Reader& at, std::string name);  // a tree whose top has no parent
  void AddChildren(const Reader& of);            // the same for each of an object's children
  Object* Top() const { return _parts.front().object; }

  bool MakeNext();  // false: all objects are made
  bool ReadNext();  // false: all are read
  float Progress() const { return _parts.empty() ? 1 : float(_made + _read) / float(2 * _parts.size()); }

 private:
  struct Part {
    Reader at;
    std::string name;
    Part* parent = nullptr;
    bool mayBeThere = false;  // in the template that the parent is like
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
  std::deque<Part> _parts;  // parents before children; places in the file refer to those around them
  size_t _made = 0, _read = 0;
};

}  // namespace engine
