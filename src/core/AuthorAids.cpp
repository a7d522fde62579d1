/*
 * Holds small independent aids: hiding guide art at the start, drawing the frame time, telling a
 * main scene by the end of its name, and reading the launch mode from the environment.
 */
#include "core/AuthorAids.h"

#include <cstdio>
#include <cstdlib>

#include "engine/picture/DebugText.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/TextRenderer.h"
#include "engine/picture/Window.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Time.h"

DESCRIBE(HideOnBuild)
DESCRIBE(FPSDisplay)
DESCRIBE(BundleLoader, CALLS(IsMainScene))

void HideOnBuild::Begin() {
  for (engine::SpriteRenderer* sprite : Host().GetAllBelow<engine::SpriteRenderer>()) sprite->SetEnabled(false);
  // A text has its whole object made inactive, while a sprite loses only its renderer.
  for (engine::TextRenderer* text : Host().GetAllBelow<engine::TextRenderer>()) text->Host().SetActive(false);
}

void FPSDisplay::Wake() {
#ifdef NDEBUG
  SetEnabled(false);
#endif
}

void FPSDisplay::Tick() {
  constexpr float kSmoothing = 0.1f, kGood = 30;
  // Moves a tenth of the way to the newest frame: from 0.020 s, a frame of 0.030 s gives 0.021 s,
  // shown as 21.0 ms (48 fps).
  _deltaTime += (engine::Time::unscaledDelta - _deltaTime) * kSmoothing;
  if (_deltaTime <= 0) return;
  const float rate = 1 / _deltaTime;
  char line[48];
  std::snprintf(line, sizeof line, "%.1f ms (%.0f fps)", _deltaTime * 1000, rate);
  const glm::ivec2 window = engine::Window::Size();
  // In a window 1080 high this gives 43, and a width of 387.
  const int fontSize = window.y * 4 / 100;
  const float width = float(fontSize) * 9;
  engine::DebugText(line, {float(window.x) - 50 - width, 0}, {width, fontSize}, fontSize,
                    rate >= kGood ? engine::Colour(0, 1, 1) : engine::Colour::Red());
}

bool BundleLoader::IsMainScene() const { return engine::Scene::Active().name.ends_with("MAIN"); }

bool VantrellSetup::IsVantrellRelease() {
  const char* mode = std::getenv(VANTRELL_MODE_ENVVAR);
  engine::Note(std::string("Vantrell Mode: ") + (mode ? mode : ""));
  // An unset variable gives false, and so does "release", as case counts.
  return mode && std::string_view(mode) == "RELEASE";
}
