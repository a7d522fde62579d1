#pragma once
#include <functional>

namespace engine {

// Lets files refer to each other in circles. While a Loading exists, only the objects of a referenced file are created.
// Their fields are read when the outermost Loading is destroyed.
class Loading {
 public:
  Loading() { ++_depth; }
  ~Loading();
  static void Later(std::function<void()> readFields);

 private:
  static inline int _depth = 0;
};

}  // namespace engine
