#pragma once
#include <string>
#include <string_view>

namespace engine {

// Small values that outlive the program, by name: Preferences::Set("SOULS_IMPORTED", 1).
class Preferences {
 public:
  // A value that is missing, or is of another kind, reads as the one that is given.
  static int Get(std::string_view name, int otherwise);
  static float Get(std::string_view name, float otherwise);
  static std::string Get(std::string_view name, const std::string& otherwise);

  // Written to the data folder at the end of the frame.
  static void Set(std::string_view name, int value);
  static void Set(std::string_view name, float value);
  static void Set(std::string_view name, const std::string& value);

  static bool Has(std::string_view name);
  static void Remove(std::string_view name);
};

}  // namespace engine
