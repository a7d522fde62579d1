#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Files that the game writes.
class Files {
 public:
  // Where they lie: a folder that the system keeps for this game, or the one that the setting DATA names.
  static const std::string& Folder();

  static std::optional<std::string> Read(const std::string& path);
  // The whole text or, where that fails, what was there before; errno tells why. Missing folders are made.
  static bool Write(const std::string& path, std::string_view text);
  static bool Append(const std::string& path, std::string_view text);
};

}  // namespace engine
