#include "FrameCosts.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <utility>

namespace {
constexpr int kSecond = 60;  // frames

struct Costs {
  double total = 0, second = 0, heaviestSecond = 0;
  int frames = 0, allocating = 0;
};
Costs costs;
}  // namespace

bool FrameCosts::Wanted() {
  static const bool wanted = std::getenv("COSTS") != nullptr;
  return wanted;
}

double FrameCosts::Clock() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
}

void FrameCosts::Add(double milliseconds, bool allocated) {
  costs.total += milliseconds;
  costs.second += milliseconds;
  costs.allocating += allocated;
  if (++costs.frames % kSecond != 0) return;
  costs.heaviestSecond = std::max(costs.heaviestSecond, std::exchange(costs.second, 0) / kSecond);
}

void FrameCosts::Tell() {
  const auto [total, second, heaviestSecond, frames, allocating] = std::exchange(costs, {});
  if (frames == 0) return;
  std::printf("%.3f ms a frame, %.3f in the heaviest second; %d of %d frames allocated\n", total / frames,
              heaviestSecond, allocating, frames);
}
