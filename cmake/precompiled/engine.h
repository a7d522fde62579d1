// Headers that nearly every file needs and that seldom change.
#pragma once
#include <algorithm>
#include <cmath>
#include <coroutine>
#include <cstdint>
#include <functional>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <map>
#include <memory>
#include <nlohmann/json.hpp>
#include <optional>
#include <set>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <variant>
#include <vector>

// Never called: the compiler instantiates what this uses once, here, instead of in every unit.
inline std::string InstantiateCommonTemplates(const std::string& text) {
  std::map<std::string, std::vector<std::string>> lists;
  lists[text].push_back(text);
  nlohmann::ordered_json json = nlohmann::ordered_json::parse(text);
  json[text] = {{"number", 1.f}, {"text", text}, {"whole", 1}, {"truth", true}};
  return json.dump() + json[text].get<std::string>();
}
