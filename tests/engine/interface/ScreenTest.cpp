/*
 * Walks a copy of one example screen by keys, pad, pointer, finger and wheel, and checks what is
 * selected, whether the question is open and how far the list has scrolled. The menu runs relics,
 * prayers, letters, leave and goes round at its ends, and each test begins on relics. Input is set
 * first and takes effect in the frames run after it, so the helpers pair the two. Selection, input
 * and time scale are shared by all tests, and the destructor puts them back.
 */
#include <gtest/gtest.h>

#include "engine/content/Assets.h"
#include "engine/content/Copy.h"
#include "engine/interface/Controls.h"
#include "engine/interface/ScrollView.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"

using namespace engine;

// The example screen, walked as a player would.
class ScreenTest : public testing::Test {
 protected:
  ScreenTest() {
    // From here to the last line of the destructor, any message to the log fails the test, so the
    // frames of the clean-up are watched as well.
    ListenToLog([](const LogMessage& message) { ADD_FAILURE() << message.text; });
    Interface::Select(screen->Child("menu/relics"));
    Frames(1);
  }
  ~ScreenTest() override {
    screen->Destroy();
    Interface::Select(nullptr);
    Input::ReleaseAll();
    Time::scale = 1;
    Frames(3);
    ListenToLog({});
  }
  static void Frames(int count) {
    while (count--) Frame::Run();
  }
  static void Tap(Key key) {
    Input::PressKey(key);
    Input::ReleaseKey(key);
    Frames(2);
  }
  static std::string Selected() { return Interface::Selected() ? Interface::Selected()->name : ""; }
  // The middle of a thing on the window.
  glm::vec2 Pixel(const char* path) {
    // World() is in canvas units of 640 by 360, and the pointer wants pixels. In a window of 1280
    // by 720 the middle (320, 180) becomes (640, 360).
    return screen->Child(path)->Get<ScreenRect>()->World().Centre() * glm::vec2(Window::Size()) / glm::vec2(640, 360);
  }
  void Click(glm::vec2 pixel) {
    Input::Point(pixel);
    Input::Press(MouseButton::Left);
    Frames(1);
    Input::Release(MouseButton::Left);
    Frames(2);
  }
  bool Asked() { return screen->Child("question")->Active(); }

  Ref<Object> screen = &Copy(*Assets::Template("ui/example"));
};

TEST_F(ScreenTest, IsWalkedWithKeys) {
  Tap("Down");
  EXPECT_EQ(Selected(), "prayers");
  const Object& prayers = *screen->Child("menu/prayers");  // cannot be chosen, but shows where one is
  EXPECT_EQ(prayers.Get<Image>()->blend.to, prayers.Get<Button>()->looks.selected.sprite);
  // W counts as up and leads back to relics. That is the top of the menu, so the next Up comes out
  // at its end.
  Tap("W");
  Tap("Up");
  EXPECT_EQ(Selected(), "leave");  // round the end

  Tap("Return");
  EXPECT_TRUE(Asked());
  EXPECT_EQ(Selected(), "no");
  Tap("Left");
  Tap("Space");
  EXPECT_FALSE(Asked());
  EXPECT_EQ(Selected(), "relics");

  Tap("Right");
  EXPECT_EQ(Selected(), "thorn");
  const auto& view = *screen->Child("relics/view")->Get<ScrollView>();
  EXPECT_EQ(view.Vertical(), 1);
  // More steps than the list has entries: it stops at the last one and does not go round like the
  // menu. Vertical() is 1 at the top and 0 at the bottom.
  for (int i = 0; i < 20; ++i) Tap("Down");
  EXPECT_EQ(Selected(), "key");
  EXPECT_EQ(view.Vertical(), 0);  // what is selected has come into view
  Tap("Left");
  EXPECT_EQ(Selected(), "relics");
}

TEST_F(ScreenTest, IsWalkedWithAPad) {
  Controller& pad = Input::ConnectJoystick("Pad", "1");
  const auto tap = [&](const char* element) {
    // A frame runs between down and up, so the pad is seen held for one frame.
    Input::Set(pad, pad.Find(element), 1);
    Frames(1);
    Input::Set(pad, pad.Find(element), 0);
    Frames(1);
  };
  tap("Left Stick Up");
  tap("Button 1");
  EXPECT_TRUE(Asked());
  // The question opens on "no", which closes it and gives the selection back to leave. Up from
  // there is letters, while from relics it would have been leave.
  tap("Button 1");
  EXPECT_FALSE(Asked());
  tap("D-Pad Up");
  EXPECT_EQ(Selected(), "letters");
  // A pad left connected would still be there in the next test.
  Input::Disconnect(pad);
}

