/*
 * Gathers frame times one at a time and boils them down to an average, the costliest block of 60
 * frames and the longest run of frames that allocated.
 */
#include "FrameCosts.h"

#include <algorithm>
#include <cstdio>
#include <ctime>

double FrameCosts::Worked() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
}

void FrameCosts::Add(double milliseconds, bool allocated) {
  ++_frames;
  _total += milliseconds;
  _allocating += allocated;
  _row = allocated ? _row + 1 : 0;
  _longestRow = std::max(_longestRow, _row);

  _second.push_back(milliseconds);
  if (_second.size() < 60) return;
  // Index 30 of 60 is the upper of the two middle values. A last block of fewer than 60 frames
  // never gets here, so it doesn't count towards the maximum.
  const auto median = _second.begin() + 30;
  std::ranges::nth_element(_second, median);
  _heaviestSecond = std::max(_heaviestSecond, *median);
  _second.clear();
}

void FrameCosts::Print() const {
  if (_frames == 0) return;
  std::printf("%.3f ms a frame, %.3f in the heaviest second; %d of %d frames allocated, at most %d in a row\n",
              _total / _frames, _heaviestSecond, _allocating, _frames, _longestRow);
}
