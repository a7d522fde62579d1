/*
 * Switches between keyboard and pad and checks that a screen follows: which of its parts are
 * active, and which picture a glyph shows for its action. The screen is a small template written
 * for the test.
 */
#include "GameTest.h"
#include "engine/input/Input.h"
#include "input/InputIcon.h"

TEST_F(GameTest, AScreenShowsTheGlyphsAndPartsOfTheDeviceInHand) {
  using engine::Input;
  ContentFolder::Write("templates/Test/hints.json", R"({"canvas": {},
    "InputEnableObjects": {"keyboardControls": ["keys"], "padControls": ["pad"]}, "children": {
    "keys": {"rect": {}}, "pad": {"rect": {}},
    "cross": {"rect": {}, "image": {}, "GamepadDependantVisibility": {}},
    "glyph": {"rect": {}, "InputIcon": {"action": 8, "uiIcon": "key", "uiText": "letter"}, "children": {
      "key": {"rect": {}, "image": {}}, "letter": {"rect": {}, "text": {}}}}}})");
  const InputIcon& glyph = Spawn<InputIcon>("Test/hints");
  engine::Object& screen = *glyph.Host().Parent();
  // Two frames let the screen react while the key is still down; then it is let go, so that the
  // next device starts from rest.
  const auto shown = [&] {
    RunFrames(2);
    Input::ReleaseAll();
    return std::array{screen.Child("keys")->Active(), screen.Child("pad")->Active(),
                      screen.Child("cross")->Get<engine::Image>()->Enabled()};
  };
  Input::PressKey("Z");
  EXPECT_EQ(shown(), (std::array{true, false, false}));
  const engine::Sprite* key = glyph.uiIcon->sprite;
  EXPECT_EQ(key, engine::Assets::Get<engine::Sprite>("ui/interface/keys/e"));
  // A key without a picture of its own is described by its name.
  EXPECT_EQ(InputIcon::GetButtonDescriptionByButtonKey("Ñ").text, "Ñ");

  engine::Controller& pad = Input::ConnectJoystick("Xbox 360 Controller", "0300");
  Input::Set(pad, 0, 1);
  EXPECT_EQ(shown(), (std::array{false, true, true}));
  EXPECT_NE(glyph.uiIcon->sprite.Get(), key);
  // The keyboard takes over first, so the pad isn't the device in hand when it is disconnected.
  Input::PressKey("Z");
  shown();
  Input::Disconnect(pad);
  screen.Destroy();
}
