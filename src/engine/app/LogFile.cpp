/*
 * Writes each log message to a file as plain text, and errors, or everything when verbose, to
 * stderr too, through a log listener that the constructor sets and the destructor clears.
 */
#include "engine/app/LogFile.h"

#include <filesystem>

namespace engine {

static void RemoveTags(std::string& text) {
  // The first tag lacks its bracket because a value follows: "<color=red>" is erased up to its
  // '>'.
  for (const std::string_view tag : {"<color=", "</color>", "<b>", "</b>", "<i>", "</i>"})
    for (size_t at = text.find(tag); at != text.npos; at = text.find(tag, at)) {
      const size_t end = text.find('>', at);
      if (end == text.npos) break;
      text.erase(at, end + 1 - at);
    }
}

LogFile::LogFile(const std::string& path, bool verbose) : _verbose(verbose) {
  std::error_code none;
  std::filesystem::create_directories(std::filesystem::path(path).parent_path(), none);
  _file = std::fopen(path.c_str(), "w");
  // Comes before the error below, so that Write can still show that one on stderr.
  ListenToLog([this](const LogMessage& message) { Write(message); });
  if (!_file) Error("the log can't be kept in " + path);
}

LogFile::~LogFile() {
  // The listener holds a pointer to this object, so it has to go before the file is closed.
  ListenToLog({});
  if (_file) std::fclose(_file);
}

void LogFile::Write(const LogMessage& message) {
  static constexpr const char* kMarks[] = {"", "warning: ", "error: ", "error: "};
  _line = kMarks[int(message.severity)];
  _line += message.text;
  RemoveTags(_line);
  _line += '\n';
  _line += message.trace;
  if (_verbose || message.severity >= Severity::Error) std::fputs(_line.c_str(), stderr);
  if (!_file) return;
  std::fputs(_line.c_str(), _file);
  std::fflush(_file);  // the last lines before a crash matter most
}

}  // namespace engine
