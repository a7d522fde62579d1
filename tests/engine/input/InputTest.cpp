/*
 * Feeds presses, fingers, axes and whole scripts into Input and checks what the player sees of
 * them. Whatever is fed in waits until the next Frame::Run, which makes it the state that can be
 * asked for, so the tests alternate between the two. The player and its key maps are shared by all
 * tests, and the fixture puts them back at the end of each. The later tests change the maps
 * themselves, as text and by capturing a new key.
 */
#include <gtest/gtest.h>

#include "engine/input/Input.h"
#include "engine/input/InputMapper.h"
#include "engine/input/PressScript.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"

using namespace engine;

class InputTest : public testing::Test {
 protected:
  InputTest() {
    ListenToLog([this](const LogMessage& message) { log.push_back(message.text); });
  }
  ~InputTest() override {
    // Lets go of what a test still holds. The frames after it let the releases pass, so the next
    // test doesn't see them.
    Input::ReleaseAll();
    Frames(3);
    // Some tests change the maps of the shared player.
    for (const ControllerKind kind : {ControllerKind::Keyboard, ControllerKind::Mouse}) player.LoadDefaults(kind);
    ListenToLog({});
  }
  static void Frames(int count) {
    while (count--) Frame::Run();
  }
  std::vector<std::string> log;
  InputPlayer& player = Input::Player();
};

TEST_F(InputTest, APressIsSeenForOneFrameAndCountsItsTime) {
  Input::Press("Jump");
  EXPECT_FALSE(player.Held("Jump"));
  Frames(1);
  // 6 is the number of the action Jump. In the frame of the press the time held is zero, so
  // PressedFor with 0 is true just now.
  EXPECT_TRUE(player.WentDown(6) && player.PressedFor("Jump", 0) && player.AnyWentDown() && Input::AnyWentDown());
  Frames(1);
  EXPECT_TRUE(player.Held("JUMP") && !player.WentDown("Jump") && !player.PressedFor("Jump", 0));
  // Frame 0 is the one of the press and frame 1 the one after it. At 60 frames a second 0.1
  // seconds are reached in frame 6, and a long press after one second in frame 60.
  int reached = 0, reachedAt = 0;
  for (int frame = 2; frame < 70; ++frame) {
    Frames(1);
    if (player.PressedFor("Jump", 0.1f)) ++reached, reachedAt = frame;
    EXPECT_EQ(player.LongPressDown("Jump"), frame == 60);
  }
  // PressedFor is true only in the frame in which the time is reached, not in those after it.
  EXPECT_EQ(reached, 1);
  EXPECT_EQ(reachedAt, 6);
  Input::Release("Jump");
  Frames(1);
  EXPECT_TRUE(player.WentUp("Jump") && !player.Held("Jump"));
  Frames(1);
  EXPECT_FALSE(player.WentUp("Jump"));

  EXPECT_FALSE(player.Held("Fly"));
  EXPECT_FALSE(player.Held(1));
  // One message for the unknown name and one for the unknown number.
  EXPECT_EQ(log.size(), 2u);
}

TEST_F(InputTest, WhatGoesDownAndUpBetweenTwoFramesIsSeen) {
  // Both happen before a frame runs. The press must show in the first frame and the release wait
  // for the second, or a short tap would be lost.
  Input::PressKey("J");
  Input::ReleaseKey("J");
  Input::Press("Dash");
  Input::Release("Dash");
  // A finger also moves the pointer and holds the left mouse button.
  Input::PutFinger(3, {10, 20});
  Input::LiftFinger(3);
  Frames(1);
  EXPECT_TRUE(player.WentDown("Attack") && player.WentDown("Dash") && Input::WentDown(Key("J")));
  ASSERT_EQ(Input::Touches().size(), 1u);
  EXPECT_TRUE(Input::Touches()[0].began && !Input::Touches()[0].ended);
  EXPECT_TRUE(Input::WentDown(MouseButton::Left));
  EXPECT_EQ(Input::Pointer(), glm::vec2(10, 20));
  Frames(1);
  EXPECT_TRUE(player.WentUp("Attack") && player.WentUp("Dash") && Input::WentUp(Key("J")));
  // A lifted finger stays in the list for one more frame, marked as ended, so that its end can be
  // seen.
  EXPECT_TRUE(Input::Touches()[0].ended && Input::WentUp(MouseButton::Left));
  Frames(1);
  EXPECT_TRUE(Input::Touches().empty() && !Input::AnyHeld());
}

