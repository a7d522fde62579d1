/*
 * Drives the player through simulated axes and buttons, and reads his state and his place relative
 * to Here().
 */
#pragma once
#include "GameTest.h"
#include "core/LogicManager.h"
#include "engine/input/Input.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"

// Steers the player by his buttons, and lets go of them in the end.
class SteeredTest : public GameTest {
 protected:
  ~SteeredTest() override {
    // The frame runs after the release, so the game sees the buttons up before this fixture is
    // gone.
    engine::Input::ReleaseAll();
    RunFrames(1);
  }

  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  static glm::vec2 At() { return Player().Position() - Here(); }
  static std::string State() { return std::string(Player().Animator->State().id.Text()); }
  static void Push(float horizontal, float vertical = 0) {
    engine::Input::SetAxis(InputActions::Move_Horizontal, horizontal);
    engine::Input::SetAxis(InputActions::Move_Vertical, vertical);
  }
  // Held for exactly one frame.
  static void Tap(engine::Action action) {
    engine::Input::Press(action);
    RunFrames(1);
    engine::Input::Release(action);
  }
};
