#pragma once
#include <string>
#include <vector>

#include "engine/base/Event.h"

namespace engine {

// The running program.
class Application {
 public:
  // Reads the command line, plays until the end, and returns the program's exit code.
  static int Run(int count, char** arguments);

  static std::vector<std::string>& Arguments();  // a test may add some
  static bool IsDebugBuild();                    // also a release that was started with --debug
  static bool OnPhone();                         // or on a tablet
  static void Quit() { _quitRequested = true; }  // at the end of this frame
  static inline int unfinished = 0;              // questions that must be answered before a closed window ends the game
  static inline Event<> OnClosing;               // the player closes the window; there is still time to save or to ask
  static bool Quitting() { return _quitting; }   // after the last frame, while the kept objects are destroyed
  static void EndWorld();                        // destroys every object in order; Run ends with this

  static inline int targetFrameRate = 60;  // a window shows no more frames in a second
  static void PlayFrame();                 // one frame at that rate; loading gets Scenes::kBudgetInPlay of it

  // For loading screens: while one of these exists, PlayFrame doesn't wait for the clock and the window isn't redrawn.
  // Each frame still advances the game by 1/60 s or more.
  class FastLoading {
   public:
    FastLoading() { ++_fastLoadings; }
    ~FastLoading() { --_fastLoadings; }
    FastLoading(const FastLoading&) = delete;
  };
  static bool IsLoadingFast() { return _paced && _fastLoadings > 0; }

 private:
  static inline int _fastLoadings = 0;
  static inline bool _paced = false;  // by PlayFrame
  static inline bool _quitRequested = false, _quitting = false;
};

}  // namespace engine
