/*
 * Checks what stands between devices and game: blockers that lock the player's input, the choice
 * of the main device, the kinds of pads, and rumble. The fixture listens to four events of the
 * shared Core::Input and appends a word for each to one string, so a single comparison covers both
 * the events and their order. The devices are simulated, and a change counts only after some
 * frames have run. Pads are disconnected by the tests that connect them.
 */
#include "GameTest.h"
#include "core/LogicManager.h"
#include "engine/interface/Controls.h"
#include "input/InputManager.h"
#include "input/RumbleSystem.h"
#include "player/Zerizazu.h"

using engine::Input;

namespace {

class InputManagerTest : public GameTest {
 protected:
  InputManagerTest() {
    Core::Input->OnInputLocked.Add(&_listener, [this] { heard += "locked "; });
    Core::Input->OnInputUnlocked.Add(&_listener, [this] { heard += "unlocked "; });
    Core::Input->KeyboardPressed.Add(&_listener, [this] { heard += "keyboard "; });
    Core::Input->JoystickPressed.Add(&_listener, [this] { heard += "joystick "; });
  }
  ~InputManagerTest() override {
    // Input is shared by the tests, so a key still down would reach the next one.
    Input::ReleaseAll();
    RunFrames(1);
  }
  // Empties the record as well, so each comparison sees only what happened since the last.
  std::string Heard() { return std::exchange(heard, {}); }

