#pragma once
#include <memory>
#include <optional>
#include <string>

#include "engine/classes/Described.h"
#include "engine/classes/Reader.h"

namespace engine {
struct ValueType;
}

// The text form of the game's own files: compact JSON, encoded as Base64, and nothing else.
namespace SavedText {

std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);  // nothing: it is something else, or cut off

std::string Print(const engine::Json& json);
engine::Json Parse(std::string_view text);  // throws what is wrong with it

inline std::string Of(const engine::Json& json) { return ToBase64(Print(json)); }

// Described objects stand in these files a little differently than in those that authors write: points have names for
// their numbers, floats have 7 digits, and references aren't saved. An object that stands in a place for several
// classes says in "$type" which it is, by the name of SAVED_AS.
engine::Json Write(const engine::Described& object);

// Reads what Write made. Objects that the file names in several places ("$id", "$ref") are read in each of them.
class Reader {
 public:
  // Both must outlive the reader.
  Reader(const engine::Json& file, const std::string& path) : _file(file), _path(path) {}

  // The object as the class that its "$type" names. Throws where that is none of the base's.
  std::unique_ptr<engine::Described> Read(const engine::Json& saved, const engine::ClassInfo& base) const;

 private:
  engine::Json Resolved(const engine::Json& saved) const;
  engine::Json Authored(const engine::Json& saved, const engine::ValueType& type) const;
  engine::Json Authored(const engine::Json& saved, const engine::ClassInfo& type) const;

  const engine::Json& _file;
  const std::string& _path;
};

}  // namespace SavedText
