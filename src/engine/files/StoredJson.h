#pragma once
#include <string_view>

#include "engine/classes/Reader.h"

namespace engine {

// Parses JSON that was read from the data folder, where a file may hold anything. Throws std::runtime_error for bad
// syntax, and for nesting so deep that walking the value would overflow the stack.
Json ParseStored(std::string_view text);
Json ParseStoredOrNull(std::string_view text);

// While one of these exists, Reader::Wrong throws instead of logging. An authored file is read as far as possible; a
// saved file is taken whole or not at all.
class StrictReading {
 public:
  StrictReading() { ++_count; }
  StrictReading(const StrictReading&) = delete;
  ~StrictReading() { --_count; }
  static bool IsOn() { return _count > 0; }

 private:
  static inline thread_local int _count = 0;
};

}  // namespace engine
