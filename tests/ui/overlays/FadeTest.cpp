/*
 * Checks how screen fades and cinematic bars behave when calls overlap. A fade blocks the player's
 * input under the name FADE, and it can be started by a direct call, by a coroutine or as an easy
 * fade. The tests share one fade widget, so they look at its state, its blocker and the opacity of
 * its black image after letting game time run.
 */
#include <functional>

#include "OverlayTest.h"
#include "player/Zerizazu.h"
#include "ui/UIManager.h"
#include "ui/hud/GameplayWidget.h"
#include "ui/hud/PlayerPurgePoints.h"
#include "ui/overlays/CinematicBars.h"
#include "ui/overlays/FadeWidget.h"

namespace {

using FadeTest = OverlayTest;

TEST_F(FadeTest, ANewFadeCancelsOneThatWouldDarkenTheScreenLater) {
  using engine::Colour;
  FadeWidget& fade = *FadeWidget::instance;
  // The first number is the length of the fade and the second a delay, so the first two wait 0.5 s
  // and then darken for 0.1 s.
  const std::function<void()> darkening[] = {[&] { fade.Fade(true, 0.1f, 0.5f); },
                                             [&] { Hub().Start(fade.FadeCoroutine(true, 0.1f, 0.5f)); },
                                             [&] { fade.StartEasyFade(Colour::Clear(), Colour::Black(), 0.6f, true); }};
  const std::function<void()> clearing[] = {
      [&] { fade.Fade(false, 0.1f); }, [&] { Hub().Start(fade.FadeCoroutine(false, 0.1f)); },
      [&] { fade.FadeInOut(0.1f, 0); }, [&] { fade.StartEasyFade(Colour::Black(), Colour::Clear(), 0.1f, false); }};
  int darkened = 0;
  FadeWidget::OnFadeShowEnd.Add(&_listener, [&darkened] { ++darkened; });
  for (const auto& darken : darkening)
    for (const auto& clear : clearing) {
      SCOPED_TRACE(testing::Message() << &darken - darkening << " then " << &clear - clearing);
      darken();
      RunFrames(2);
      clear();
      // 0.8 s outlasts the 0.6 s that the darkening would have taken, so one that survived would
      // have been counted by now.
      RunSeconds(0.8f);
      EXPECT_FALSE(fade.IsActive() || fade.FadingOut || Blocked("FADE"));
      EXPECT_EQ(darkened, 0);
    }
}

TEST_F(FadeTest, ALevelThatLoadsQuicklyDoesNotFlashBeforeItsFade) {
  const engine::Image& black = FadeWidget::instance->Need<engine::Image>();
  for (const int framesOfLoading : {2, 6, 11}) {
    Hub().ShowLoad(true);
    RunFrames(framesOfLoading);
    Hub().ShowLoad(false);
    FadeWidget::instance->StartEasyFade(engine::Colour::Black(), engine::Colour::Clear(), 0.6f, false);
    for (int frame = 0; frame < 12; ++frame) {
      RunFrames(1);
      EXPECT_GT(black.colour.a, 0.6f) << framesOfLoading << " frames of loading, frame " << frame;
    }
    RunSeconds(0.6f);
  }
}

TEST_F(FadeTest, TheCoroutineEndsWhileTheScreenIsStillDarkening) {
  FadeWidget& fade = *FadeWidget::instance;
  const engine::SequenceHandle waited = Hub().Start(fade.FadeCoroutine(true, 0.5f, 0.2f));
  EXPECT_FALSE(fade.Fading());
  RunSeconds(0.25f);
  EXPECT_FALSE(waited.Running());
  EXPECT_TRUE(fade.Fading());
  RunSeconds(0.5f);
  fade.ClearFade();
  // Clearing the picture does not give the input back; a clearing fade of no length does so at
  // once.
  EXPECT_TRUE(Blocked("FADE"));
  fade.Fade(false, 0);
  EXPECT_FALSE(Blocked("FADE"));
}

TEST_F(FadeTest, CinematicBarsHideTheDisplayWhichThenCatchesUp) {
  // The second true repeats the mode while it is on, and a single false must still end it. The
  // points change while the display is hidden, so the 70 has to be caught up on.
  for (const bool active : {true, true, false}) {
    Core::UI->Cinematic->CinematicMode(active);
    EXPECT_EQ(Core::UI->GameplayUI->Host().Active(), !active);
    EXPECT_EQ(Blocked("CINEMATIC_MODE"), active);
    if (active) Core::Logic->Zerizazu->Stats.Purge.SetCurrent(70);
  }
  EXPECT_EQ(Core::UI->GameplayUI->purgePoints->text->text, "70");
}

}  // namespace
