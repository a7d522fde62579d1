#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class Object;

// Gives files that are being read access to the templates that they refer to.
class Templates {
 public:
  static bool Exists(std::string_view path);
  static std::vector<std::string> In(std::string_view folder);  // the paths of all below it, in name order
  // The template with all its objects and components, whose fields may not be read yet. Null: there is no such file, or
  // it is "like" itself.
  static Object* WithoutFields(std::string_view path);
  static void Finish(std::string_view path);  // reads the fields of a template whose objects are already made
};

}  // namespace engine
