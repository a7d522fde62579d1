/*
 * Tests the parts that menus are built from: the blocking menu itself, focus, scrolling, touch,
 * button colours and the stepping of an axis. The fixture writes a small menu as a JSON template,
 * copies it under the hub and leaves it closed, so tests open it where they need it. Input is fed
 * in frame by frame, and results are read from the selection, the input blockers and the objects.
 * The last test needs no game and steps two small counters by hand.
 */
#include "OverlayTest.h"
#include "engine/interface/Controls.h"
#include "ui/UIManager.h"
#include "ui/controls/BasicUIBlockingWidget.h"
#include "ui/controls/CustomScrollView.h"
#include "ui/controls/MenuAxis.h"
#include "ui/controls/MenuButton.h"
#include "ui/menus/ControlsConfigurationElement.h"
#include "ui/overlays/FadeWidget.h"

namespace {

class MenuPiecesTest : public OverlayTest {
 protected:
  MenuPiecesTest() {
    ContentFolder::Write("templates/test-menu.json", R"({
      "rect": {"fill": [1, 1]}, "Group": {}, "image": {"colour": "#08060c"}, "BasicUIBlockingWidget": {},
      "KeepFocus": {"checkGroup": ".", "firstSelected": "list/one", "allowedObjects": ["list/two"]},
      "children": {
        "list": {"rect": {"at": [-150, 0], "size": [180, 60]}, "column": {"links": "wrap"}, "children": {
          "one": {"like": "ui/menu-entry", "text": "One"},
          "two": {"like": "ui/menu-entry", "text": "Two", "click": "BasicUIBlockingWidget.FadeHide"}}},
        "pane": {"like": "ui/text-pane", "rect": {"at": [150, 0]}},
        "ring": {"rect": {"pin": "top", "size": [96, 96]}, "image": "ui/display/flask-full-0", "TransparencyAware": {}}}})");
    _menu = engine::Copy(*engine::Assets::Template("test-menu"), Hub().content).Get<BasicUIBlockingWidget>();
    _menu->InitializeWidget();
  }
  ~MenuPiecesTest() override {
    _menu->Hide();
    _menu->Host().Destroy();
  }
  void Open() {
    _menu->FadeShow(true);
    RunSeconds(0.5f);
  }
  engine::Object& Child(const char* path) { return *_menu->Host().Child(path); }

  engine::Ref<BasicUIBlockingWidget> _menu;
};

TEST_F(MenuPiecesTest, AMenuPausesTheGameAndKeepsAnEntrySelected) {
  _menu->FadeShow(true);
  _menu->FadeHide();  // refused while it fades
  RunSeconds(0.5f);
  ASSERT_TRUE(Hub().Paused() && Blocked("UIBLOCKING"));
  EXPECT_EQ(engine::Interface::Selected(), &Child("list/one"));

  const size_t moves = Heard("event:/SFX/UI/ChangeSelection");
  Tap(InputActions::UI_Vertical);  // up, and around
  EXPECT_EQ(Heard("event:/SFX/UI/ChangeSelection"), moves + 1);
  EXPECT_TRUE(Child("list/two/left flame").Active() && !Child("list/one/left flame").Active());
  // Focus returns to the entry that was selected last, not to firstSelected, which names list/one.
  engine::Interface::Select(nullptr);
  RunFrames(1);
  EXPECT_EQ(engine::Interface::Selected(), &Child("list/two"));

  // Submitting clicks the second entry, whose template calls FadeHide. The game resumes at once,
  // while the player's input stays blocked until the menu has faded.
  Tap(InputActions::UI_Submit);
  EXPECT_TRUE(!Hub().Paused() && Blocked("UIBLOCKING"));
  RunSeconds(0.5f);
  EXPECT_FALSE(Blocked("UIBLOCKING") || _menu->IsActive() || engine::Interface::Selected());
  EXPECT_FALSE(engine::Tween::byRealTime);
  Open();
  EXPECT_EQ(engine::Interface::Selected(), &Child("list/two"));
}

TEST_F(MenuPiecesTest, AMenuIsRefusedWhileSomethingElseHoldsThePlayer) {
  // A running fade refuses the menu, and so does a foreign blocker. With PLAYER_LOGIC set as well
  // it opens, although OTHER is still held.
  FadeWidget::instance->Fade(false, 0.1f);
  _menu->FadeShow(false);
  EXPECT_FALSE(_menu->IsActive());
  RunSeconds(0.2f);
  Core::Input->SetBlocker("OTHER", true);
  _menu->FadeShow(true);
  EXPECT_FALSE(_menu->IsActive());
  Core::Input->SetBlocker("PLAYER_LOGIC", true);
  Open();
  EXPECT_TRUE(_menu->IsActive());
  for (const char* blocker : {"OTHER", "PLAYER_LOGIC"}) Core::Input->SetBlocker(blocker, false);
}

