#pragma once
#include "engine/scene/Sequence.h"

namespace engine {

// All started sequences, in the order of their start.
class Sequences {
 public:
  // Resumes the sequences that wait for this moment and whose wait is over.
  static void Resume(Moment moment);
  static size_t Count();
  // Under the sanitizers no coroutine's frame is used again, so that they see a use after its end. This counts those.
  static long FramesForSanitizers();
};

}  // namespace engine
