/*
 * Draws all numbers from one shared generator, seeded from the system's random device until Seed
 * is called, or from a replacement function while one is set.
 */
#include "engine/math/Random.h"

#include <cmath>
#include <numbers>
#include <random>

namespace engine {

namespace {
std::mt19937_64 source(std::random_device{}());
float (*replacement)() = nullptr;

// A float holds 24 bits exactly, so the largest value is exactly 1.
float Next() {
  constexpr uint32_t kMost = (1u << 24) - 1;
  return replacement ? replacement() : float(source() & kMost) / float(kMost);
}
}  // namespace

void Random::Seed(uint64_t seed) { source.seed(seed); }
void Random::Replace(float (*itsSource)()) { replacement = itsSource; }

float Random::Range(float low, float high) { return low + (high - low) * Next(); }

int Random::Range(int low, int high) {
  if (high <= low) return low;
  // Widened, since high - low can overflow an int.
  const int64_t count = int64_t(high) - low;
  // The replacement may return exactly 1, so Range(0, 4) then takes the smaller of 4 and 3.
  if (replacement) return int(low + std::min(int64_t(double(count) * replacement()), count - 1));
  return int(low + int64_t(source() % uint64_t(count)));
}

}  // namespace engine