TEST_F(ScreenTest, AHeldDirectionRepeatsWhileTheGameIsPaused) {
  Time::scale = 0;
  Input::PressKey("Down");
  std::string walked;
  for (int frame = 0; frame < 45; ++frame) {
    const std::string before = Selected();
    Frames(1);
    if (Selected() != before) walked += std::to_string(frame) + Selected() + " ";
  }
  // The first step comes in the frame of the press, the second 24 frames later, and then one after
  // 8 and one after 7. The time scale is 0, so the repeating cannot run on game time.
  EXPECT_EQ(walked, "0prayers 24letters 32leave 39relics ");
}

TEST_F(ScreenTest, IsTouched) {
  Click(Pixel("menu/letters"));
  EXPECT_EQ(Selected(), "letters");
  Click(Pixel("menu/prayers"));  // cannot be chosen
  EXPECT_EQ(Selected(), "letters");
  Click(Pixel("menu/leave"));
  EXPECT_TRUE(Asked());
  Click(Pixel("menu/relics"));  // lies under the question
  EXPECT_EQ(Selected(), "no");

  // A finger that goes down on one thing and up on another clicks neither.
  Input::PutFinger(1, Pixel("question/panel/yes"));
  Frames(1);
  Input::PutFinger(1, Pixel("question/panel/no"));
  // Moved and lifted before a frame runs, so the click must be judged by where the finger left,
  // not by where it was last seen.
  Input::LiftFinger(1);
  Frames(2);
  EXPECT_TRUE(Asked());
  Click(Pixel("question/panel/yes"));
  EXPECT_FALSE(Asked());
}

TEST_F(ScreenTest, AHiddenOrIdleGroupTakesNoClicks) {
  Object& menu = *screen->Child("menu");
  Group& group = *menu.Add<Group>();
  struct Case {
    float alpha;
    bool interactable, touchable, clicks, covers;
  };
  // An invisible group neither takes the click nor hides what is behind it. One that is not
  // interactable refuses the click but still covers, and one that is not touchable lets the
  // pointer through to "night".
  for (const Case& one : {Case{1, true, true, true, true}, Case{0, true, true, false, false},
                          Case{1, false, true, false, true}, Case{1, true, false, false, false}}) {
    group.alpha = one.alpha, group.interactable = one.interactable, group.touchable = one.touchable;
    // Without this, the choice of an earlier case would pass for a click in this one.
    Interface::Select(nullptr);
    Click(Pixel("menu/letters"));
    EXPECT_EQ(Selected(), one.clicks ? "letters" : "");
    EXPECT_EQ(Interface::HitTest(Pixel("menu/letters")).front()->name, one.covers ? "letters" : "night");
  }
}

TEST_F(ScreenTest, AListIsDraggedAndTurned) {
  const auto& view = *screen->Child("relics/view")->Get<ScrollView>();
  Input::Point(Pixel("relics/view"));
  Input::TurnWheel(-1);
  Frames(1);
  const float turned = view.Vertical();
  EXPECT_LT(turned, 1);

  const glm::vec2 from = Pixel("relics/view");
  Input::PutFinger(1, from);
  Frames(1);
  // Whatever is selected once the finger is down must stay so: the drag ends over the list and
  // must not count as a click there.
  const std::string touched = Selected();
  // Ten moves of 8 pixels, 80 upwards in all, pull the list along and bring its lower part into
  // view.
  for (int i = 1; i <= 10; ++i) {
    Input::PutFinger(1, from + glm::vec2(0, 8 * i));
    Frames(1);
  }
  Input::LiftFinger(1);
  Frames(2);
  EXPECT_LT(view.Vertical(), turned);
  EXPECT_EQ(Selected(), touched);

  auto& bar = *screen->Child("relics/bar")->Get<ScrollBar>();
  bar.SetValue(0);
  EXPECT_EQ(view.Vertical(), 0);
  // The bar sets the view at once, and a frame later the view must not have pushed the bar back.
  Frames(1);
  EXPECT_EQ(bar.Value(), 0);
}
