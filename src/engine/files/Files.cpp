#include "engine/files/Files.h"

#include <SDL_error.h>
#include <SDL_filesystem.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/base/Log.h"

namespace engine {
namespace fs = std::filesystem;

static std::string FindDataFolder() {
  if (const char* set = std::getenv("DATA")) {
    std::error_code error;
    fs::create_directories(set, error);
    if (error) Error("the setting DATA names no folder that can be used: " + error.message());
    return fs::path(set) / "";
  }
  char* given = SDL_GetPrefPath("", "game");
  if (!given) Error(std::string("there is no folder for saved games: ") + SDL_GetError());
  const std::string folder = given ? given : "./";
  SDL_free(given);
  return folder;
}

const std::string& Files::DataFolder() {
  static const std::string folder = FindDataFolder();
  return folder;
}

std::optional<std::string> Files::Read(const std::string& path) {
  std::ifstream stream(path, std::ios::binary);
  std::ostringstream text;
  text << stream.rdbuf();
  if (!stream) return {};
  return text.str();
}

static std::error_code WriteTo(const std::string& path, const char* mode, std::string_view text, bool lasting) {
  std::FILE* file = std::fopen(path.c_str(), mode);
  if (!file) return {errno, std::generic_category()};
  int error = std::fwrite(text.data(), 1, text.size(), file) == text.size() && !std::fflush(file) ? 0 : errno;
  if (!error && lasting && fsync(fileno(file))) error = errno;
  if (std::fclose(file) && !error) error = errno;
  return {error, std::generic_category()};
}

std::error_code Files::Write(const std::string& path, std::string_view text) {
  const std::string unfinished = path + ".new";
  std::error_code error = WriteTo(unfinished, "wb", text, true), ignored;
  if (!error) fs::rename(unfinished, path, error);
  if (error) fs::remove(unfinished, ignored);
  return error;
}

std::error_code Files::Append(const std::string& path, std::string_view text) {
  return WriteTo(path, "ab", text, false);
}

}  // namespace engine
