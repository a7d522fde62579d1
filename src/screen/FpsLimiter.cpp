/*
 * Caps the frame rate in two ways: through the application's target rate, and, while the window
 * follows the display, by a sequence that sleeps out the rest of each frame.
 */
#include "screen/FpsLimiter.h"

#include <algorithm>
#include <chrono>
#include <thread>

#include "engine/app/Application.h"
#include "engine/picture/Window.h"

DESCRIBE(FpsLimiter)

// A run without a window never waits.
static bool FollowsDisplay() { return engine::Window::Handle() && engine::Window::VerticalSync(); }

void FpsLimiter::SetTargetFrameRate(int rate) { engine::Application::targetFrameRate = rate; }

int FpsLimiter::MillisecondsLeft(float TimeTaken) const {
  // At 60 frames a second, 10 ms taken leave 6.67, cut to 6; a late frame gives 0.
  return std::max(int((TargetDeltaTime - TimeTaken) * 1000), 0);
}

void FpsLimiter::Begin() {
  TargetFrameRate = GameConstants::TARGET_FPS;
  UpdateTargetDeltaTime();
  SetTargetFrameRate(TargetFrameRate);
  Start(HoldFramesBack());
}

void FpsLimiter::Tick() {
  if (!FollowsDisplay()) SetTargetFrameRate(GameConstants::TARGET_FPS);
}

engine::Sequence FpsLimiter::HoldFramesBack() {
  using Clock = std::chrono::steady_clock;
  // The clock restarts after the sleep and after a skipped frame, so neither counts towards the
  // next.
  for (Clock::time_point OldTime = Clock::now();; OldTime = Clock::now()) {
    co_await engine::EndOfFrame();
    if (!Enabled() || !FollowsDisplay()) continue;
    const std::chrono::duration<float> taken = Clock::now() - OldTime;
    std::this_thread::sleep_for(std::chrono::milliseconds(MillisecondsLeft(taken.count())));
  }
}
