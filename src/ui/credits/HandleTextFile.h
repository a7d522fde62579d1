#pragma once
#include <string_view>

// Keeps the addresses that players enter on the end screen in a text file beside the saves, one to a line. Only the
// owner can read it, and nothing copies it into the log.
class HandleTextFile {
 public:
  static void WriteString(std::string_view text);
};
