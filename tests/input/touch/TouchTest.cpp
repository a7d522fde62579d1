/*
 * Plays and configures the game through simulated fingers on the touch controls, and checks which
 * controls are shown, what they do and where they lie. The suite opens one window and one game;
 * each test then starts in the same room, at phone size and without a settings file. Controls are
 * found by path below the layout manager's object and pressed at their pixel position, while menu
 * entries are first converted from canvas points. One finger is kept for the stick and another for
 * presses, so both can be down together. What a test changes in the shared game it has to put
 * back.
 */
#include "../../trials/Trial.h"
#include "Allocations.h"
#include "Picture.h"
#include "core/util/Text.h"
#include "engine/files/Files.h"
#include "engine/picture/Window.h"
#include "input/InputManager.h"
#include "input/TouchControllerVisibility.h"
#include "input/TouchRemapManager.h"
#include "inventory/InventoryManager.h"
#include "player/Zerizazu.h"
#include "progression/SkillManager.h"
#include "progression/TutorialManager.h"
#include "screen/ScreenManager.h"
#include "story/Cinematics.h"
#include "ui/UIController.h"
#include "ui/chapel/UpgradeFlasksWidget.h"
#include "ui/controls/TouchOptionSelector.h"
#include "ui/menus/PauseWidget.h"
#include "ui/overlays/DialogWidget.h"
#include "ui/overlays/IntroDemakeWidget.h"
#include "ui/overlays/QuoteWidget.h"
#include "ui/overlays/TutorialWidget.h"

using engine::Input;
using engine::Object;

namespace {

// Plays the shipped levels with fingers alone.
class TouchTest : public LevelTrial {
 protected:
  static constexpr glm::ivec2 kPhone{1560, 720}, kTablet{1024, 768};
  // Slide and Lift move the first, Press and Tap the second, so a button can be pressed while the
  // stick is held.
  static constexpr int kThumb = 1, kOtherThumb = 2;

  static void SetUpTestSuite() {
    OpenForPictures(kPhone);
    LevelTrial::SetUpTestSuite();
    // Has to happen before the tests look for controls, since Control and At start from the layout
    // manager.
    engine::Scene::FindAny<TouchScreen>()->controls->Host().SetActive(true);
    Run(1);
  }
  TouchTest() {
    Resize(kPhone);
    Enter("D01Z01S01");
    // A file left by an earlier test would bring that test's layout along.
    std::filesystem::remove(OptionsWidget::GetPathOptionsSettings());
    Options().ReadOptionsFromFile();
    Run(60);
    // Also a check on the test before: a prayer or skill left behind would add its button to this
    // list.
    EXPECT_EQ(Shown("main"), "thumb area jump attack dash parry flask stick ");
  }
  ~TouchTest() override {
    Input::ReleaseAll();
    Core::TutorialManager->TutorialsEnabled = false;
    UIController::instance->HidePauseMenu();
    Run(30);
    // An error logged during the test fails it, even if its own checks pass. The member exists
    // before the constructor's body runs, so entering the room is covered too.
    EXPECT_EQ(_errors.lines, std::vector<std::string>());
  }

  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  static TouchRemapManager& Layout() { return *TouchRemapManager::Instance; }
  static OptionsWidget& Options() { return *OptionsWidget::Instance; }
  static Object& Control(std::string_view path) { return *Layout().Host().Child(path); }
  static glm::vec2 At(std::string_view path) { return Control(path).Position(); }
  // Names of the active children in their order, with a space after each, so an empty string means
  // that nothing is shown. The default path stands for the top level.
  static std::string Shown(std::string_view group = ".") {
    std::string names;
    for (const Object* child : Control(group).Children())
      if (child->Active() && child->name != "shade") names += child->name + " ";
    return names;
  }
  static bool Offered(const std::string& button) { return Control("main/" + button).Active(); }

