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
  static bool IsDebugBuild();                   // also a release that was started with --debug
  static bool OnPhone();                        // or on a tablet
  static void Quit() { _leaves = true; }        // at the end of this frame
  static bool Quitting() { return _quitting; }  // the last frame is over, and the kept objects are going
  static void EndWorld();                       // destroys every object in order; Run ends with this

  static inline int targetFrameRate = 60;  // a window shows no more frames in a second

 private:
  static inline bool _leaves = false, _quitting = false;
};

}  // namespace engine
