// Plays on the clock, visits rooms of the main road, and tells for each how much work the change of level was, and
// which frame took longest afterwards, while the rest of the zone was loaded beside the game:
//
//   build/release/bench-streaming
#include <chrono>
#include <cstdio>

#include "Played.h"
#include "engine/app/Application.h"
#include "engine/content/Scenes.h"
#include "engine/picture/Window.h"

using Clock = std::chrono::steady_clock;

static float longest = 0, total = 0;  // milliseconds

static void RunFrame() {
  const double before = FrameCosts::Worked();
  engine::Application::PlayFrame();
  const float work = float(FrameCosts::Worked() - before);
  longest = std::max(longest, work);
  total += work;
}

int main() {
  const ScratchData data;
  engine::Window::OpenOffscreen();
  engine::Scenes::Load("D07Z01S05_LOGIC");
  while (!Arrived()) RunFrame();
  for (int frame = 0; frame < 60; ++frame) RunFrame();  // nobody leaves the menu before its first picture
  for (const char* level : {"D01Z01S01", "D01Z01S02", "D01Z01S03", "D01Z02S02", "D02Z01S01", "D01Z01S01"}) {
    total = longest = 0;
    const auto begin = Clock::now();
    Enter(level, RunFrame);
    const float seconds = std::chrono::duration<float>(Clock::now() - begin).count();
    std::printf("%s: %.3f s without control, %.1f ms of work, longest frame %.1f ms", level, seconds, total, longest);
    longest = 0;
    for (int frame = 0; frame < 300; ++frame) RunFrame();
    std::printf(", %.1f ms in play\n", longest);
    longest = 0;
  }
  engine::Window::Close();
}
