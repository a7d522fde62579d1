/*
 * Appends a line of text to a file that is restricted to its owner first; if that fails, the text
 * isn't written.
 */
#include "ui/credits/HandleTextFile.h"

#include <filesystem>

#include "core/Log.h"
#include "engine/files/Files.h"

namespace fs = std::filesystem;

void HandleTextFile::WriteString(std::string_view text) {
  const std::string path = engine::Files::Folder() + "/emails.txt";
  std::error_code failure;
  // Gives the permissions call a file to work on.
  engine::Files::Append(path, "");
  fs::permissions(path, fs::perms::owner_read | fs::perms::owner_write, failure);  // before it holds anything
  if (failure || !engine::Files::Append(path, std::string(text) + '\n')) Log::Error("Can't write to " + path);
}
