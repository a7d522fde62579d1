/*
 * Works the screen where buttons are bound anew, with keyboard, mouse and pads, and checks the
 * rows, the bindings in force and the files that keep them. A test opens the screen, picks a row,
 * pushes the new button and leaves, which saves the bindings unless two actions share a button.
 * Restart then plays the next start of the game. Because bindings and files outlive a test, the
 * destructor removes both.
 */
#include <filesystem>

#include "../overlays/OverlayTest.h"
#include "core/util/Text.h"
#include "engine/files/Files.h"
#include "input/ControlRemapManager.h"
#include "localization/LocalizationManager.h"
#include "ui/menus/ControlsMenuScreen.h"

using engine::Files;
using engine::Input;

namespace {

class RebindingTest : public OverlayTest {
 protected:
  using Mode = ControlsConfigurationElement::Mode;
  // These are places among the children of the list, counted from 0, so Down(kAttack) from the top
  // selects the row of Attack.
  enum { kAttack = 4, kJump = 5, kGrabCancel = 10 };  // rows

  ~RebindingTest() override {
    Hub().HidePauseMenu();
    RunSeconds(0.6f);
    for (engine::Controller* pad : Input::Player().Controllers(engine::ControllerKind::Joystick))
      Input::Disconnect(*pad);
    Keys({"Z"});
    // The files must go before Restart, which would otherwise load the bindings of this test for
    // the next one.
    for (const engine::Controller* device : Input::Controllers()) std::filesystem::remove(PathOf(*device));
    Restart();
  }

  static ControlRemapManager& Bindings() { return *Core::ControlRemapManager; }
  static ControlsMenuScreen& Screen() { return *OptionsWidget::Instance->controlsMenuScreen; }
  static ControlsConfigurationElement& Row(int i) {
    return *Screen().contentTransform->Host().Children()[i]->Get<ControlsConfigurationElement>();
  }
  static std::string PathOf(const engine::Controller& device) { return Bindings().GetPathControlsSettings(device); }
  // Gives the last button bound to the positive side of the action, or an empty text if there is
  // none.
  static std::string ButtonOf(int action, const engine::Controller& device = Input::Keyboard()) {
    const ElementMap bound = Bindings().FindLastElementMapByInputAction(action, engine::Pole::Positive, device);
    return bound ? bound.ElementName() : "";
  }
  // The defaults come first and the file is laid over them, so without a usable file the defaults
  // remain.
  static void Restart() {
    Bindings().RestoreDefaultMaps();
    Bindings().LoadKeyboardAndMouseControlsSettingsFromFile();
  }

