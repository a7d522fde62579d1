#pragma once
#include <cstdlib>

#include "GameTest.h"
#include "core/LogicManager.h"
#include "engine/picture/Window.h"
#include "engine/sound/Sounds.h"
#include "engine/tween/Tween.h"
#include "input/InputManager.h"
#include "ui/UIController.h"
#include "ui/overlays/PopUpWidget.h"

// With the setting PICTURES=folder the tests draw, and the gallery leaves its pictures there.
class OverlayTest : public GameTest {
 protected:
  static void SetUpTestSuite() {
    if (std::getenv("PICTURES") && !engine::Window::CanDraw()) engine::Window::OpenUnseen({640, 360});
  }
  OverlayTest() {
    engine::Tween::byRealTime = false;
    Hub().popUpWidget->HideAreaPopup();  // the zone of the test levels has no name
  }

  static UIController& Hub() { return *UIController::instance; }
  static bool Blocked(std::string_view blocker) { return Core::Input->HasBlocker(blocker); }
  static size_t Heard(std::string_view sound) { return engine::Sounds::Played(sound).size(); }

  static void Tap(int action) {
    engine::Input::Press(action);
    RunFrames(1);
    engine::Input::Release(action);
    RunFrames(1);
  }
  static void Touch(const engine::Object& object) {
    const glm::vec2 point = object.Get<engine::ScreenRect>()->World().low + 8.f;
    engine::Input::PutFinger(1, point * float(engine::Window::Size().y) / 360.f);
    RunFrames(1);
    engine::Input::LiftFinger(1);
    RunFrames(1);
  }
  engine::Callback<> Count(int& calls) {
    return {&_listener, [&calls] { ++calls; }};
  }

  engine::Referable _listener;
};
