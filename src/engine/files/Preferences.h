#pragma once
#include <string>
#include <string_view>

namespace engine {

// Numbers and texts by key, kept in preferences.json in the data folder. Every change writes the file at once.
class Preferences {
 public:
  static bool Has(std::string_view key);
  static double Number(std::string_view key, double otherwise = 0);
  static std::string Text(std::string_view key, std::string_view otherwise = {});
  static void Set(std::string_view key, double value);
  static void Set(std::string_view key, std::string_view value);
  static void Remove(std::string_view key);
};

}  // namespace engine