TEST_F(MenuPiecesTest, LongTextScrollsByKeysAndGlidesAfterASwipe) {
  Open();
  CustomScrollView& pane = *Child("pane").Get<CustomScrollView>();
  engine::ScrollView& view = *pane.scrollRect;
  // Eighty line breaks make a text taller than the pane. The text has to be in place before
  // NewContentSetted is called, which is how the pane learns of it.
  Child("pane/view/words").Get<engine::Text>()->text = std::string(80, '\n');
  pane.NewContentSetted();
  ASSERT_TRUE(pane.ScrollBarNeeded);
  engine::Input::Press(InputActions::Inventory_Scroll_Down);
  RunSeconds(1);
  engine::Input::Release(InputActions::Inventory_Scroll_Down);
  // Vertical is 1 at the top and falls on the way down. A second of scrolling covers 200 units, so
  // a content 1000 units high would stand at 1 - 200 / 1000 = 0.8.
  EXPECT_NEAR(view.Vertical(), 1 - 200 / view.content->Size().y, 0.01f);

  // Touches are given in window pixels, the layout in units of a screen 360 high. In a window 720
  // high the factor is 2, and (470, 140) becomes (940, 280).
  const float pixels = float(engine::Window::Size().y) / 360;
  for (int step = 0; step < 6; ++step) {
    engine::Input::PutFinger(1, glm::vec2(470, 140 + 8 * step) * pixels);
    RunFrames(1);
  }
  engine::Input::LiftFinger(1);
  RunFrames(1);
  const float letGo = view.Vertical();
  // The finger is gone, so what moves the text now is its leftover speed. That must carry it more
  // than a twentieth of the range further and die out within 3 s.
  EXPECT_TRUE(RunUntil([&] { return view.velocity.y == 0; }, 3));
  EXPECT_LT(view.Vertical(), letGo - 0.05f);
}

TEST_F(MenuPiecesTest, TouchesPassThroughTransparentPixels) {
  Open();
  const engine::Image& ring = *Child("ring").Get<engine::Image>();
  const engine::Rect area = ring.Area().World();
  EXPECT_TRUE(ring.Hit(area.low + glm::vec2(48, 30)));
  EXPECT_FALSE(ring.Hit(area.high - 2.f));
}

TEST_F(MenuPiecesTest, OddPiecesDoTheirOneThing) {
  ContentFolder::Write("templates/odd-pieces.json",
                       R"({"rect": {"size": [200, 100]}, "column": {"links": "wrap"}, "children": {
    "half lit": {"rect": {"size": [90, 20]}, "image": {"colour": "#ffffff"}, "text": "Half lit", "EventsButton": {}, "OrvaneButton": {"ChangeText": true}},
    "clashes": {"rect": {"size": [90, 20], "at": [0, 40]}, "text": "Clashes", "EventsButton": {},
      "ControlRemapButton": {"ChangeText": true, "textColorDefault": "#ffffff", "textColorConflictDefault": "#ff0000", "textColorConflictHighlighted": "#ff8080"}},
    "offer": {"text": "A candle", "MenuButton": {"ChangeAllTexts": true, "textColorDefault": "#ffffff"}, "children": {
      "price": {"text": "5", "ButtonColor": {"textColorDefault": "#ff0000"}}}},
    "switch": {"scale": 2, "Toggle": {}, "ToggleHandler": {}},
    "shadow of it": {"ReplicatePositionScale": {"target": "../switch", "scaleFactor": 2}},
    "beside the bars": {"HideUIOnCommand": {"controls": ["../switch"]}}, "arrows": {"CustomEventInput": {}}}})");
  engine::Object& pieces = engine::Copy(*engine::Assets::Template("odd-pieces"), Hub().content);
  RunFrames(2);
  const auto colour = [&](const char* piece) -> const engine::Colour& {
    return pieces.Child(piece)->Get<engine::Text>()->colour;
  };
  pieces.Child("clashes")->Get<ControlRemapButton>()->SetConflict(true);
  EXPECT_EQ(colour("clashes"), engine::Colour::Red());
  // The offer colours the texts below it too, but the price has a ButtonColor of its own and keeps
  // its red.
  EXPECT_EQ(colour("offer"), engine::Colour::White());
  EXPECT_EQ(colour("offer/price"), engine::Colour::Red());
  EXPECT_EQ(colour("half lit").a, 0.5f);
  engine::Interface::Select(pieces.Child("half lit"));
  EXPECT_EQ(colour("half lit").a, 1);
  // The piece named clashes lies 40 units above half lit, so Up leads there. Once selected, it
  // wears the highlighted conflict colour instead of plain red.
  engine::Input::PressKey("Up");
  EXPECT_TRUE(RunUntil([&] { return engine::Interface::Selected() == pieces.Child("clashes"); }, 0.5f));
  engine::Input::ReleaseKey("Up");
  EXPECT_NE(colour("clashes"), engine::Colour::Red());

  engine::Object& toggle = *pieces.Child("switch");
  toggle.Send(engine::OperationName("Toggle"));
  EXPECT_TRUE(toggle.Get<engine::Toggle>()->On());
  EXPECT_EQ(pieces.Child("shadow of it")->LocalScale().x, 4);
  for (const bool shown : {false, true}) {
    Core::UI->ShowGamePlayUI = shown;
    RunFrames(2);
    EXPECT_EQ(toggle.Active(), shown);
  }
  pieces.Destroy();
}

// AxisPush answers when the axis is let go: held at -1 in frames 1 to 5, it gives -1 in frame 6,
// where 0.2 already counts as released. AxisRepeat answers at once and again after 3 frames held,
// here in frames 1 and 4. It starts afresh in frame 8, where the axis turns to 1.
TEST(MenuAxisTest, APushStepsOnReleaseAndARepeatWhileHeld) {
  const float axis[] = {0, -1, -1, -1, -1, -1, 0.2f, 0, 1, 0};
  const int pushed[] = {0, 0, 0, 0, 0, 0, -1, 0, 0, 1}, repeated[] = {0, -1, 0, 0, -1, 0, 0, 0, 1, 0};
  AxisPush push;
  AxisRepeat repeat;
  for (size_t frame = 0; frame < std::size(axis); ++frame) {
    EXPECT_EQ(push.Step(axis[frame]), pushed[frame]) << frame;
    EXPECT_EQ(repeat.Step(axis[frame], 3), repeated[frame]) << frame;
  }
}

}  // namespace