TEST_F(InputTest, KeysPushAnAxisAtOnceOrSmoothly) {
  Input::PressKey("D");
  Frames(1);
  EXPECT_EQ(player.AxisRaw("Move Horizontal"), 1);
  // The raw axis jumps to 1, while this one takes several frames to get there.
  EXPECT_GT(player.Axis("Move Horizontal"), 0);
  EXPECT_LT(player.Axis("Move Horizontal"), 1);
  EXPECT_EQ(player.AxisRawBefore("Move Horizontal"), 0);
  EXPECT_EQ(Input::Direction(), glm::vec2(1, 0));
  Frames(6);
  EXPECT_EQ(player.Axis("Move Horizontal"), 1);
  // Seven frames have run with the key held, but the first counts as zero: 6 / 60 = 0.1.
  EXPECT_NEAR(player.TimeOffCentre("Move Horizontal"), 0.1f, 0.001f);
  Input::PressKey("Left");  // both at once
  Frames(1);
  EXPECT_EQ(player.AxisRaw("Move Horizontal"), 0);
  // Opposite keys cancel out, and the smooth axis drops to the centre at once instead of gliding
  // back.
  EXPECT_EQ(player.Axis("Move Horizontal"), 0);
  EXPECT_EQ(player.AxisRawBefore("Move Horizontal"), 1);
  Input::ReleaseKey("D");
  Frames(1);
  EXPECT_EQ(player.AxisRaw("Move Horizontal"), -1);
  EXPECT_LT(player.Axis("Move Horizontal"), 0);
}

TEST_F(InputTest, ControllersComeAreUsedAndLeave) {
  struct Witness : Referable {
    std::string said;
    void Came(Controller& controller) { said += "+" + controller.name; }
    void Left(Controller& controller) { said += "-" + controller.name; }
  } witness;
  Input::OnConnected.Add(&witness, &Witness::Came);
  Input::OnLeaving.Add(&witness, &Witness::Left);

  const Ref<Controller> pad = &Input::ConnectJoystick("PlayStation 4 Controller", "0300");
  Controller& other = Input::ConnectJoystick("Pad", "0301");
  EXPECT_EQ(player.First(ControllerKind::Joystick), pad);
  // Being connected isn't being used; that takes a button or an axis.
  EXPECT_EQ(player.LastUsed(ControllerKind::Joystick), nullptr);
  EXPECT_GE(pad->Find("PS BUTTON"), 0);
  Input::Set(other, other.Find("Left Stick Up"), 0.6f);
  Frames(1);
  EXPECT_FLOAT_EQ(player.Axis("Move Vertical"), 0.6f);
  EXPECT_TRUE(other.AnyAxis() && !other.AnyHeld());
  EXPECT_EQ(player.LastUsed(), &other);

  player.SetMotor(1, 2);
  // The strength is limited to 1.
  EXPECT_EQ(player.Motor(1), 1);

  // Takes the pad away from this player only; the system player still reads it.
  player.Take(other);
  Frames(1);
  EXPECT_EQ(player.Axis("Move Vertical"), 0);
  EXPECT_FLOAT_EQ(Input::System().Axis("Move Vertical"), 0.6f);
  player.Give(other);
  // The player has the pad back, so the zero below comes from the pad being switched off.
  other.enabled = false;
  Frames(1);
  EXPECT_EQ(player.Axis("Move Vertical"), 0);
  Input::Disconnect(*pad);
  // `pad` is a Ref and becomes empty when its controller goes. `other` is a plain reference and
  // must not be used from here on.
  Input::Disconnect(other);
  EXPECT_FALSE(pad);
  EXPECT_EQ(witness.said, "+PlayStation 4 Controller+Pad-PlayStation 4 Controller-Pad");

  // A controller without a device, whose values are set by code. They go through the same actions
  // as keys and pads.
  CustomController& touch = *Input::Custom("TouchController");
  touch.SetAxis(0, -0.7f);
  touch.SetButton(2, true);
  Frames(1);
  EXPECT_FLOAT_EQ(player.AxisRaw("Move Horizontal"), -0.7f);
  EXPECT_TRUE(player.WentDown("Jump"));
}

