#pragma once
#include <functional>
#include <string>
#include <string_view>

namespace engine {

enum class Severity { Note, Warning, Error, Exception };  // Exception: one that nobody caught

struct LogMessage {
  Severity severity;
  std::string text;
  std::string trace;  // of an exception, if it is known: the functions that it came through, a line for each
};

// Every log message goes through here; without a listener it is printed. See also LogEvent.h.
using LogListener = std::function<void(const LogMessage&)>;
void ListenToLog(LogListener listener);  // replaces the last one; an empty one prints again

void Report(Severity severity, std::string_view text);
inline void Note(std::string_view text) { Report(Severity::Note, text); }
inline void Warn(std::string_view text) { Report(Severity::Warning, text); }
inline void Error(std::string_view text) { Report(Severity::Error, text); }
// Logs each text only once, however often it is called.
void WarnOnce(std::string text);

// Reports the exception that is being handled. Call it from a catch block.
void ReportException(std::string_view where);

// Runs a call and logs what it throws, so that the frame goes on.
template <class F>
void Guarded(std::string_view where, F&& call) {
  try {
    call();
  } catch (...) {
    ReportException(where);
  }
}

// Reports a call of an operation that a class inherits but does not support.
struct NotImplemented : std::exception {
  const char* what() const noexcept override { return "not implemented"; }
};

}  // namespace engine
