#pragma once
#include <cstddef>

#ifdef __SANITIZE_ADDRESS__
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*taken)(const volatile void*, size_t),
                                                         void (*freed)(const volatile void*));
#endif

// How often memory was asked for since it was made. Only builds with sanitizers count; elsewhere the answer is 0.
class Allocations {
 public:
  Allocations() : _before(Total()) {}
  int Count() const { return Total() - _before; }

 private:
  static int Total() {
    static int total = 0;
#ifdef __SANITIZE_ADDRESS__
    static const int counts = __sanitizer_install_malloc_and_free_hooks([](const volatile void*, size_t) { ++total; },
                                                                        [](const volatile void*) {});
    if (!counts) throw "memory can't be counted";
#endif
    return total;
  }
  int _before;
};
