/*
 * Drives a room by keyboard and mouse clicks, one frame at a time, and offers checks of what the
 * player owns, has been granted or is being asked. A test walks to a thing and uses it, reads on
 * to the question, answers it and reads to the end. The reading helpers stop after a fixed number
 * of presses, so a dialog that hangs fails the test instead of blocking it.
 */
#pragma once
#include <ranges>

#include "Picture.h"
#include "Trial.h"
#include "engine/input/PressScript.h"
#include "engine/picture/Window.h"
#include "engine/texts/Texts.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "player/Zerizazu.h"
#include "progression/AchievementsManager.h"
#include "progression/GameModeManager.h"
#include "ui/UIController.h"
#include "ui/controls/KeyHint.h"
#include "ui/overlays/DialogWidget.h"

// Plays shipped rooms with the keyboard: uses things, reads and answers.
class TalkTrial : public LevelTrial {
 protected:
  static void SetUpTestSuite() {
    // Pictures are taken at this size, whose height of 360 is also what Touch reckons with.
    OpenForPictures({640, 360});
    LevelTrial::SetUpTestSuite();
    Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::NEW_GAME);
  }
  static void RunSeconds(float seconds) {
    // Sixty frames count as a second, and a started frame is run in full: 0.03 s is 1.8 frames, so
    // 2 are run.
    for (int frame = 0; frame < seconds * 60; ++frame) engine::Frame::Run();
  }
  static auto& Tears() { return Core::Logic->Zerizazu->Stats.Purge; }
  static bool Owns(const char* id, ItemType type) {
    return Core::InventoryManager->IsOwned(Core::InventoryManager->GetBaseObject(id, type));
  }
  static bool Granted(const char* id) { return Core::AchievementsManager->CheckAchievementGranted(id); }
  static bool NamesTheKeyThatAnswers() {
    // Compares the words as written, with the action's placeholder, so it holds whichever key is
    // bound.
    return std::ranges::any_of(UIController::instance->dialogWidget->Host().GetAllBelow<KeyText>(),
                               [](const KeyText* shown) { return shown->words == "[ACT:UI Submit]"; });
  }
  static bool Asks() { return UIController::instance->dialogWidget->responseRoot->Host().Active(); }

  static void Key(const char* key) {
    engine::Input::PressKey(key);
    RunSeconds(0.03f);
    engine::Input::ReleaseKey(key);
    RunSeconds(0.6f);
  }
  static void UseAt(float x) {
    Fighter().Do("walk " + std::to_string(x));
    RunSeconds(0.3f);
    Key("E");
    RunSeconds(0.6f);  // he steps beside it
  }
  // Clicks on a part of a widget, such as "alms/panel/give".
  static void Touch(const std::string& path) {
    engine::Object* part = UIController::instance->content;
    for (const auto name : std::views::split(path, '/')) part = part->Child(std::string(name.begin(), name.end()));
    Touch(*part);
  }
  static void Touch(const engine::Object& part) {
    const glm::ivec2 middle = part.Get<engine::ScreenRect>()->Local().Moved(part.Position()).Centre();
    // The interface counts height from below and the script from above: a middle at y 100 is
    // clicked at 260.
    auto script = engine::PressScript::FromText(
        "0 click " + std::to_string(middle.x) + " " + std::to_string(360 - middle.y), "touch");
    for (int frame = 0; frame < 20; ++frame) script.Play(frame), engine::Frame::Run();
  }
  static void ReadToTheQuestion(const char* picture) {
    for (int line = 0; line < 5 && !Asks(); ++line) Key("Return");
    // A failed assertion leaves only this helper; the calling test goes on.
    ASSERT_TRUE(Asks());
    EXPECT_TRUE(NamesTheKeyThatAnswers()) << picture;
    Picture(picture);
  }
  static void ReadToTheEnd() {
    // Input is blocked as long as the dialog holds him, so the presses stop once he is free.
    for (int press = 0; press < 40 && Core::Input->InputBlocked(); ++press) Key("Return");
    RunSeconds(0.5f);
    ASSERT_TRUE(Fighter::HasControl());
  }
};