  static void Run(int frames) {
    for (int i = 0; i < frames; ++i) engine::Frame::Run();
  }
  template <class F>
  static bool RunUntil(F holds) {
    // At most 900 frames, 15 seconds. The condition is asked once more at the end, so it must not
    // change anything itself.
    for (int i = 0; i < 900 && !holds(); ++i) Run(1);
    return holds();
  }
  static void Resize(glm::ivec2 size) {
    engine::Window::SetSize(size);
    // The camera has to be fitted to the new size before anything is measured.
    Core::Screen->FitScreenCamera();
  }
  static void Look(const std::string& name) {
    Run(1);
    Picture(name);
  }

  // Returns after the finger has been up for two frames, so two presses in a row stay separate.
  static void Press(glm::vec2 pixel, int frames = 2) {
    Input::PutFinger(kOtherThumb, pixel);
    Run(frames);
    Input::LiftFinger(kOtherThumb);
    Run(2);
  }
  static void Tap(const Object& onMenu) {
    // Menus are laid out on a canvas of 640 by 360 points around the middle of the window. At two
    // pixels to a point, something 100 points right of the middle lies at 780 + 200 = 980 on the
    // phone.
    const glm::vec2 fromCentre = onMenu.Get<engine::ScreenRect>()->World().Centre() - glm::vec2(320, 180);
    Press(glm::vec2(engine::Window::Size()) / 2.f + fromCentre * engine::Canvas::pixelsPerPoint);
    Run(40);
  }
  // The finger stays down at the end, which keeps the stick pushed until Lift. If it was down
  // already, it is dragged on to the first point without being lifted.
  static void Slide(glm::vec2 from, glm::vec2 to) {
    for (const glm::vec2 pixel : {from, to}) Input::PutFinger(kThumb, pixel), Run(2);
  }
  static void Lift() { Input::LiftFinger(kThumb), Run(2); }
  static void OpenOptions() {
    // The pause button leads to the map, and the options are reached from there.
    Press(At("docked/pause"));
    Run(30);
    UIController::instance->TouchOptionFromMap();
    Run(30);
  }
  // Has to return void, because ASSERT_TRUE leaves the function with a plain return.
  static void OpenEditor() {
    OpenOptions();
    for (const char* entry : {"list/Selection/Game", "game/Selection/touch"}) Tap(*Options().Host().Child(entry));
    ASSERT_TRUE(Layout().RemapMode());
  }

