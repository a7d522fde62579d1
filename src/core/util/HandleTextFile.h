#pragma once
#include <string_view>

// The addresses that players leave on the end screen, one to a line, in a file beside the saves.
class HandleTextFile {
 public:
  static void WriteString(std::string_view text);
  static void ReadString();  // all of them, into the log
};
