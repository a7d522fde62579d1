#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/classes/Reader.h"

namespace engine {

// Parses JSON with comments. A file in the data folder may hold anything: throws std::runtime_error for bad syntax, and
// for nesting so deep that walking the value would overflow the stack. Of equal keys the last one counts. With
// `repeated` it is the first one, and the places of the others are added there.
Json ParseJson(std::string_view text, std::vector<std::string>* repeated = nullptr);
Json ParseJsonOrNull(std::string_view text);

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
