#pragma once
#include <cstdint>
#include <string>

namespace engine {
class Playing;

// Records the events that were started, so that tests can ask what played.
class Plays {
 public:
  static uint64_t Add(const Playing& playing);
  static void SetParameter(uint64_t play, int index, float value);
  static void SetVoice(uint64_t play, const std::string& file);
};

}  // namespace engine
