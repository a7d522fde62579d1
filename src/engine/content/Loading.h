#pragma once
#include <functional>

namespace engine {

// Lets files refer to each other in circles. While a Loading exists, a file that is referred to only gets its objects
// made; their fields are read when the outermost Loading ends.
class Loading {
 public:
  Loading() { ++_depth; }
  ~Loading();
  static void Later(std::function<void()> readFields);

 private:
  static inline int _depth = 0;
};

}  // namespace engine
