/*
 * Opens a file, parses its JSON and gathers mistakes as text, which is logged at once or later by
 * ReportMistakes.
 */
#include "engine/content/AuthoredFile.h"

#include <fstream>
#include <nlohmann/json.hpp>
#include <sstream>

#include "engine/base/Log.h"
#include "engine/content/Assets.h"
#include "engine/files/StoredJson.h"

namespace engine {

// Defined here, where json.hpp is included, because destroying _json needs the complete type.
AuthoredFile::AuthoredFile() = default;
AuthoredFile::~AuthoredFile() = default;
AuthoredFile::AuthoredFile(AuthoredFile&&) noexcept = default;

AuthoredFile::AuthoredFile(const std::string& path) {
  Read(path);
  ReportMistakes();
}

AuthoredFile AuthoredFile::Silent(const std::string& path) {
  AuthoredFile file;
  file.Read(path);
  return file;
}

void AuthoredFile::Read(const std::string& path) {
  const std::string& folder = Assets::Folder();
  // With the folder "/game/", the path "/game/content/data/rat.json" gets the name
  // "content/data/rat.json", and that short form given alone opens the same file.
  const bool full = path.starts_with(folder);
  _name = std::make_unique<std::string>(full ? path.substr(folder.size()) : path);
  std::ifstream stream(full ? path : folder + path, std::ios::binary);
  if (!stream) {
    _mistakes.push_back("can't be opened");
    return;
  }
  std::ostringstream text;
  text << stream.rdbuf();
  std::vector<std::string> repeated;
  try {
    // If parsing throws, _json stays null and the file tests as false. A repeated key is only
    // reported; the file stays usable.
    _json = std::make_unique<const Json>(ParseJson(text.view(), &repeated));
  } catch (const std::runtime_error& failure) {
    const std::string_view words = failure.what();
    // Drops what precedes "line " in the message; without that word the message is kept whole.
    const size_t line = words.find("line ");
    _mistakes.emplace_back(words.substr(line == words.npos ? 0 : line));
  }
  for (const std::string& key : repeated) _mistakes.push_back(key + ": is given twice");
}

void AuthoredFile::ReportMistakes() {
  for (const std::string& mistake : _mistakes) Error(*_name + ": " + mistake);
  _mistakes.clear();
}

}  // namespace engine
