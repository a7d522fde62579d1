/*
 * Drives the shipped game through a Fighter, by key presses and by waiting for levels. The first
 * test loads the menu; a later one finds the game running and gets it as it stands, which need not
 * be the menu.
 */
#pragma once
#include <gtest/gtest.h>

#include "Fighter.h"
#include "Picture.h"
#include "core/Core.h"
#include "engine/content/Scenes.h"
#include "engine/input/Input.h"
#include "engine/scene/Frame.h"
#include "levels/LevelManager.h"
#include "progression/TutorialManager.h"

// For tests that play the shipped game from its main menu.
class PlayedGame : public testing::Test {
 protected:
  void StartInMenu() {  // unless the game is running already
    if (Core::ready) return;
    OpenForPictures({1280, 720});
    engine::Scenes::Load("MainMenu_MAIN");
    // At most 600 frames, so that a game that never gets ready fails at the check below instead of
    // hanging.
    for (int frame = 0; frame < 600 && !Core::ready; ++frame) engine::Frame::Run();
    ASSERT_TRUE(Reaches("MainMenu"));
    Core::TutorialManager->TutorialsEnabled = false;
  }
  bool Reaches(std::string_view level) {
    return fighter.RunUntil(
        [&] {
          return Core::ready && Core::LevelManager->GetCurrentLevelName() == level &&
                 !Core::LevelManager->InsideChangeLevel;
        },
        60);
  }
  void Press(std::initializer_list<const char*> keys) {
    // Three frames down and thirty up keep presses apart, even of the same key twice.
    for (const char* key : keys) {
      engine::Input::PressKey(key), fighter.RunFrames(3);
      engine::Input::ReleaseKey(key), fighter.RunFrames(30);
    }
  }

  Fighter fighter;
};
