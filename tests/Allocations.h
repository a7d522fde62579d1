#pragma once

// Counts how often this thread has allocated memory since the counter was made.
class Allocations {
 public:
  Allocations() : _before(Total()) {}
  int Count() const { return int(Total() - _before); }

 private:
  static long Total();
  long _before;
};
