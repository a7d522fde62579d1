#pragma once

// With the setting COSTS, each test in which the Fighter plays tells what its frames cost: on average, in the heaviest
// second, and how many of them allocated memory. Changes of level don't count. Meant for the release:
//
//   tools/build release test-trials-bosses
//   COSTS=1 build/release/test-trials-bosses --gtest_filter='*IsFought*'
class FrameCosts {
 public:
  static bool Wanted();
  static double Clock();  // milliseconds of work, so that whatever else runs on the machine hardly counts
  static void Add(double milliseconds, bool allocated);
  static void Tell();  // and begins anew
};
