/*
 * Keeps a smoothed frame time and draws it with the matching rate near the window's right edge,
 * cyan from 30 frames a second, red below.
 */
#include "screen/FPSDisplay.h"

#include <cstdio>

#include "engine/picture/DebugText.h"
#include "engine/picture/Window.h"
#include "engine/scene/Time.h"

DESCRIBE(FPSDisplay)

void FPSDisplay::Wake() {
#ifdef NDEBUG
  SetEnabled(false);
#endif
}

void FPSDisplay::Tick() {
  constexpr float kSmoothing = 0.1f, kGood = 30;
  // Each frame closes a tenth of the gap: from 0.020 s, a frame of 0.030 s gives 0.021 s.
  _deltaTime += (engine::Time::unscaledDelta - _deltaTime) * kSmoothing;
  if (_deltaTime <= 0) return;
  const float rate = 1 / _deltaTime;
  char line[48];
  std::snprintf(line, sizeof line, "%.1f ms (%.0f fps)", _deltaTime * 1000, rate);
  const glm::ivec2 window = engine::Window::Size();
  const int fontSize = window.y * 4 / 100;
  const float width = float(fontSize) * 9;
  engine::DebugText(line, {float(window.x) - 50 - width, 0}, {width, fontSize}, fontSize,
                    rate >= kGood ? engine::Colour(0, 1, 1) : engine::Colour::Red());
}
