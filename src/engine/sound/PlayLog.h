#pragma once
#include <cstdint>
#include <string>

namespace engine {
class PlayingEvent;

// Records the events that were started, so that tests can ask what played.
class PlayLog {
 public:
  static uint64_t Add(const PlayingEvent& playing);
  static void SetParameter(uint64_t play, int index, float value);
  static void SetVoice(uint64_t play, const std::string& file);
};

}  // namespace engine
