#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <system_error>

namespace engine {

// Files that the game writes itself. Those that authors write are assets.
class Files {
 public:
  // The application's own folder for what must last, such as saved games: the one that the system gives it, or the
  // setting DATA.
  static const std::string& DataFolder();  // ends with "/"

  static std::optional<std::string> Read(const std::string& path);  // nothing: it can't be read

  // Replaces the whole file or, if anything goes wrong, leaves the old one as it was, also when the power fails.
  // Answers with what went wrong.
  [[nodiscard]] static std::error_code Write(const std::string& path, std::string_view text);
  [[nodiscard]] static std::error_code Append(const std::string& path, std::string_view text);
};

}  // namespace engine
