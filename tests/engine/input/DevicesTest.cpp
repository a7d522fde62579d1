// What the system reports about a real pad, by way of one that SDL pretends to have.
#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/input/Input.h"
#include "engine/scene/Frame.h"

using namespace engine;

// SDL calls Shake as a plain function, so it leaves the strengths of both motors here for the
// test.
static int shaken[2];
static int SDLCALL Shake(void*, Uint16 left, Uint16 right) {
  shaken[0] = left, shaken[1] = right;
  return 0;
}

TEST(DevicesTest, APadIsKnownHeardShakenAndMissed) {
  // The dummy driver needs no screen. The hint has to be set before video starts, which is when
  // SDL chooses its driver.
  SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy");
  ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0);
  const InputPlayer& player = Input::Player();
  Frame::Run();
  EXPECT_FALSE(player.First(ControllerKind::Joystick));

  SDL_VirtualJoystickDesc sold{};
  // SDL checks this and refuses a description with another version.
  sold.version = SDL_VIRTUAL_JOYSTICK_DESC_VERSION;
  sold.type = SDL_JOYSTICK_TYPE_GAMECONTROLLER;
  sold.naxes = SDL_CONTROLLER_AXIS_MAX, sold.nbuttons = SDL_CONTROLLER_BUTTON_MAX;
  sold.vendor_id = 0x054c, sold.product_id = 0x0ce6;
  sold.name = "Wireless Controller";
  sold.Rumble = &Shake;
  const int place = SDL_JoystickAttachVirtualEx(&sold);
  ASSERT_GE(place, 0) << SDL_GetError();
  // `place` is only an index in SDL's list; the functions that move a virtual pad want an opened
  // joystick.
  SDL_Joystick* device = SDL_JoystickOpen(place);
  Frame::Run();
  const Controller* pad = player.First(ControllerKind::Joystick);
  ASSERT_TRUE(pad);
  // The pad calls itself "Wireless Controller", so this name has to come from something else that
  // it reports.
  EXPECT_EQ(pad->name, "PlayStation 5 Controller");

  // The order matters: SDL_JoystickUpdate turns the change into events, and only then can the
  // frame see them.
  const auto after = [&](auto change) {
    change();
    SDL_JoystickUpdate();
    Frame::Run();
  };
  after([&] { SDL_JoystickSetVirtualButton(device, SDL_CONTROLLER_BUTTON_A, 1); });
  EXPECT_TRUE(player.WentDown("Jump"));
  after([&] { SDL_JoystickSetVirtualAxis(device, SDL_CONTROLLER_AXIS_LEFTX, -2000); });  // it never rests quite still
  // 2000 of 32768 is about 0.06, which is still taken for the centre.
  EXPECT_EQ(player.AxisRaw("Move Horizontal"), 0);
  after([&] { SDL_JoystickSetVirtualAxis(device, SDL_CONTROLLER_AXIS_LEFTX, SDL_JOYSTICK_AXIS_MIN); });
  EXPECT_EQ(player.AxisRaw("Move Horizontal"), -1);

  after([] { Input::Player().SetMotor(1, 0.5f); });
  EXPECT_EQ(shaken[0], 0);
  // Half of 0xffff is 32767.5, so the tolerance of 1 allows for rounding either way. Motor 1 is
  // the right one, and the left stays still.
  EXPECT_NEAR(shaken[1], 0x7fff, 1);

  after([&] { SDL_JoystickDetachVirtual(place); });
  EXPECT_FALSE(player.First(ControllerKind::Joystick));
  // The button and the stick were never let go, so the player must drop what a pad held when it
  // leaves.
  EXPECT_FALSE(player.Held("Jump") || player.AxisRaw("Move Horizontal"));
  Input::Player().SetMotor(1, 0);
  SDL_QuitSubSystem(SDL_INIT_GAMECONTROLLER | SDL_INIT_VIDEO);
}
