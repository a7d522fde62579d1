#pragma once
#include <string_view>

#include "engine/classes/Reader.h"

namespace engine {

// What the whole game shares, from content/project.json.
class Project {
 public:
  // The section of one service, such as "input". A missing one is an empty value.
  static const Reader& Section(std::string_view name);
  static bool HasTag(std::string_view tag);
};

}  // namespace engine
