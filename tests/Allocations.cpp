#include "Allocations.h"

#include <algorithm>
#include <cstdlib>
#include <new>

#include "engine/scene/Sequences.h"

static thread_local long allocations = 0;

long Allocations::Total() { return allocations - engine::Sequences::FramesForSanitizers(); }

#ifdef WITH_SANITIZERS
// The sanitizers have an operator new of their own, and report malloc too.
extern "C" void __sanitizer_malloc_hook(const volatile void*, size_t) { ++allocations; }
#else
void* operator new(size_t size) {
  ++allocations;
  if (void* memory = std::malloc(std::max<size_t>(size, 1))) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }
#endif
