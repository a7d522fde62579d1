/*
 * Gives tests of screens a window and ways to press, touch, listen and measure. Tweens run by game
 * time here, so what a test sees depends on the frames it runs. Input is put in first, and a frame
 * must run before anything can react to it.
 */
#pragma once
#include "GameTest.h"
#include "Picture.h"
#include "core/LogicManager.h"
#include "engine/interface/Text.h"
#include "engine/picture/Window.h"
#include "engine/sound/Sounds.h"
#include "engine/tween/Tween.h"
#include "input/InputManager.h"
#include "ui/UIController.h"
#include "ui/overlays/PopUpWidget.h"

// Tries what lies over the game: notices, dialogs and menus.
class OverlayTest : public GameTest {
 protected:
  static void SetUpTestSuite() {
    if (!engine::Window::CanDraw()) OpenForPictures({640, 360});
  }
  OverlayTest() {
    engine::Tween::byRealTime = false;
    Hub().popUpWidget->HideAreaPopup();  // the zone of the test levels has no name
  }

  static UIController& Hub() { return *UIController::instance; }
  static bool Blocked(std::string_view blocker) { return Core::Input->HasBlocker(blocker); }
  static size_t Heard(std::string_view sound) { return engine::Sounds::Played(sound).size(); }

  // Every text that is on this page must be translated and fit its rectangle.
  static void ExpectWordsFit(const engine::Object& page) {
    for (const engine::Text* text : page.GetAllBelow<engine::Text>()) {
      EXPECT_EQ(text->text.find('['), std::string::npos) << text->text;
      // Text of several lines has already been broken to its width, so the height decides; a
      // single line can only run out sideways.
      if (text->LineCount() > 1) {
        EXPECT_LE(text->PreferredHeight(), text->Area().Size().y) << text->text;
      } else {
        EXPECT_LE(text->PreferredWidth(), text->Area().Size().x) << text->text;
      }
    }
  }
  static void Tap(int action) {
    engine::Input::Press(action);
    RunFrames(1);
    engine::Input::Release(action);
    RunFrames(1);
  }
  static void Touch(const engine::Object& object) {
    // Rectangles count in units of a picture 360 high, the finger in window pixels: in a window
    // 720 high the point is doubled.
    const glm::vec2 point = object.Get<engine::ScreenRect>()->World().low + 8.f;
    engine::Input::PutFinger(1, point * float(engine::Window::Size().y) / 360.f);
    RunFrames(1);
    engine::Input::LiftFinger(1);
    RunFrames(1);
  }
  engine::Callback<> Count(int& calls) {
    // The counter is held by reference, so it must outlive every call.
    return {&_listener, [&calls] { ++calls; }};
  }

  engine::Referable _listener;
};
