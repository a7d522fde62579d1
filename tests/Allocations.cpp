/*
 * Counts the allocations of each thread, through a global operator new of its own or, with
 * sanitizers, through their malloc hook. A counter compares two values of that running total.
 * Without sanitizers, Allocators can also group allocations by call stack while a counter exists,
 * and prints the most frequent stacks when the program ends.
 */
#include "Allocations.h"

#include <dlfcn.h>
#include <execinfo.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <new>
#include <string>
#include <vector>

#include "engine/base/Trace.h"
#include "engine/scene/Sequences.h"

static thread_local long allocations = 0;

long Allocations::Total() { return allocations - engine::Sequences::FramesForSanitizers(); }

#ifdef WITH_SANITIZERS
// The sanitizers have an operator new of their own, and report malloc too.
extern "C" void __sanitizer_malloc_hook(const volatile void*, size_t) { ++allocations; }
#else

namespace {
// How often memory was allocated through which functions.
class Allocators {
 public:
  static void Note() {
    static const bool wanted = std::getenv("ALLOCATORS");
    // The exchange stands last, so that the flag is set only if noting goes ahead. The map below
    // allocates too, which leads back here and would recurse without end.
    if (!wanted || !Allocations::AnyCounts() || std::exchange(_noting, true)) return;
    static Allocators all;
    void* callers[16];
    // Leaves out the two innermost frames, which belong to the counting itself.
    const int count = backtrace(callers, std::size(callers)), own = 2;
    ++all._calls[Callers(callers + std::min(own, count), callers + count)];
    _noting = false;
  }

 private:
  using Callers = std::vector<void*>;  // innermost first

  ~Allocators() {
    constexpr size_t kMostShown = 20;
    // The vectors and strings below allocate as well, and must not change the map while it is
    // read.
    _noting = true;
    std::vector<std::pair<int, Callers> > sorted;
    for (const auto& [callers, count] : _calls) sorted.emplace_back(count, callers);
    std::ranges::sort(sorted, std::greater());
    sorted.resize(std::min(sorted.size(), kMostShown));
    for (const auto& [count, callers] : sorted) {
      std::printf("%d allocations\n", count);
      for (void* caller : callers)
        if (Dl_info info; dladdr(caller, &info) && info.dli_sname)
          std::printf("  in %s\n", engine::Demangled(info.dli_sname).c_str());
    }
  }

  static inline thread_local bool _noting = false;  // what it allocates itself doesn't count
  std::map<Callers, int> _calls;
};
}  // namespace

void* operator new(size_t size) {
  ++allocations;
  Allocators::Note();
  // malloc(0) may return null, which would look like a lack of memory.
  if (void* memory = std::malloc(std::max<size_t>(size, 1))) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }
#endif
