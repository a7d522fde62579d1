/*
 * Lists the template files of one folder, without those in folders below it, and asks Assets for
 * the object of each.
 */
#include "engine/content/TemplateFolder.h"

#include <algorithm>
#include <filesystem>

#include "engine/content/Assets.h"

namespace engine {

std::vector<Object*> TemplatesIn(std::string_view folder) {
  std::error_code missing;  // a missing folder counts as empty
  std::vector<std::string> names;
  for (const auto& entry : std::filesystem::directory_iterator(Assets::File("templates", folder, ""), missing))
    if (entry.path().extension() == ".json") names.push_back(entry.path().stem().string());
  // directory_iterator promises no order, so the names are sorted.
  std::ranges::sort(names);
  std::vector<Object*> found;
  for (const std::string& name : names)
    if (Object* one = Assets::Template(std::string(folder) + '/' + name)) found.push_back(one);
  return found;
}

}  // namespace engine
