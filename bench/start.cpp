// How long the player waits at the start: for the opening clip (at most 0.5 s), and after it for the landing screen.
// The clock begins after the program was loaded, and includes opening the window.
#include <benchmark/benchmark.h>

#include <chrono>

#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"
#include "engine/video/VideoPlayer.h"
#include "ui/menus/title/Landing.h"

// Runs frames until the condition holds. Answers the seconds that they take at 60 a second, or longer if they are slow.
template <class F>
static double SecondsUntil(F holds) {
  double seconds = 0;
  while (!holds()) {
    const auto before = std::chrono::steady_clock::now();
    engine::Frame::Run();
    seconds += std::max(1 / 60.0, std::chrono::duration<double>(std::chrono::steady_clock::now() - before).count());
  }
  return seconds;
}

static void Start(benchmark::State& state) {
  for (auto _ : state) {
    const auto before = std::chrono::steady_clock::now();
    engine::Window::OpenUnseen({640, 360});
    const double window = std::chrono::duration<double>(std::chrono::steady_clock::now() - before).count();
    engine::Scenes::budget = engine::Scenes::kShareInPlay;
    engine::Scenes::Load("Splash");
    const auto clipPlays = [] {
      const auto* video = engine::Scene::FindAny<engine::VideoPlayer>();
      return video && video->IsPlaying();
    };
    state.counters["until the clip"] = window + SecondsUntil(clipPlays);
    state.counters["clip"] = SecondsUntil([&] { return !clipPlays(); });
    state.counters["until the landing"] = SecondsUntil([] { return engine::Scene::FindAny<Landing>(); });
  }
}
BENCHMARK(Start)->Iterations(1)->Unit(benchmark::kMillisecond);

BENCHMARK_MAIN();