TEST_F(InputTest, AMapSurvivesAsText) {
  ControllerMap& map = *player.Map(Input::Keyboard());
  // The ">" in the name of the key would end a tag early if the text didn't escape it. The last
  // argument locks the binding, which has to survive as well.
  map.Add(5, Pole::Positive, Key("Keypad >").Element(), true);
  const std::string text = map.ToText();
  map.Clear();
  EXPECT_TRUE(map.FromText(text));
  EXPECT_EQ(map.ToText(), text);
  EXPECT_TRUE(map.Bindings().back().locked);

  // No text, half of one, the map of another controller and nonsense. Each is refused as a whole
  // and must leave the map as it was.
  for (const std::string& broken :
       {std::string(), text.substr(0, text.size() / 2),
        std::string("<map controller=\"Mouse\" category=\"Default\">\n</map>"), std::string("<<<>\"")}) {
    EXPECT_FALSE(map.FromText(broken));
    EXPECT_EQ(map.ToText(), text);
  }
  // The map itself is sound, so it is taken and only single bindings drop out: the first action is
  // too large for an int, and the second key doesn't exist. The third stays, as "x" finds the key
  // X.
  EXPECT_TRUE(
      map.FromText("<map controller=\"Keyboard\" category=\"Default\">\n<bind action=\"99999999999\" element=\"J\"/>"
                   "<bind action=\"5\" element=\"No such key\"/><bind action=\"5\" element=\"x\"/></map>"));
  ASSERT_EQ(map.Bindings().size(), 1u);
  EXPECT_EQ(map.ElementName(map.Bindings()[0]), "X");
}

TEST_F(InputTest, ANewKeyIsCapturedAndItsConflictSettled) {
  ControllerMap& map = *player.Map(Input::Keyboard());
  const int jump = 6, attack = 5;
  const auto keysOf = [&](int action) {
    std::string keys;
    for (const Binding& binding : map.Bindings())
      if (binding.action == action) keys += map.ElementName(binding) + " ";
    return keys;
  };
  // The id of the first binding of the action, or -1 if it has none.
  const auto bindingOf = [&](int action) {
    for (const Binding& binding : map.Bindings())
      if (binding.action == action) return binding.id;
    return -1;
  };
  // Needs a frame for each half, since the mapper hears the press in one and the next tap must
  // find the key up again.
  const auto tap = [&](const char* key) {
    Input::PressKey(key);
    Frames(1);
    Input::ReleaseKey(key);
    Frames(1);
  };

  InputMapper mapper;
  // A refused key doesn't end the listening, so the tap on Escape below changes nothing.
  mapper.allows = [](const InputMapper::Candidate& candidate) {
    return candidate.map.controller->NameOf(candidate.element) != "Escape";
  };
  // The last argument names the binding to be replaced, so jump ends with H alone and not with a
  // second key.
  mapper.Start(map, jump, Pole::Positive, bindingOf(jump));
  tap("Escape");
  EXPECT_TRUE(mapper.Listening());
  Input::PressKey("H");
  Frames(1);
  EXPECT_FALSE(mapper.Listening() || player.Held("Jump"));  // the press that was captured does nothing else
  Input::ReleaseKey("H");
  Frames(1);
  EXPECT_EQ(keysOf(jump), "H ");
  Input::PressKey("H");
  Frames(1);
  EXPECT_TRUE(player.WentDown("Jump"));
  Input::ReleaseKey("H");

  struct Case {
    InputMapper::Answer answer;
    const char *jump, *attack;
  };
  // In each round jump first moves to H and then asks for J, which belongs to attack. Cancel
  // leaves both as they are, Add lets them share J, and Replace takes it from attack.
  for (const Case& one : {Case{InputMapper::Answer::Cancel, "H ", "J "}, Case{InputMapper::Answer::Add, "J ", "J "},
                          Case{InputMapper::Answer::Replace, "J ", ""}}) {
    // Undoes the round before. `map` is used on afterwards, so the defaults have to be filled into
    // the same map.
    player.LoadDefaults(ControllerKind::Keyboard);
    mapper.Start(map, jump, Pole::Positive, bindingOf(jump));
    tap("H");
    mapper.onConflict = [&](const InputMapper::Conflict& conflict) {
      EXPECT_EQ(conflict.others.at(0).action, attack);
      return one.answer;
    };
    mapper.Start(map, jump, Pole::Positive, bindingOf(jump));
    tap("J");
    EXPECT_EQ(keysOf(jump), one.jump);
    EXPECT_EQ(keysOf(attack), one.attack);
  }
}

