/*
 * Holds the state behind references and the log. Life records come from a free list that grows by
 * blocks and takes them back for reuse. A log message goes from Report or ReportException to
 * Publish, which hands it to the one listener, or to stderr without one, and then raises the
 * event. The shared containers are never freed, so they still work while other static objects are
 * destroyed.
 */
#include <cstdio>
#include <unordered_set>
#include <utility>
#include <vector>

#include "engine/base/LogEvent.h"
#include "engine/base/Ref.h"
#include "engine/base/Trace.h"

namespace engine {

// An Identity without an object has generation 0, which differs from this one, so it reads as not
// alive.
const LifeRecord kNoLifeRecord{~0u};

namespace {
std::vector<LifeRecord*>& FreeLives() {
  static auto& lives = *new std::vector<LifeRecord*>;  // outlives every static object that holds references
  return lives;
}

LogListener& Listener() {
  static auto& listener = *new LogListener;
  return listener;
}
}  // namespace

LifeRecord* AcquireLifeRecord() {
  auto& lives = FreeLives();
  if (lives.empty()) {
    constexpr int kBlock = 1024;
    auto* block = new LifeRecord[kBlock];
    for (int i = kBlock; i--;) lives.push_back(block + i);
  }
  LifeRecord* life = lives.back();
  lives.pop_back();
  return life;
}

// The destructor of Referable has advanced the generation by now, so old references stay empty
// when the record is reused.
void ReleaseLifeRecord(LifeRecord* life) { FreeLives().push_back(life); }

void ThrowEmpty(const std::type_info& type) { throw EmptyReference("empty reference to " + Demangled(type.name())); }

void ListenToLog(LogListener listener) { Listener() = std::move(listener); }

Event<const LogMessage&>& OnLogMessage() {
  static auto& event = *new Event<const LogMessage&>;
  return event;
}

static void Publish(const LogMessage& message) {
  static constexpr const char* kMarks[] = {"", "warning: ", "error: ", "error: "};
  if (Listener())
    Listener()(message);
  else
    std::fprintf(stderr, "%s%s\n%s", kMarks[int(message.severity)], message.text.c_str(), message.trace.c_str());
  static int depth = 0;  // ends the recursion of a handler that fails and so causes the next message
  // The listener has had the message already; from the fifth nested message on, only the event is
  // skipped.
  if (depth == 4) return;
  ++depth;
  OnLogMessage()(message);
  --depth;
}

void Report(Severity severity, std::string_view text) {
  static auto& kept = *new std::string;  // its memory is reused, so that a message allocates nothing
  // A message reported while this one is being published finds kept empty and gets memory of its
  // own.
  LogMessage message{severity, std::exchange(kept, {}), {}};
  message.text = text;
  Publish(message);
  kept = std::move(message.text);
}

void WarnOnce(std::string text) {
  static auto& warned = *new std::unordered_set<std::string>;
  if (warned.insert(text).second) Warn(text);
}

void ReportException(std::string_view where) {
  LogMessage message{Severity::Exception, std::string(where), {}};
  try {
    // Thrown again only to learn its type; without a current exception this would end the program.
    throw;
  } catch (const std::exception& exception) {
    message.text += ": " + Demangled(typeid(exception).name()) + ": " + exception.what();
    message.trace = TraceOf(exception);
  } catch (...) {
    message.text += ": unknown exception";
  }
  Publish(message);
}

}  // namespace engine
