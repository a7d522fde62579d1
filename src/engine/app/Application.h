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
  static void Quit() { _leaves = true; }        // at the end of this frame, or once nothing is unfinished
  static inline int unfinished = 0;             // files that are still being written
  static inline Event<> OnClosing;              // the player closes the window; there is still time to save
  static bool Quitting() { return _quitting; }  // the last frame is over, and the kept objects are going
  static void EndWorld();                       // destroys every object in order; Run ends with this

  static inline int targetFrameRate = 60;  // a window shows no more frames in a second
  static void PlayFrame();                 // at that rate, with as much loading as goes unnoticed

  // While there is one, the window keeps its picture, and PlayFrame waits for nothing: behind a loading screen the game
  // gets ready as fast as it can. A frame still counts as a sixtieth of a second, or more.
  class Haste {
   public:
    Haste() { ++_hastes; }
    ~Haste() { --_hastes; }
    Haste(const Haste&) = delete;
  };
  static bool Hastens() { return _paced && _hastes > 0; }

 private:
  static inline int _hastes = 0;
  static inline bool _paced = false;  // by PlayFrame
  static inline bool _leaves = false, _quitting = false;
};

}  // namespace engine