 private:
  engine::Referable _listener;
  std::string heard;
};

TEST_F(InputManagerTest, BlockersAreCountedByName) {
  InputManager& input = *Core::Input;
  input.SetBlocker("DOOR", true);
  // Setting a name twice doesn't nest: one release further down removes DOOR. Two names make two
  // "locked", and "unlocked" is heard although DIALOG still blocks.
  input.SetBlocker("DOOR", true);
  input.SetBlocker("DIALOG", true);
  input.SetBlocker("DOOR", false);
  EXPECT_TRUE(input.InputBlocked() && input.HasBlocker("DIALOG") && !input.HasBlocker("DOOR"));
  EXPECT_EQ(Heard(), "locked locked unlocked ");

  // Once a level has loaded, the player moves when the next blocker goes, at the latest the one of the fade.
  input.RemoveBlockers();
  EXPECT_TRUE(input.InputBlocked() && !input.HasBlocker("DIALOG"));
  // FADE was not set here; releasing it is still enough to end the block that RemoveBlockers
  // leaves, and no event is sent.
  input.SetBlocker("FADE", false);
  EXPECT_FALSE(input.InputBlocked());
  EXPECT_EQ(Heard(), "");
}

// One key does both: Space jumps, and presses what is selected.
TEST_F(InputManagerTest, ABlockerStopsThePlayerButNotTheInterface) {
  ContentFolder::Write("templates/Test/screen.json",
                       R"({"canvas": {}, "children": {"yes": {"like": "ui/button", "text": "Yes"}}})");
  engine::Object& screen = engine::Copy(*engine::Assets::Template("Test/screen"));
  engine::Interface::Select(screen.Child("yes"));
  int clicks = 0;
  screen.Child("yes")->Get<engine::Button>()->Clicks().Add(&screen, [&clicks] { ++clicks; });

  const Zerizazu& player = *Core::Logic->Zerizazu;
  // Holds Space for 60 frames and returns how far the highest point lies above where the player
  // stands a second later. Someone who hasn't moved gives 0.
  const auto highest = [&] {
    float top = player.Position().y;
    Input::PressKey("Space");
    for (int frame = 0; frame < 60; ++frame) {
      RunFrames(1);
      top = std::max(top, player.Position().y);
    }
    Input::ReleaseKey("Space");
    RunSeconds(1);
    return top - player.Position().y;
  };
  EXPECT_GT(highest(), 1);
  // One click for one press, however long the key is held.
  EXPECT_EQ(clicks, 1);
  Core::Input->SetBlocker("DOOR", true);
  EXPECT_NEAR(highest(), 0, 0.01f);
  // The selected button still hears Space while the player doesn't.
  EXPECT_EQ(clicks, 2);
  Core::Input->SetBlocker("DOOR", false);
  EXPECT_GT(highest(), 1);
  screen.Destroy();
}

TEST_F(InputManagerTest, TheLastTouchedDeviceIsTheMainOne) {
  Input::PressKey("J");
  RunFrames(2);
  // Makes the keyboard the main device and throws away the events that this caused.
  Heard();
  engine::Controller& pad = Input::ConnectJoystick("Wireless DualSense", "0300");
  // Neither a pad being connected nor a key being let go counts as a touch, though the pad's model
  // is known at once.
  Input::ReleaseKey("J");
  RunFrames(2);
  EXPECT_EQ(Heard(), "");
  EXPECT_EQ(Core::Input->ActiveJoystickModel(), JoystickType::PlayStation);

  Input::Set(pad, 0, 1);
  RunFrames(3);
  EXPECT_EQ(Heard(), "joystick ");
  EXPECT_EQ(Core::Input->ActiveController(), &pad);
  // The stick goes back to rest first, so that the pad doesn't compete with the key.
  Input::Set(pad, 0, 0);
  RunFrames(1);
  Input::PressKey("J");
  RunFrames(3);
  EXPECT_EQ(Heard(), "keyboard ");
  Input::Disconnect(pad);
  RunFrames(1);
  EXPECT_EQ(Core::Input->ActiveJoystickModel(), JoystickType::None);
}

TEST_F(InputManagerTest, PadsAreKnownByTheirNames) {
  const std::pair<const char*, JoystickType> names[] = {{"PlayStation 4 Controller", JoystickType::PlayStation},
                                                        {"Nintendo Switch Pro", JoystickType::Switch},
                                                        {"XBOX for Switch", JoystickType::XBOX},
                                                        {"Something else", JoystickType::XBOX}};
  for (const auto& [name, type] : names) {
    engine::Controller& pad = Input::ConnectJoystick(name, "0301");
    EXPECT_EQ(InputManager::GetJoystickType(&pad), type) << name;
    Input::Disconnect(pad);
    RunFrames(1);
  }
}

TEST_F(InputManagerTest, RumblesAddUpAndEndInSilence) {
  engine::InputPlayer& player = Input::Player();
  RumbleData weak, endless;
  // With sameCurve the left curve drives both motors.
  weak.path = "weak", weak.duration = 0.5f, weak.left = engine::Curve::Constant(0.25f), weak.sameCurve = true;
  endless.path = "endless", endless.duration = 0.1f, endless.loop = true, endless.left = engine::Curve::Constant(0.5f);
  endless.type = RumbleData::RumbleType::Left;
  Core::Input->ApplyRumble(&weak);
  Core::Input->ApplyRumble(&weak);
  Core::Input->ApplyRumble(&endless);
  RunFrames(2);
  // Two weak ones give 0.25 + 0.25 on both motors, and the endless one adds 0.5 on the left alone:
  // 1 and 0.5.
  EXPECT_EQ(player.Motor(0), 1);
  EXPECT_EQ(player.Motor(1), 0.5f);
  // Longer than the 0.5 seconds of the weak ones. The endless one has run through its 0.1 several
  // times by then and goes on, since it loops.
  RunSeconds(0.6f);
  EXPECT_EQ(player.Motor(0), 0.5f);
  EXPECT_EQ(Core::Input->AppliedRumbles(), std::vector<std::string>{"endless"});

  // Switching rumbles off silences the motors but keeps what is applied, so the endless one is
  // felt again afterwards.
  RumbleSystem::Instance()->RumblesEnabled = false;
  RunFrames(2);
  EXPECT_EQ(player.Motor(0), 0);
  RumbleSystem::Instance()->RumblesEnabled = true;
  RunFrames(2);
  EXPECT_EQ(player.Motor(0), 0.5f);
  // Rumbles are stopped by their path.
  Core::Input->StopRumble("endless");
  RunFrames(2);
  EXPECT_EQ(player.Motor(0), 0);
}

}  // namespace
