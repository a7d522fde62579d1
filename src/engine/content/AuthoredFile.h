#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/classes/Reader.h"

namespace engine {

// A file that people write: JSON with comments. A key given twice is a mistake, and its first value counts.
//
//   const AuthoredFile file("content/graphs/player.json");
//   if (!file) return;  // already reported
//   for (const auto& [name, state] : file.json()["states"].items()) ... file.Start() ...
class AuthoredFile {
 public:
  explicit AuthoredFile(const std::string& path);  // as it is opened, or below the folder that holds content/
  ~AuthoredFile();
  AuthoredFile(AuthoredFile&&) noexcept;

  // The same, but leaves it to ReportMistakes to log, so that any thread may call it.
  static AuthoredFile Silent(const std::string& path);
  void ReportMistakes();

  explicit operator bool() const { return _json != nullptr; }
  const Json& json() const { return *_json; }
  const std::string& Name() const { return *_name; }
  // A Reader of the file's root. It and the Readers made from it must not outlive the file.
  Reader Start(Object* home = nullptr) const { return Reader(*_json, *_name, home); }

 private:
  AuthoredFile();
  void Read(const std::string& path);

  std::unique_ptr<const std::string> _name;  // on the heap, since Readers point to it and the file may be moved
  std::unique_ptr<const Json> _json;
  std::vector<std::string> _mistakes;
};

}  // namespace engine
