#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Reads and writes the files of the data folder: saves, settings and logs.
class Files {
 public:
  // The folder that the environment variable DATA names, or else the one that the system keeps for this game.
  static const std::string& Folder();
  // Why nothing can be saved there, or why it is not the usual folder; "" if all is well.
  static std::string FolderProblem();

  static bool Exists(const std::string& path);  // also true if the disk fails to answer
  // The whole file or nothing, never a part. errno tells why not: EFBIG for one that is larger than any of ours.
  static std::optional<std::string> Read(const std::string& path);
  // Writes beside the file and then renames, so a failure or a crash leaves the old content. On failure errno tells
  // why. Missing folders are made.
  static bool Write(const std::string& path, std::string_view text);
  static bool Append(const std::string& path, std::string_view text);
};

}  // namespace engine
