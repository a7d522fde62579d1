#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class Object;

// Templates as other files see them while they are read.
class Templates {
 public:
  static bool Exists(std::string_view path);
  static std::vector<std::string> In(std::string_view folder);  // the paths of all below it, in name order
  // With all objects and components, perhaps without their fields. None: there is no such file, or it is like itself.
  static Object* Standing(std::string_view path);
  static void Finish(std::string_view path);  // reads the fields of one that stands
};

}  // namespace engine