 private:
  LoggedErrors _errors;
};

TEST_F(TouchTest, TheFirstRoomIsPlayedFromItsOpeningToItsDoor) {
  // Without the flag the opening plays again, whatever was played before.
  Core::Events->SetFlag("D17Z01S01_INTRO", false);
  Core::TutorialManager->TutorialsEnabled = true;
  Core::SpawnManager->PrepareForSpawnFromEditor();
  Core::LevelManager->ChangeLevel("D17Z01S01", true, true);
  ASSERT_TRUE(RunUntil([] { return Core::Cinematics->Running(); }));
  Run(120);
  EXPECT_EQ(Shown(), "cutscene ");
  Look("cutscene");
  // Skipping takes a long press, here more than a second.
  Press(At("cutscene/skip"), 70);

  // The distances below are counted from here, as the level lies far to the left of zero.
  const float origin = -920;
  const glm::vec2 thumb(200, 300), push(90, 0);
  ASSERT_TRUE(RunUntil(Fighter::HasControl));
  // The thumb stays down, so the player walks until Lift.
  Slide(thumb, thumb + push);
  ASSERT_TRUE(RunUntil([&] { return Player().Position().x > origin + 10.6f; }));
  Lift();
  ASSERT_TRUE(RunUntil([] { return Offered("interact"); }));
  Run(20);
  Look("altar");
  Press(At("main/interact"));
  // The player is busy at once, and control comes back when the action is over.
  EXPECT_FALSE(Fighter::HasControl());
  ASSERT_TRUE(RunUntil(Fighter::HasControl));

  Slide(thumb, thumb + push);
  ASSERT_TRUE(RunUntil([&] { return Player().Position().x > origin + 31; }));
  Run(30);
  Press(At("main/jump"), 20);  // while the other thumb walks on
  ASSERT_TRUE(
      RunUntil([] { return Core::LevelManager->GetCurrentLevelName() == "D01Z01S01" && Fighter::HasControl(); }));
  const float door = Player().Position().x;
  Run(60);
  // The thumb was not lifted during the change of level, so the stick has to stay pushed in the
  // new one.
  EXPECT_GT(Player().Position().x, door + 2) << "the thumb still pushes the stick";
  Lift();
  EXPECT_EQ(Input::Player().AxisRaw(InputActions::Move_Horizontal), 0);
}

TEST_F(TouchTest, EachButtonHoldsItsActionUntilItIsLetGoOrHidden) {
  const std::pair<const char*, int> cases[] = {{"main/jump", InputActions::Jump},
                                               {"main/attack", InputActions::Attack},
                                               {"main/dash", InputActions::Dash},
                                               {"main/parry", InputActions::Parry},
                                               {"main/flask", InputActions::Flask}};
  for (const auto& [button, action] : cases) {
    Input::PutFinger(kThumb, At(button));
    Run(3);
    EXPECT_TRUE(Input::Player().Held(action)) << button;
    Lift();
    EXPECT_FALSE(Input::Player().Held(action)) << button;
  }
  // Time for the last of these actions to end before the stick is tried.
  Run(200);
  // Towards smaller y, which is down: the axis reaches its end at -1.
  Slide({200, 300}, {200, 100});
  Run(60);
  EXPECT_EQ(Input::Player().AxisRaw(InputActions::Move_Vertical), -1);
  // Counts from here on, after 60 frames with the stick held, so only the steady state has to do
  // without allocations.
  const Allocations allocations;
  Run(20);
  EXPECT_EQ(allocations.Count(), 0);
  Press(At("docked/inventory"));
  Run(30);
  EXPECT_TRUE(UIController::instance->IsShowingInventory());
  // The thumb is still on the glass, but hiding the stick lets go of its axis.
  EXPECT_EQ(Input::Player().AxisRaw(InputActions::Move_Vertical), 0);
  UIController::instance->HideInventory();
}

TEST_F(TouchTest, ButtonsAreOnlyShownWhileTheyCanBeUsed) {
  EXPECT_FALSE(Offered("prayer") || Offered("range"));
  // Taken while the flask is full, and put back as if from a file, which also fills it.
  const auto record = Player().Stats.GetCurrentPersistentState("", false);
  Player().Stats.Flask.SetCurrent(0);
  EXPECT_FALSE(Offered("flask"));
  Player().Stats.SetCurrentPersistentState(*record, true, "");
  EXPECT_TRUE(Offered("flask"));

  InventoryManager& inventory = *Core::InventoryManager;
  BaseInventoryObject* prayer = inventory.GetBaseObject("PR01", ItemType::Prayer);
  inventory.AddBaseObject(prayer);
  inventory.SetInSlot(ItemType::Prayer, 0, prayer);
  Core::SkillManager->UnlockSkill("RANGED_1", true);
  // Entered anew, now with a prayer in its slot and the skill unlocked.
  Enter("D01Z01S01");
  Run(20);
  EXPECT_TRUE(Offered("prayer") && Offered("range"));
  Look("all");
  Core::TutorialManager->TutorialsEnabled = true;
  Player().ShowTutorial("09_DEFENCE");
  Run(60);
  Press({780, 360});  // anywhere on the page
  Run(60);
  EXPECT_EQ(Shown("main"), "flask ") << "the page teaches where it is";
  Run(90);
  EXPECT_TRUE(Offered("jump"));
  // Inventory and skills outlive the test, and the next constructor expects neither button.
  inventory.SetInSlot(ItemType::Prayer, 0, nullptr);
  Core::SkillManager->LockSkill("RANGED_1");
}

TEST_F(TouchTest, TheControlsMakeWayForAPadTalkAndMenusAndComeBack) {
  engine::Controller& pad = Input::ConnectJoystick("Xbox 360 Controller", "0300");
  // Connecting the pad isn't enough; a button on it has to be pressed for the fingers' controls to
  // go.
  Input::Set(pad, pad.Find("Misc"), 1);
  Run(2);
  EXPECT_EQ(Shown(), "");
  Input::Disconnect(pad);
  Run(30);
  UIController::instance->HidePauseMenu();  // a pad that leaves the hand opens it
  Run(30);
  EXPECT_EQ(Shown(), "main docked ");
  // A touch beside the controls changes nothing.
  Press({780, 600});
  EXPECT_EQ(Shown(), "main docked ");

  Player().Teleport({-868.8f, 0});  // to the bystander
  Run(40);
  Press(At("main/interact"));
  ASSERT_TRUE(RunUntil([] { return UIController::instance->GetDialog()->IsShowingDialog(); }));
  Run(60);
  EXPECT_EQ(Shown(), "dialogue ");
  Look("talk");
  const DialogWidget& box = *UIController::instance->GetDialog();
  // Reads on until the answers appear, with a limit in case they don't.
  for (int i = 0; i < 200 && !box.IsWaitingResponse(); ++i) Press({780, 80});
  // Tapped the moment the question appears: an answer given this early must not be accepted.
  Tap(box.dialogResponse[0]->Host());
  EXPECT_TRUE(box.IsWaitingResponse()) << "answered unread";
  // Takes the second answer whenever there is a question and reads on otherwise, until the player
  // can move again.
  for (int i = 0; i < 30 && !Fighter::HasControl(); ++i) {
    // The area for reading on must not lie over the answers.
    EXPECT_FALSE(box.IsWaitingResponse() && Control("dialogue").Active());
    box.IsWaitingResponse() ? Tap(box.dialogResponse[1]->Host()) : Press(At("dialogue/read on"), 30);
  }
  ASSERT_TRUE(RunUntil(Fighter::HasControl));
  Player().Teleport({-876, 0});
  Run(30);
  EXPECT_FALSE(Offered("interact"));

  UIController::instance->ShowPopUp("You carry it now");
  Run(60);
  Press({780, 500});
  Run(30);
  EXPECT_FALSE(UIController::instance->IsShowingPopUp());

  // Expects an open screen, finds no controls over it, closes it and waits until it has gone.
  const auto covers = [](BaseMenuScreen& screen) {
    Run(2);
    EXPECT_EQ(Shown(), "") << "over the screen " << screen.Host().name;
    screen.Close();
    Run(90);
  };
  UIController& ui = *UIController::instance;
  ui.ShowQuoteWidget(0, 60, 0, {});
  covers(*ui.quoteWidget);
  ui.ShowIntroDemakeWidget({});
  covers(*ui.introDemakeWidget);
  ui.ShowUpgradeFlasksWidget(100, {}, {});
  covers(*ui.upgradeFlasksWidget);

  // Gives the page of lessons something to show.
  Core::TutorialManager->UnlockTutorial("09_DEFENCE");
  Press(At("docked/pause"));
  Run(30);
  EXPECT_EQ(Shown(), "map ");
  Look("map");
  Press(At("map/close"));
  Run(30);
  OpenOptions();
  Tap(*Options().Host().Child("list/Selection/Tutorial"));
  Look("lessons");
  UIController::instance->HidePauseMenu();
  Run(30);
  EXPECT_EQ(Shown(), "main docked ");
}

TEST_F(TouchTest, ControlsAreMovedScaledKeptAndReset) {
  // The layout as shipped, to compare with after the reset.
  const std::string authored = Layout().SerializePositionData();
  OpenEditor();
  // While editing, buttons are shown that can't be used at the moment, so that they can be placed
  // too.
  EXPECT_TRUE(Offered("prayer") && Offered("range") && Offered("interact"));
  const glm::vec2 jump = At("main/jump"), free(900, 150);
  Slide(jump, At("main/attack"));
  // Over another control only the ghost follows the finger; the button keeps its place, and the
  // one in the way is tinted.
  EXPECT_TRUE(At("main/jump") == jump && Control("ghost").Active());
  EXPECT_LT(Control("main/attack").Get<engine::Image>()->colour.g, 0.5f);
  EXPECT_FALSE(Input::Player().Held(InputActions::Jump));
  Look("editor");
  // The finger is still down from the drag before, so this leads it on to a free spot, where
  // letting go places the button.
  Slide(free, free), Lift();
  EXPECT_NEAR(glm::distance(At("main/jump"), free), 0, 0.01f);

  // Two fingers move from 140 to 600 pixels apart, more than four times as far, and the size stops
  // at its maximum.
  for (const float spread : {70, 300}) {
    Input::PutFinger(kThumb, free - glm::vec2(spread, 0));
    Input::PutFinger(kOtherThumb, free + glm::vec2(spread, 0));
    Run(2);
  }
  Input::ReleaseAll(), Run(2);
  EXPECT_EQ(Control("main/jump").LocalScale().x, Layout().maxSize);
  Tap(*Options().Host().Child("touch/Selection/floating/right"));
  EXPECT_FALSE(Layout().MoveToTouchPosition());
  // The stick has to stay on its side: dragged far to the right, it stops at its limit.
  Slide(At("main/stick"), {1500, 500}), Lift();
  EXPECT_NEAR(At("main/stick").x, Layout().JoystickMaxPositionX(), 0.01f);

  Tap(*Options().Host().Child("touch/accept"));
  const std::string moved = Layout().SerializePositionData();
  EXPECT_FALSE(Layout().RemapMode());
  // Put back to the shipped layout first, so that only the file can bring the moved one back.
  Layout().RestoreMapping();
  Options().ReadOptionsFromFile();
  EXPECT_EQ(Layout().SerializePositionData(), moved);
  EXPECT_FALSE(Control("main/dash/region").ActiveSelf());
  UIController::instance->HidePauseMenu();
  Run(30);
  // 90 pixels beside the centre still counts as a press on the enlarged button.
  Input::PutFinger(kThumb, free + glm::vec2(90, 0));
  Run(3);
  EXPECT_TRUE(Input::Player().Held(InputActions::Jump));
  Lift(), Run(60);

  OpenEditor();
  Tap(*Options().Host().Child("touch/reset"));
  EXPECT_EQ(Layout().SerializePositionData(), authored);
  // Leaves the editor without accepting, which must bring back the saved layout.
  UIController::instance->HidePauseMenu();
  Run(30);
  EXPECT_TRUE(!Layout().RemapMode() && !Offered("prayer"));
  EXPECT_EQ(Layout().SerializePositionData(), moved) << "it was not saved";
  OpenEditor();
  Tap(*Options().Host().Child("touch/reset"));
  // Going back gives up the reset in the same way as closing the menu.
  Tap(*Options().Host().Child("touch/back"));
  EXPECT_FALSE(Layout().RemapMode());
  EXPECT_EQ(Layout().SerializePositionData(), moved);
}

TEST_F(TouchTest, AStoredLayoutIsTakenWholeOrNotAtAllAndStaysOnTheScreen) {
  const std::string authored = Layout().SerializePositionData();
  const size_t second = authored.find('&'), last = authored.rfind('&');
  // One entry per control, separated by '&'. The first, which is jump, gets a position far off the
  // screen, and the last is left out for the cases to supply.
  const std::string allButLast = "(-50, 1e30, 0)" + authored.substr(second, last - second);
  // In turn: an entry too few, an empty one, two numbers, not a number, trailing text, and an
  // entry too many. The first entry is readable throughout, so a layout taken in part would show.
  for (const char* bad : {"", "&", "&(1, 2)", "&(1, nan, 0)", "&(1, 2x, 0)", "&(1, 2, 0)&(1, 2, 0)"}) {
    Layout().DeserializePositionData(allButLast + bad);
    EXPECT_EQ(Layout().SerializePositionData(), authored) << bad;
  }
  Layout().DeserializePositionData(allButLast + "&(1, 2, 0)");
  // Readable but off the screen, so it is moved to the nearest corner: x from -50 to 0, y to the
  // height of 720.
  EXPECT_NEAR(glm::distance(At("main/jump"), glm::vec2(0, kPhone.y)), 0, 0.01f);
  Layout().DeserializeScaleData(Replaced(Layout().SerializeScaleData(), "1.00", "0"));
  // A size of 0 would make the button vanish; it is raised to the minimum.
  EXPECT_EQ(Control("main/jump").LocalScale().x, Layout().minSize);
}

TEST_F(TouchTest, EachKindOfScreenHasItsLayoutWithoutOverlaps) {
  Options().Option_AcceptAudioOptions();  // writes the file, with the phone's layout
  Core::TutorialManager->TutorialsEnabled = false;
  for (const glm::ivec2 size : {glm::ivec2(1920, 1080), kPhone, {2560, 1600}, {1700, 1000}, kTablet}) {
    Resize(size);
    // The tablet reads the file instead, so a layout saved on a phone has to fit here as well.
    if (size == kTablet) Options().ReadOptionsFromFile();
    if (size != kTablet) Layout().RestoreMapping();
    // Buttons shrink on screens narrower than 16:9. 1920 by 1080 is exactly that, 17280 on both
    // sides, and keeps full size; 1700 by 1000 gives 15300 < 16000 and shrinks.
    EXPECT_EQ(Control("main/jump").LocalScale().x < 1, size.x * 9 < size.y * 16) << size.x;
    for (const auto& control : Layout().TouchRemappers()) {
      EXPECT_FALSE(control->Collides(control->Position(), control->Host().LocalScale())) << control->Host().name;
      const engine::Rect box = control->Get<engine::ScreenRect>()->World();
      // The part in common with the screen is the whole box only if nothing sticks out.
      EXPECT_EQ(box.Common({{0, 0}, size}), box) << control->Host().name;
    }
  }
  Look("tablet");
}

TEST_F(TouchTest, ArrowsHoldForAFrameOrUntilTheNextTouch) {
  Object& arrows = Object::Create("arrows");
  Object &left = Object::Create("left", &arrows), &right = Object::Create("right", &arrows);
  // Inactive while the selector is added, so that it starts with both buttons in place.
  arrows.SetActive(false);
  auto& brief = *arrows.Add<TouchOptionSelector>();
  brief.leftButton = &left, brief.rightButton = &right;
  arrows.SetActive(true);
  engine::Interface::Click(right);
  // One click counts for a single frame and is gone in the next.
  for (const float axis : {1, 0}) {
    Run(1);
    EXPECT_EQ(TouchOptionSelector::Axis(), axis);
  }

  arrows.SetActive(false);
  auto& latched = *arrows.Add<TouchAlmOptionSelector>();
  latched.leftButton = &left, latched.rightButton = &right, latched.overrideListeners = true;
  arrows.SetActive(true);
  // A touch while an arrow is held only lets go, even on the opposite arrow: left after right
  // gives 0, not -1.
  for (const auto& [arrow, axis] : {std::pair{&left, -1}, {&left, 0}, {&right, 1}, {&left, 0}}) {
    engine::Interface::Click(*arrow);
    Run(2);
    EXPECT_EQ(TouchAlmOptionSelector::Axis(), axis);
  }
  arrows.Destroy();
}

TEST_F(TouchTest, TheTitleShowsKeysOnlyToWhoUsesThem) {
  Core::Logic->LoadMenuScene(false);
  // The scene may be the menu's before the change of level is over, so both are awaited.
  ASSERT_TRUE(RunUntil([] { return Core::Logic->IsMenuScene() && !Core::LevelManager->InsideChangeLevel; }));
  Run(60);
  // Counts the enabled pictures around the key hints, since they are switched off one by one
  // rather than with their object.
  const auto pictures = [] {
    return std::ranges::count_if(engine::Scene::FindNamed("teclas")->Parent()->GetAllBelow<engine::Image>(),
                                 [](const engine::Image* picture) { return picture->Enabled(); });
  };
  Press({700, 700});
  EXPECT_EQ(pictures(), 0);
  // A single key press is enough to bring the hint back.
  Input::PressKey("Down");
  Run(2);
  Input::ReleaseKey("Down");
  EXPECT_EQ(pictures(), 1);
}

}  // namespace
