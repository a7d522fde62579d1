#pragma once
#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <string>

#include "core/LogicManager.h"
#include "levels/LevelManager.h"
#include "levels/SpawnManager.h"

// What the benchmarks share that play from room to room.

// Keeps their saves away from the player's.
class ScratchData {
 public:
  ScratchData() { setenv("DATA", _folder.c_str(), 1); }
  ~ScratchData() { std::filesystem::remove_all(_folder); }

 private:
  const std::filesystem::path _folder =
      std::filesystem::temp_directory_path() / ("bench-" + std::to_string(std::time(nullptr)));
};

// Milliseconds of work, so that whatever else runs on the machine hardly counts.
inline double Worked() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
}

inline bool Arrived() {
  return Core::ready && !Core::LevelManager->InsideChangeLevel && Core::Logic->CurrentState() == LogicStates::Playing;
}

template <class F>
void Enter(const std::string& level, F&& runFrame) {
  Core::SpawnManager->PrepareForSpawnFromEditor();
  Core::LevelManager->ChangeLevel(level);
  do runFrame();
  while (!Arrived());
}
