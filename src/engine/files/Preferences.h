#pragma once
#include <string>
#include <string_view>

namespace engine {

// Small values that outlive the game and belong to no save slot. They are written when they change.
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
