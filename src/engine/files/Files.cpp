#include "engine/files/Files.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sstream>

namespace engine {
namespace fs = std::filesystem;

const std::string& Files::Folder() {
  static const std::string folder = [] {
    if (const char* const set = std::getenv("DATA")) return std::string(set);
    char* const own = SDL_GetPrefPath("", "game");
    const std::string found = own ? own : "./";
    SDL_free(own);
    return found.substr(0, found.size() - 1);
  }();
  return folder;
}

std::optional<std::string> Files::Read(const std::string& path) {
  std::ifstream stream(path, std::ios::binary);
  if (!stream) return {};
  std::ostringstream text;
  text << stream.rdbuf();
  return text.str();
}

static bool WriteTo(const std::string& path, const char* mode, std::string_view text, bool lasting) {
  std::error_code none;
  fs::create_directories(fs::path(path).parent_path(), none);
  std::FILE* const file = std::fopen(path.c_str(), mode);
  if (!file) return false;
  const bool written = std::fwrite(text.data(), 1, text.size(), file) == text.size() && std::fflush(file) == 0 &&
                       (!lasting || fsync(fileno(file)) == 0);
  const int failure = errno;
  const bool closed = std::fclose(file) == 0;
  if (!written) errno = failure;
  return written && closed;
}

bool Files::Write(const std::string& path, std::string_view text) {
  // It must be on the disk before it takes the old one's place, or an empty battery leaves neither.
  const std::string unfinished = path + ".new";
  if (WriteTo(unfinished, "wb", text, true) && std::rename(unfinished.c_str(), path.c_str()) == 0) return true;
  const int failure = errno;
  std::error_code none;
  if (fs::is_regular_file(unfinished, none)) fs::remove(unfinished, none);  // a full disk needs the room
  errno = failure;
  return false;
}

bool Files::Append(const std::string& path, std::string_view text) { return WriteTo(path, "ab", text, false); }

}  // namespace engine
