#include <cxxabi.h>

#include <cstdio>
#include <cstdlib>
#include <unordered_set>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Ref.h"

namespace engine {

const Life kNoLife{~0u};

namespace {
std::vector<Life*>& FreeLives() {
  static auto& lives = *new std::vector<Life*>;  // outlives every static object that holds references
  return lives;
}

LogListener& Listener() {
  static auto& listener = *new LogListener;
  return listener;
}

std::string ReadableName(const std::type_info& type) {
  char* text = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
  std::string name = text ? text : type.name();
  std::free(text);
  return name;
}
}  // namespace

Life* TakeLife() {
  auto& lives = FreeLives();
  if (lives.empty()) {
    constexpr int kBlock = 1024;
    auto* block = new Life[kBlock];
    for (int i = kBlock; i--;) lives.push_back(block + i);
  }
  Life* life = lives.back();
  lives.pop_back();
  return life;
}

void GiveLife(Life* life) { FreeLives().push_back(life); }

void ThrowEmpty(const std::type_info& type) { throw EmptyReference("empty reference to " + ReadableName(type)); }

void ListenToLog(LogListener listener) { Listener() = std::move(listener); }

static void Publish(const LogMessage& message) {
  if (Listener()) return Listener()(message);
  static constexpr const char* kMarks[] = {"", "warning: ", "error: "};
  std::fprintf(stderr, "%s%s\n", kMarks[int(message.severity)], message.text.c_str());
}

void Report(Severity severity, std::string text) { Publish({severity, std::move(text), {}}); }

void WarnOnce(std::string text) {
  static auto& said = *new std::unordered_set<std::string>;
  if (said.insert(text).second) Warn(std::move(text));
}

void ReportException(std::string_view where) {
  LogMessage message{Severity::Error, std::string(where), {}};
  try {
    throw;
  } catch (const std::exception& exception) {
    message.text += ": " + ReadableName(typeid(exception)) + ": " + exception.what();
  } catch (...) {
    message.text += ": unknown exception";
  }
  Publish(message);
}

}  // namespace engine
