#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>

#include "engine/classes/Described.h"
#include "engine/classes/Reader.h"

namespace engine {
struct ValueType;
}

// The format of save and settings files: compact JSON, encoded as Base64, with no header.
namespace SavedText {

std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);  // nothing if it is not Base64, or is cut off

// The last member of a saved game, with the closing brace: a number made of all the text before it. Files of earlier
// versions have none.
std::string Checksum(std::string_view before);

std::string Print(const engine::Json& json);
std::string PrintKey(std::string_view key);  // with its quotes
engine::Json Parse(std::string_view text);   // throws if it is not JSON, or is nested too deeply

inline std::string Of(const engine::Json& json) { return ToBase64(Print(json)); }

// Decodes and parses a file's text and hands the JSON to `read`, which may throw. False if any step fails, or if the
// text has a checksum that is wrong; all but the decoding is logged after `logPrefix`.
bool ReadFile(std::string_view text, const std::string& logPrefix,
              const std::function<void(const engine::Json&)>& read);

// An object's described fields, with its SAVED_AS name as "$type". Unlike in authored files, points are objects with
// "x", "y" and "z", floats have 7 digits, and references are null. Throws for a number that is not finite.
engine::Json Write(const engine::Described& object);

// Reads what Write made. An object that the file shares ("$id", "$ref") is read anew at each place. Unknown keys are
// ignored, and missing ones leave their fields at the defaults.
class Reader {
 public:
  // Both must outlive the reader.
  Reader(const engine::Json& file, const std::string& path) : _path(path) { FindShared(file); }

  // Makes an object of the class that "$type" names. Throws if that is not derived from `base`, or if a value is of
  // the wrong kind or larger than Write would make it.
  std::unique_ptr<engine::Described> Read(const engine::Json& saved, const engine::ClassInfo& base) const;

 private:
  const engine::Json& Resolved(const engine::Json& saved) const;
  engine::Json Authored(const engine::Json& saved, const engine::ValueType& type) const;
  engine::Json Authored(const engine::Json& saved, const engine::ClassInfo& type) const;

  void FindShared(const engine::Json& in);
  void Count(size_t size) const;

  std::unordered_map<std::string, const engine::Json*> _shared;  // by "$id"
  mutable size_t _read = 0;
  const std::string& _path;
};

}  // namespace SavedText
