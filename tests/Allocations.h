#pragma once

// Counts how often this thread has allocated memory since the counter was made.
//
// With the environment variable ALLOCATORS=1 the program tells in the end which functions did it:
//
//   ALLOCATORS=1 build/release/bench-crowd Flagellant 50
class Allocations {
 public:
  Allocations() : _before(Total()) { ++_counters; }
  ~Allocations() { --_counters; }
  Allocations(const Allocations&) = delete;
  int Count() const { return int(Total() - _before); }

  static bool AnyCounts() { return _counters > 0; }

 private:
  static long Total();
  static inline thread_local int _counters = 0;
  long _before;
};
