#pragma once
#include <string_view>
#include <vector>

namespace engine {
class Object;

// The templates that lie directly in a folder of content/templates, in the order of their file names.
std::vector<Object*> TemplatesIn(std::string_view folder);

}  // namespace engine
