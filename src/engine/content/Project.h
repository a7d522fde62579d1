#pragma once
#include <string_view>

#include "engine/classes/Reader.h"

namespace engine {

// What the whole game shares, from content/project.json.
class Project {
 public:
  // The part that a service reads for itself: Project::Section("input"). One that is missing is empty.
  static const Reader& Section(std::string_view name);
  static bool HasTag(std::string_view tag);
};

}  // namespace engine
