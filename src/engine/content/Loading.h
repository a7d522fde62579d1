#pragma once
#include <functional>

namespace engine {

// Files refer to each other, also in circles. While some are read, what they refer to is only made, so that references
// can lead there; its own fields follow when the outermost of these ends.
class Loading {
 public:
  Loading() { ++_depth; }
  ~Loading();
  static void Later(std::function<void()> readFields);

 private:
  static inline int _depth = 0;
};

}  // namespace engine
