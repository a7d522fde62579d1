#include "engine/files/Files.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <filesystem>

namespace engine {
namespace fs = std::filesystem;

const std::string& Files::Folder() {
  static const std::string folder = [] {
    if (const char* const set = std::getenv("DATA"); set && *set) return std::string(set);
    char* const own = SDL_GetPrefPath("", "game");
    const std::string found = own ? own : "./";
    SDL_free(own);
    return found.substr(0, found.size() - 1);
  }();
  return folder;
}

bool Files::Exists(const std::string& path) {
  std::error_code failure;
  return fs::status(path, failure).type() != fs::file_type::not_found;
}

// Returns errno's value, or 0.
static int ReadWhole(const std::string& path, std::string& text) {
  constexpr size_t kLargest = 32 << 20;
  std::error_code failure;
  const fs::file_status status = fs::status(path, failure);
  if (!fs::is_regular_file(status)) return failure ? failure.value() : EINVAL;  // a pipe would never end
  std::FILE* const file = std::fopen(path.c_str(), "rb");
  if (!file) return errno;
  char chunk[16384];
  for (size_t count = sizeof chunk; count == sizeof chunk && text.size() <= kLargest;) {
    count = std::fread(chunk, 1, sizeof chunk, file);
    text.append(chunk, count);
  }
  const int error = std::ferror(file) ? (errno ? errno : EIO) : text.size() > kLargest ? EFBIG : 0;
  std::fclose(file);
  return error;
}

std::optional<std::string> Files::Read(const std::string& path) {
  constexpr int kAttempts = 3;
  for (int attempt = 1;; ++attempt) {
    std::string text;
    const int error = ReadWhole(path, text);
    if (!error) return text;
    if (attempt < kAttempts && error != ENOENT && error != EFBIG) continue;
    errno = error;
    return {};
  }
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
  // The new file must be on the disk before it replaces the old one, or a power cut could leave neither.
  const std::string unfinished = path + ".new";
  if (WriteTo(unfinished, "wb", text, true) && std::rename(unfinished.c_str(), path.c_str()) == 0) return true;
  const int failure = errno;
  std::error_code none;
  if (fs::is_regular_file(unfinished, none)) fs::remove(unfinished, none);  // frees its space on a full disk
  errno = failure;
  return false;
}

bool Files::Append(const std::string& path, std::string_view text) { return WriteTo(path, "ab", text, false); }

}  // namespace engine