TEST_F(InputTest, AScriptPresses) {
  // Each line gives a frame, a command and its arguments. The lines needn't be in order, and names
  // of actions may be in capitals with underscores for spaces. The last two lines are wrong and
  // are left out with a message.
  PressScript script = PressScript::FromText(
      "# a walk\n"
      "2 press JUMP\n"
      "4 release JUMP\n"
      "1 axis MOVE_HORIZONTAL -1 # left\n"
      "3 key PageUp\n"
      "5 click 100 50\n"
      "6 finger 2 300 180\n"
      "7 finger 2 100 50\n"
      "7 lift 2\n"
      "6 press FLY\n"
      "7 dance\n",
      "walk.txt");
  ASSERT_EQ(log.size(), 2u);
  EXPECT_TRUE(log[0].starts_with("walk.txt:10: cannot press \"6 press FLY\", but ")) << log[0];
  EXPECT_TRUE(log[0].find("Jump, ") != std::string::npos) << log[0];
  EXPECT_EQ(
      log[1],
      "walk.txt:11: cannot press \"7 dance\", but press, release, axis, key, click, point, finger, lift, console");
  std::string seen;
  for (int frame = 0; frame < 8; ++frame) {
    // Has to come before the frame, which is the one that takes up what the script feeds in.
    script.Play(frame);
    Frames(1);
    seen += player.Held("Jump") ? 'J' : '.';
    seen += player.AxisRaw("Move Horizontal") < 0 ? 'L' : '.';
    seen += player.WentDown("Inventory Scroll Up") ? 'P' : '.';
    seen += Input::WentDown(MouseButton::Left) ? 'C' : '.';
  }
  // One row for each frame from 0 to 7, with a letter for jump, left, scrolling and click. Jump is
  // held in 2 and 3, as its release in 4 counts at once. The C in row 5 is the click, and the one
  // in row 6 is the finger, which also acts as the left button.
  EXPECT_EQ(seen,
            "...."
            ".L.."
            "JL.."
            "JLP."
            ".L.."
            ".L.C"
            ".L.C"
            ".L..");
  EXPECT_TRUE(Input::Touches().size() == 1 && Input::Touches()[0].ended);
  // Scripts count in a picture of 640 by 360 with y going down, while the pointer's y goes up: 360
  // - 50 = 310. Both sides are shares of the whole, so the real size of the window doesn't matter.
  EXPECT_EQ(Input::Pointer() / glm::vec2(Window::Size()), glm::vec2(100, 310) / glm::vec2(640, 360));
}
