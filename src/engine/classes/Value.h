#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <string>
#include <variant>

#include "engine/base/Ref.h"

namespace engine {
class ClassInfo;
class Described;
class Object;

// A RECORD struct passed as an argument of an operation.
struct RecordValue {
  const ClassInfo* type = nullptr;
  std::shared_ptr<const void> data;
  bool operator==(const RecordValue&) const = default;
};

// A value that passes between data and code: an argument, an answer, a variable of a script or tree.
using Value =
    std::variant<std::monostate, bool, int, float, std::string, glm::vec3, Ref<Object>, Ref<Described>, RecordValue>;

inline bool Empty(const Value& value) { return value.index() == 0; }
std::string TextOf(const Value& value);  // for messages

}  // namespace engine
