#pragma once
#include <vector>

// What steady frames cost. A second counts by its median frame, so that one in which much begins at once, or whatever
// else runs on the machine, hardly shows.
//
// With the environment variable COSTS each test in which the Fighter plays prints them, without the changes of level.
// Use the release:
//
//   COSTS=1 tools/test tests/trials/bosses --gtest_filter='*IsFought*'
class FrameCosts {
 public:
  void Add(double milliseconds, bool allocated);  // a frame
  void Print() const;

  double HeaviestSecond() const { return _heaviestSecond; }  // milliseconds of its median frame

  static double Worked();  // milliseconds of this thread's work

 private:
  std::vector<double> _second;  // the frames of the current one
  double _heaviestSecond = 0, _total = 0;
  int _frames = 0, _allocating = 0, _row = 0, _longestRow = 0;
};
