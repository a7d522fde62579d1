// How long the player waits at the start: for the opening clip, and after it for the landing screen. The clock begins
// after the program was loaded, and includes opening the window. Then what a frame of the main menu costs, with
// drawing.
#include <cstdio>

#include "Played.h"
#include "engine/content/Scenes.h"
#include "engine/input/Input.h"
#include "engine/picture/Window.h"
#include "engine/scene/Scene.h"
#include "engine/video/VideoPlayer.h"
#include "ui/menus/title/Landing.h"

// Runs frames until the condition holds. Answers the seconds that they take at 60 a second, or longer if they are slow.
template <class F>
static double SecondsUntil(F holds) {
  double seconds = 0;
  while (!holds()) {
    const double before = FrameCosts::Worked();
    RunFrames(1);
    seconds += std::max(1 / 60.0, (FrameCosts::Worked() - before) / 1000);
  }
  return seconds;
}

static bool ClipPlays() {
  const auto* video = engine::Scene::FindAny<engine::VideoPlayer>();
  return video && video->IsPlaying();
}

int main() {
  const ScratchData data;
  const double before = FrameCosts::Worked();
  engine::Window::OpenOffscreen({640, 360});
  const double window = (FrameCosts::Worked() - before) / 1000;
  engine::Scenes::budget = engine::Scenes::kBudgetInPlay;
  engine::Scenes::Load("Splash");
  std::printf("%.3f s until the opening clip\n", window + SecondsUntil(&ClipPlays));
  SecondsUntil([] { return !ClipPlays(); });
  std::printf("%.3f s from its end until the landing screen\n",
              SecondsUntil([] { return engine::Scene::FindAny<Landing>(); }));

  RunFrames(120);
  engine::Input::PressKey("Return");
  SecondsUntil([] { return Arrived() && Core::Logic->IsMenuScene(); });
  engine::Input::ReleaseKey("Return");
  RunFrames(120);
  FrameCosts costs;
  MeasureFrames(1200, costs);
  std::printf("the main menu: ");
  costs.Print();
}
