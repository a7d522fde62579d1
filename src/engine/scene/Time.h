#pragma once
#include <cstdint>

namespace engine {

// The clocks of the game. Compare sums of frame times with a slack of 0.0001 s.
struct Time {
  static inline float delta = 0;          // scaled seconds of this frame, or of the step inside a physics step
  static inline float unscaledDelta = 0;  // at most kLongestFrame
  static inline float scale = 1;          // 0 stands still; updates still run, with a delta of 0
  static inline double clock = 0;         // scaled seconds since the start
  static inline double unscaledClock = 0;
  static inline double real = 0;  // seconds since the start; frames that are stepped by hand count alike
  static inline uint32_t frame = 0;
  static inline float smoothed = 1 / 60.f;  // frame time without its jitter; tests may set it

  static constexpr float kStep = 1 / 50.f;  // of physics
  static constexpr float kFrame = 1 / 60.f;
  static constexpr float kLongestFrame = 0.033f;
  static constexpr float kSlack = 0.0001f;
};

}  // namespace engine
