#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Presses for a run without hands, one a line; the number is the frame. "#" begins a remark.
//
//   30 press JUMP                   45 release JUMP
//   50 axis MOVE_HORIZONTAL -1      80 axis MOVE_HORIZONTAL 0
//   60 key Escape                   # down for one frame
//   90 click 320 180                # as in a picture of 640 by 360, counted from its upper left corner
//   95 point 100 40                 # moves the mouse there
//   96 finger 1 90 280            # puts the first finger on the screen, or drags it there
//   98 lift 1
//   99 console kill enemies         # a line for the game's console
class PressScript {
 public:
  static inline std::vector<std::string> linesForConsole;  // until the console takes them

  // Mistakes in the text are reported with their line; the rest still plays.
  static PressScript FromText(std::string_view text, const std::string& file);
  static PressScript FromFile(const std::string& file);

  // Presses what is due. Call it before each frame, counted from 0.
  void Play(int frame);

 private:
  struct Line {
    int frame;
    std::function<void()> press;
  };
  std::vector<Line> _lines;  // by frame
  size_t _next = 0;
};

}  // namespace engine
