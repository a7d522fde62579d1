/*
 * Pushes window events through SDL's dummy video driver, so no real window is needed, and checks
 * that the game rests while it is out of focus or minimized. A stage callback counts how often a
 * frame is shown.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/scene/Frame.h"

using namespace engine;

static void Happens(SDL_WindowEventID what) {
  SDL_Event event{};
  event.type = SDL_WINDOWEVENT;
  event.window.event = what;
  SDL_PushEvent(&event);
}

static int drawn = 0;
static const StageCallback counts(Stage::Showing, [] { ++drawn; });

TEST(ApplicationTest, TheGameRestsUntilThePlayerIsBackInItsWindow) {
  SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy");
  ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0);
  for (const auto& [leaves, returns] : {std::pair(SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_FOCUS_GAINED),
                                        std::pair(SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED)}) {
    Happens(leaves);
    Frame::Run();
    // Queued before the return, so the window is uncovered while the game still rests; PlayFrame
    // then draws without moving time on.
    Happens(SDL_WINDOWEVENT_EXPOSED);
    Happens(returns);
    const auto frame = Time::frame;
    drawn = 0;
    Application::PlayFrame();
    EXPECT_EQ(Time::frame, frame + 1);
    EXPECT_EQ(drawn, 3) << "what was uncovered is drawn again, but time stands still until he is back";
  }
  SDL_QuitSubSystem(SDL_INIT_GAMECONTROLLER | SDL_INIT_VIDEO);
}
