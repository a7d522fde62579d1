#pragma once
#include <string_view>

// Keeps the addresses that players enter on the end screen in a text file beside the saves, one to a line.
class HandleTextFile {
 public:
  static void WriteString(std::string_view text);
  static void ReadString();  // writes the whole file to the log
};
