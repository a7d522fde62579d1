#include "engine/base/Trace.h"

#include <cxxabi.h>

#include <cstdlib>
#include <exception>

#if defined(__linux__) && __has_include(<execinfo.h>)
#include <dlfcn.h>
#include <execinfo.h>
#define KNOWS_THE_STACK
#endif

namespace engine {

std::string Demangled(const char* name) {
  char* text = abi::__cxa_demangle(name, nullptr, nullptr, nullptr);
  std::string readable = text ? text : name;
  std::free(text);
  return readable;
}

#ifndef KNOWS_THE_STACK
std::string TraceOf(const std::exception&) { return {}; }
#else

namespace {
struct Throw {
  const void* exception = nullptr;
  void* callers[24];
  int count = 0;
};
thread_local Throw last;
}  // namespace

std::string TraceOf(const std::exception& exception) {
  if (dynamic_cast<const void*>(&exception) != last.exception) return {};
  std::string trace;
  for (int i = 1; i < last.count; ++i) {  // the first is the function below
    Dl_info info;
    if (!dladdr(last.callers[i], &info) || !info.dli_sname) continue;
    trace += "  in " + Demangled(info.dli_sname) + '\n';
    if (std::string_view(info.dli_sname) == "main") break;
  }
  return trace;
}

#endif
}  // namespace engine

#ifdef KNOWS_THE_STACK
// Replaces the C++ runtime's __cxa_throw, to record the stack before it is unwound. Compilers disagree on how that
// function is declared, so this one gets the name only for the linker.
[[noreturn]] void NoteThrow(void* exception, void* type, void (*destroy)(void*)) asm("__cxa_throw");
void NoteThrow(void* exception, void* type, void (*destroy)(void*)) {
  engine::last.exception = exception;
  engine::last.count = backtrace(engine::last.callers, std::size(engine::last.callers));
  using Function = void (*)(void*, void*, void (*)(void*));
  static const auto library = reinterpret_cast<Function>(dlsym(RTLD_NEXT, "__cxa_throw"));
  library(exception, type, destroy);
  std::abort();
}
#endif
