/*
 * Settles on one data folder for the run, and reads, replaces and appends to files given by path.
 * Failures travel through errno: the value that explains one is saved before clean-up calls can
 * change it, then handed to the caller. Replacing a file goes through a second file beside it,
 * while appending writes straight to the end.
 */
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

// An empty DATA counts as unset, or paths built on it would start at the root.
static const char* FolderThatIsSet() {
  const char* const set = std::getenv("DATA");
  return set && *set ? set : nullptr;
}

// Frees the string that SDL allocated; null becomes "". One trailing slash goes, since callers add
// "/name" themselves.
static std::string Taken(char* path) {
  std::string taken = path ? path : "";
  SDL_free(path);
  if (taken.ends_with('/')) taken.pop_back();
  return taken;
}

// "" if there is no home, or nothing can be made in it.
static std::string FolderInHome() { return Taken(SDL_GetPrefPath("", "game")); }

// Chosen once: a later change of DATA does not move the folder.
const std::string& Files::Folder() {
  static const std::string folder = [] {
    if (const char* const set = FolderThatIsSet()) return std::string(set);
    const std::string home = FolderInHome(), program = Taken(SDL_GetBasePath());
    if (!home.empty()) return home;
    std::error_code none;
    return (access(program.c_str(), W_OK) == 0 ? program : fs::current_path(none).string()) + "/saved";
  }();
  return folder;
}

std::string Files::FolderProblem() {
  std::error_code failure;
  fs::create_directories(Folder(), failure);
  if (!failure && access(Folder().c_str(), W_OK | X_OK) != 0) failure.assign(errno, std::generic_category());
  if (failure) return "Nothing can be saved in " + Folder() + ": " + failure.message();
  if (FolderThatIsSet() || !FolderInHome().empty()) return "";
  return "There is no home folder that can be written to. The game is saved in " + Folder();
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
  // A short chunk means the end or an error. A file of exactly 32 MiB fills 2048 chunks, passes
  // the size test once more, reads 0 bytes and is accepted; one byte more gives EFBIG.
  for (size_t count = sizeof chunk; count == sizeof chunk && text.size() <= kLargest;) {
    count = std::fread(chunk, 1, sizeof chunk, file);
    text.append(chunk, count);
  }
  // An errno of 0 becomes EIO, as 0 would pass for success.
  const int error = std::ferror(file) ? (errno ? errno : EIO) : text.size() > kLargest ? EFBIG : 0;
  std::fclose(file);
  return error;
}

std::optional<std::string> Files::Read(const std::string& path) {
  constexpr int kAttempts = 3;
  // A missing or too large file won't change by trying again. Other errors get three attempts,
  // each with a fresh text, so no part of a failed one remains.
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
  // fflush must come before fsync, which covers only what has left the C library's buffer.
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
  // The check keeps remove from deleting an empty folder that happens to have this name.
  if (fs::is_regular_file(unfinished, none)) fs::remove(unfinished, none);  // frees its space on a full disk
  errno = failure;
  return false;
}

bool Files::Append(const std::string& path, std::string_view text) { return WriteTo(path, "ab", text, false); }

}  // namespace engine
