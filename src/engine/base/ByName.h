#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>

namespace engine {

struct TextHash {
  using is_transparent = void;
  size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};

// A map with string keys that can be searched with a string_view, without allocating.
template <class T>
using ByName = std::unordered_map<std::string, T, TextHash, std::equal_to<>>;

}  // namespace engine
