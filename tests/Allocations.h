#pragma once
#if __has_include(<sanitizer/allocator_interface.h>) && defined(__SANITIZE_ADDRESS__)
#include <sanitizer/allocator_interface.h>
#define COUNTS_ALLOCATIONS
#endif

// How often memory was asked for since it was made. Only the sanitizers' build counts; elsewhere the answer is 0.
class Allocations {
 public:
  Allocations() : _before(Total()) {}
  int Count() const { return Total() - _before; }

 private:
  static int Total() {
#ifdef COUNTS_ALLOCATIONS
    static int total = 0;
    static const int hooked = __sanitizer_install_malloc_and_free_hooks([](const volatile void*, size_t) { ++total; },
                                                                        [](const volatile void*) {});
    return hooked ? total : -1;
#else
    return 0;
#endif
  }
  int _before;
};
