/*
 * Lets a benchmark play the real game and measure it. It keeps a ScratchData alive for its whole
 * run, loads a scene and runs frames until Arrived holds. After that Enter changes level with the
 * caller's own way of running a frame, and MeasureFrames hands the work of each frame to a
 * FrameCosts.
 */
#pragma once
#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <string>

#include "Allocations.h"
#include "FrameCosts.h"
#include "core/LogicManager.h"
#include "engine/base/Log.h"
#include "engine/scene/Frame.h"
#include "levels/LevelManager.h"
#include "levels/SpawnManager.h"

// What the benchmarks share that play the game.

// Keeps their saves away from the player's, and the log from the terminal.
class ScratchData {
 public:
  ScratchData() {
    setenv("DATA", _folder.c_str(), 1);
    engine::ListenToLog([](const engine::LogMessage&) {});
  }
  ~ScratchData() { std::filesystem::remove_all(_folder); }

 private:
  const std::filesystem::path _folder =
      std::filesystem::temp_directory_path() / ("bench-" + std::to_string(std::time(nullptr)));
};

inline void RunFrames(int count) {
  while (count--) engine::Frame::Run();
}

inline void MeasureFrames(int count, FrameCosts& costs) {
  while (count--) {
    const double before = FrameCosts::Worked();
    // A fresh counter for each frame, so that a frame which allocates marks only itself.
    const Allocations counter;
    engine::Frame::Run();
    costs.Add(FrameCosts::Worked() - before, counter.Count() > 0);
  }
}

inline bool Arrived() {
  return Core::ready && !Core::LevelManager->InsideChangeLevel && Core::Logic->CurrentState() == LogicStates::Playing;
}

template <class F>
void Enter(const std::string& level, F&& runFrame) {
  Core::SpawnManager->PrepareForSpawnFromEditor();
  Core::LevelManager->ChangeLevel(level);
  // One frame runs before the first check, because Arrived may still hold from the level before.
  do runFrame();
  while (!Arrived());
}
