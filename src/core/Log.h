#pragma once
#include <initializer_list>
#include <string>
#include <string_view>

// The game's log. A module groups lines: Trace("Events", "…") reads "[TRACE][EVENTS] …"; "" stands for none.
class Log {
 public:
  // Trace("Audio", {"Playing ", id}): for lines that are written in play, since joining them first allocates memory.
  using Parts = std::initializer_list<std::string_view>;

  static void Raw(std::string_view text);
  static void Trace(std::string_view module, Parts text);
  static void Trace(std::string_view module, std::string_view text) { Trace(module, Parts{text}); }
  static void Trace(std::string_view text) { Trace("", text); }
  static void Debug(std::string_view module, std::string_view text);
  static void Debug(std::string_view text) { Debug("", text); }
  static void Warning(std::string_view module, std::string_view text);
  static void Warning(std::string_view text) { Warning("", text); }
  static void Error(std::string_view module, std::string_view text);
  static void Error(std::string_view text) { Error("", text); }

  // Prefixes the module and, if there is one, highlights the words between "<!" and "!>".
  static std::string CustomFormat(std::string_view module, std::string_view text);

 private:
  static void AddFormatted(std::string& line, std::string_view module, Parts text);
  static constexpr std::string_view MODULE_PREFIX = "[", MODULE_SUFFIX = "]";
};
