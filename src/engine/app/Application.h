#pragma once
#include <string>
#include <vector>

#include "engine/base/Event.h"

namespace engine {

// The running program.
class Application {
 public:
  // Reads the command line, plays until the end, and answers with the program's exit code.
  static int Run(int count, char** arguments);

  static const std::vector<std::string>& Arguments();
  static void Quit() { _quitting = true; }  // at the end of this frame
  static bool Quitting() { return _quitting; }

  static inline int targetFrameRate = 60;  // a window shows no more frames in a second

 private:
  static inline bool _quitting = false;
};

}  // namespace engine