  static void Push(engine::Controller& device, std::initializer_list<const char*> buttons) {
    for (const char* button : buttons)
      for (const float value : {1, 0}) Input::Set(device, device.Find(button), value), RunFrames(2);
  }
  static void Keys(std::initializer_list<const char*> keys) { Push(Input::Keyboard(), keys); }
  static void Down(int rows) {
    for (int i = 0; i < rows; ++i) Tap(InputActions::UI_Vertical, -1);
  }
  // Sets the action itself and no button, so the tests can move through the screen whatever the
  // bindings are at that moment.
  static void Tap(int action, float value = 1) {
    for (const float one : {value, 0.f}) Input::SetAxis(action, one), RunFrames(1);
  }
  static void Open() {
    for (const int action : {InputActions::Pause, InputActions::UI_Options, InputActions::UI_Submit})
      Tap(action), RunSeconds(0.4f);
    Down(4);
    Tap(InputActions::UI_Submit);
    ASSERT_TRUE(Screen().currentlyActive());
  }
  static void Look(const std::string& name) {
    RunFrames(1);
    ExpectWordsFit(Screen().Host());
    Picture(name);
  }
};

TEST_F(RebindingTest, AReboundKeyWorksIsShownAndHoldsAfterARestart) {
  Open();
  Down(kAttack);
  Keys({"Escape"});
  Look("editing");
  Keys({"Escape"});  // gives up, and does not leave
  EXPECT_TRUE(Screen().currentlyActive() && Row(kJump).CurrentMode() == Mode::UNSELECTED);
  EXPECT_EQ(ButtonOf(InputActions::Attack), "J");
  Keys({"Return", "X"});
  Down(kGrabCancel - kAttack);
  Keys({"Return"});
  Push(Input::Mouse(), {"Right Mouse Button"});
  Look("rebound");
  Keys({"Backspace"});
  EXPECT_FALSE(Screen().currentlyActive());

  Restart();
  EXPECT_EQ(ButtonOf(InputActions::Grab_Cancel), "Right Mouse Button");
  EXPECT_NE(LocalizationManager::ParseRichText("[ACT:Attack]", "", nullptr).find("KB_X"), std::string::npos);
  // X goes down and up before a frame has run and still counts as held for that one frame. J and L
  // stay down, so the check in the next frame shows that the former keys no longer act.
  for (const char* key : {"J", "L", "X"}) Input::PressKey(key);
  Input::ReleaseKey("X");
  RunFrames(1);
  EXPECT_TRUE(Input::Player().Held(InputActions::Attack));
  RunFrames(1);
  EXPECT_FALSE(Input::Player().Held(InputActions::Attack) || Input::Player().Held(InputActions::Grab_Cancel));
  Input::ReleaseAll();
}

TEST_F(RebindingTest, ConflictsAreMarkedAndNeverSaved) {
  Core::Localization->SetLanguageByIdx(1);
  for (const bool byBack : {true, false}) {
    Open();
    Keys({"Return", "T"});
    Down(kAttack);
    // Space already belongs to the jump, so both rows are marked and the count is 2, one for each
    // action involved.
    Keys({"Return", "Space", "Return", "Return"});
    EXPECT_EQ(Bindings().CountConflictingActions(), 2);
    EXPECT_TRUE(Row(kAttack).CurrentMode() == Mode::CONFLICT_SELECTED);
    EXPECT_TRUE(Row(kJump).CurrentMode() == Mode::CONFLICT_UNSELECTED);
    EXPECT_TRUE(Screen().cancelLeyendButton->Active() && !Screen().saveAndExitLeyendButton->Active());
    Look("conflict");
    Keys({byBack ? "Backspace" : "Return"});
    Hub().HidePauseMenu();
    RunSeconds(0.6f);
    // The T given to the first row was no conflict, yet it is dropped with the rest: the actions
    // are back at J and W.
    EXPECT_EQ(ButtonOf(InputActions::Attack) + ButtonOf(InputActions::Move_Vertical), "JW");
    EXPECT_FALSE(Files::Exists(PathOf(Input::Keyboard())) || Bindings().listeningForInput());
  }
  Core::Localization->SetLanguageByIdx(0);
}

TEST_F(RebindingTest, TheListScrollsFasterWhenHeldAndObeysTheMouse) {
  Open();
  Input::PressKey("Down");
  // The first 3 rows take 21 frames, the next 15 no more than 90, so holding the key makes the
  // list quicker.
  RunFrames(21);
  EXPECT_TRUE(Row(3).CurrentMode() == Mode::SELECTED);
  RunFrames(90);
  Input::ReleaseAll();
  EXPECT_TRUE(Row(18).CurrentMode() == Mode::SELECTED);
  EXPECT_EQ(Screen().contentTransform->At().y, 330);
  Look("end");

  Input::Point(glm::vec2(Row(12).Position() - glm::vec3(0, 15, 0)) * engine::Canvas::pixelsPerPoint);
  // The first click picks the row and starts listening, the second is taken as its new button.
  // After that nothing listens, so F is not bound and the row shows Q.
  Push(Input::Mouse(), {"Left Mouse Button", "Left Mouse Button"});
  EXPECT_EQ(Row(12).GetCurrentButtonKey(), "Left Mouse Button");
  EXPECT_FALSE(Bindings().listeningForInput());
  Keys({"F"});
  EXPECT_EQ(Row(12).GetCurrentButtonKey(), "Q");
}

TEST_F(RebindingTest, APadHasAFileOfItsOwnWhichNoOtherPadTakes) {
  engine::Controller* pad = &Input::ConnectJoystick("../Odd Pad\n", "0300");
  const std::string path = PathOf(*pad);
  // The dots, the slash, the blank and the line break of the pad's name do not reach the file
  // name, so a name cannot lead to another folder.
  EXPECT_TRUE(path.ends_with("/keybinding_settings___odd_pad_.xml")) << path;
  Push(*pad, {"Misc"});
  Open();
  Down(kAttack);
  // Neither the stick's direction nor the touch pad is accepted as a button. The row goes on
  // waiting and takes the Left Stick Button that follows.
  Push(*pad, {"Button 1", "Left Stick Up", "Touch Pad"});
  Look("pad");
  Push(*pad, {"Left Stick Button", "Button 2"});
  ASSERT_FALSE(Screen().currentlyActive());
  Input::Disconnect(*pad);
  pad = &Input::ConnectJoystick("../Odd Pad\n", "0300");
  EXPECT_EQ(ButtonOf(InputActions::Attack, *pad), "Left Stick Button");

  engine::Controller& other = Input::ConnectJoystick("Other", "0400");
  // The copy lies at the path of the other pad and is still refused, so its Attack stays on Button
  // 3.
  Files::Write(PathOf(other), Files::Read(path).value());
  Bindings().LoadJoystickControlsSettingsFromFile(other);
  EXPECT_EQ(ButtonOf(InputActions::Attack, other), "Button 3");
}

TEST_F(RebindingTest, APadThatGoesWhileARowIsEditedLeavesTheRowsToTheKeys) {
  engine::Controller& pad = Input::ConnectJoystick("Pad", "0300");
  Push(pad, {"Misc"});
  Open();
  Down(kAttack);
  Push(pad, {"Button 1"});
  ASSERT_TRUE(Row(kAttack).CurrentMode() == Mode::EDITING);
  // The pad goes while its row waits for a button. The editing must end, or the keyboard would
  // face a row that listens to a device that is gone.
  Input::Disconnect(pad);
  RunSeconds(0.5f);
  Look("pad gone");
  EXPECT_TRUE(Row(kAttack).CurrentMode() == Mode::SELECTED && Row(kJump).CurrentMode() == Mode::UNSELECTED);
  EXPECT_EQ(Row(kAttack).GetCurrentButtonKey(), "J");
  Keys({"Return", "X"});
  EXPECT_EQ(ButtonOf(InputActions::Attack), "X");
}

TEST_F(RebindingTest, ADamagedFileGivesTheDefaults) {
  const std::string usual = Bindings().controllerMap()->ToText(), good = Replaced(usual, "\"J\"", "\"X\"");
  // Only the first text is whole. The others are empty, unreadable, cut in half, meant for another
  // device, or hold an unknown number, an unknown key or X twice. One bad entry rejects the whole
  // file, so even the sound change from J to X is not taken over.
  for (const std::string& text :
       {good, std::string(), std::string("\xff<"), good.substr(0, good.size() / 2), Replaced(good, "Keyboard", "Mouse"),
        Replaced(good, "\"65\"", "\"999\""), Replaced(good, "\"K\"", "\"no key\""), Replaced(good, "\"K\"", "\"X\"")}) {
    Files::Write(PathOf(Input::Keyboard()), text);
    Restart();
    EXPECT_EQ(Bindings().controllerMap()->ToText(), text == good ? good : usual) << text;
  }
}

}  // namespace
