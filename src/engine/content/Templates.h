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
  // Has all objects and components, perhaps without their fields. Null: there is no such file, or it is `like` itself.
  static Object* Standing(std::string_view path);
  static void Finish(std::string_view path);  // reads the fields of a template whose objects are already made
};

}  // namespace engine
