// Plays on the clock, visits rooms of the main road, and tells for each how much work the change of level was, and
// which frame took longest afterwards, while the rest of the zone was loaded beside the game:
//
//   build/release/bench-streaming
#include <chrono>
#include <cstdio>
#include <ctime>
#include <thread>

#include "core/LogicManager.h"
#include "engine/content/Scenes.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Time.h"
#include "levels/LevelManager.h"
#include "levels/SpawnManager.h"

using Clock = std::chrono::steady_clock;

static float longest = 0, total = 0;  // milliseconds

// Of work, so that whatever else runs on the machine doesn't count.
static double Worked() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
}

static void RunFrame() {
  const auto begin = Clock::now();
  const double before = Worked();
  engine::Frame::Run();
  const float work = float(Worked() - before);
  longest = std::max(longest, work);
  total += work;
  std::this_thread::sleep_until(begin + std::chrono::microseconds(16667));
}

static bool Arrived() { return Core::ready && Core::Logic->CurrentState() == LogicStates::Playing; }

static void RunUntilArrived() {
  do {
    RunFrame();
  } while (!Arrived() || Core::LevelManager->InsideChangeLevel);
}

int main() {
  engine::ListenToLog([](const engine::LogMessage&) {});
  engine::Window::OpenUnseen();
  engine::Scenes::budget = engine::Scenes::kShareInPlay;
  engine::Scenes::Load("D07Z01S05_LOGIC");
  RunUntilArrived();
  for (const char* level : {"D01Z01S01", "D01Z01S02", "D01Z01S03", "D01Z02S02", "D02Z01S01", "D01Z01S01"}) {
    total = longest = 0;
    while (Core::LevelManager->GetCurrentLevelName() != level) {
      Core::SpawnManager->PrepareForSpawnFromEditor();
      Core::LevelManager->ChangeLevel(level);
      RunUntilArrived();
    }
    std::printf("%s: %.1f ms for the change, longest frame %.1f ms", level, total, longest);
    longest = 0;
    for (int frame = 0; frame < 300; ++frame) RunFrame();
    std::printf(", %.1f ms in play\n", longest);
    longest = 0;
  }
  engine::Window::Close();
}
