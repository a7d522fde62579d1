/*
 * Plays scenes in which several systems meet: cutscenes with the pause key and the fade, a long
 * dialog with scrolling and touch, a menu's highlight, and an altar that leads back to the main
 * menu. Input goes in as keys, actions or fingers, and the checks read the widgets and managers
 * that a player would notice. Most waits run until a condition holds, with a limit, since fades
 * and loading take their own time. Each test has to leave input free and the screen uncovered for
 * the next.
 */
#include "GameTest.h"
#include "core/LogicManager.h"
#include "engine/picture/Window.h"
#include "engine/scene/Scene.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"
#include "story/Cinematics.h"
#include "story/CutsceneData.h"
#include "story/DialogManager.h"
#include "ui/UIController.h"
#include "ui/overlays/DialogWidget.h"
#include "ui/overlays/FadeWidget.h"
#include "ui/overlays/SubtitleWidget.h"
#include "world/interactables/PrieDieu.h"

namespace {

class StagingTest : public GameTest {
 protected:
  // Initialised before main runs, so the level is known before a test enters it. The altar stands
  // six units to the right of the level's place.
  static inline const bool level = AddLevel("D98Z01S02", R"({
    "altar": {"like": "level/altar", "at": [6, 0], "UniqueId": {"uniqueId": "altar"}, "FinalWaypoint": {}}})");

  static void Hold(int action, float seconds) {
    engine::Input::Press(action);
    RunSeconds(seconds);
    engine::Input::Release(action);
    RunFrames(1);
  }
  // Tells whether he can play within four seconds: nothing blocks his input and no pause menu is
  // open.
  static bool PlaysOn() {
    return RunUntil([] { return !Core::Input->InputBlocked() && !UIController::instance->Paused(); }, 4);
  }
  static void Play(const char* cutscene, float fades) {
    Core::Cinematics->StartCutscene(*engine::Assets::Get<CutsceneData>(cutscene), true, fades, fades, false);
  }
};

TEST_F(StagingTest, EveryShippedCutsceneIsSkippedByTheKeyThatAlsoPauses) {
  for (const char* cutscene :
       {"Cutscenes/CTS01-Ash", "Cutscenes/CTS01-Again", "Cutscenes/CTS06-Chains", "Cutscenes/CTS06-Lantern"})
    for (const float seconds : {0.f, 0.6f, 2.f}) {
      Play(cutscene, 0.5f);
      RunSeconds(seconds);
      // The hint may be seen exactly while the cutscene runs, so not yet during the opening fade.
      EXPECT_EQ(UIController::instance->subtitleWidget->skipHint->alpha > 0, Core::Cinematics->Running());
      engine::Input::PressKey("Escape");
      // One long press does it all: it must skip the cutscene and must not open the pause menu as
      // well.
      RunSeconds(2);
      engine::Input::ReleaseKey("Escape");
      EXPECT_TRUE(PlaysOn()) << cutscene << " after " << seconds;
      // If the skip failed, this lets the cutscene run out, so that one failure doesn't spoil the
      // rounds after it.
      ASSERT_TRUE(RunUntil([] { return !Core::Input->InputBlocked(); }, 30));
      EXPECT_EQ(FadeWidget::instance->Get<engine::Image>()->colour.a, 0);
    }
}

TEST_F(StagingTest, ACutsceneStillPlaysIfAnotherFadeReplacesItsFirst) {
  Play("Cutscenes/CTS06-Lantern", 0.5f);
  // The opening fade of half a second is still under way here, so the next line replaces it before
  // its end.
  RunFrames(5);
  FadeWidget::instance->Fade(false, 0.1f);
  EXPECT_TRUE(RunUntil([] { return Core::Cinematics->Running(); }, 2));
  EXPECT_TRUE(RunUntil([] { return !Core::Input->InputBlocked(); }, 20));
}

TEST_F(StagingTest, ALongLineScrollsToItsEndAndIsAnsweredByTouch) {
  ASSERT_TRUE(Core::Dialog->StartConversation("DLG_0611", true, false, true, 20));
  DialogWidget& box = *UIController::instance->dialogWidget;
  // Puts a text of six lines into the open box; the conversation started above still receives the
  // answer.
  box.ShowLongText("1\n2\n3\n4\n5\n6", {"Yes", "No"}, DialogManager::ModalMode::Modal);
  RunSeconds(box.scrollInitialTime + 1);
  // The view stands at 1 at the top and at 0 at the end, so one second of scrolling leaves it
  // between them.
  EXPECT_TRUE(box.longView->Vertical() > 0 && box.longView->Vertical() < 1);
  Hold(InputActions::Dialog_Skip, 0.05f);
  EXPECT_EQ(box.longView->Vertical(), 0);
  const glm::vec2 second = box.dialogResponse[1]->Get<engine::ScreenRect>()->World().low + 8.f;
  // The interface is 360 units high and a finger is given in pixels: in a window 720 high, the
  // point (100, 40) becomes (200, 80).
  engine::Input::PutFinger(1, second * float(engine::Window::Size().y) / 360.f);
  RunFrames(1);
  engine::Input::LiftFinger(1);
  EXPECT_TRUE(PlaysOn());
  EXPECT_EQ(Core::Dialog->LastDialogAnswer, 1);
}

TEST_F(StagingTest, AMenusHighlightSlidesToTheButtonThatWasSelectedLastAndItsFadeEndsOpaque) {
  ContentFolder::Write("templates/test-highlight.json", R"({"rect": {"fill": [1, 1]}, "MainMenuFade": {}, "children": {
    "one": {"like": "ui/menu-entry", "rect": {"at": [0, 40]}}, "two": {"like": "ui/menu-entry", "rect": {"at": [0, -40]}},
    "light": {"rect": {"size": [8, 8]}, "MoveTowardsSelectedButton": {"buttonsAndPositionMarkers": [
      {"button": "../one", "marker": "../one"}, {"button": "../two", "marker": "../two"}]}}}})");
  engine::Object& menu = engine::Copy(*engine::Assets::Template("test-highlight"), UIController::instance->content);
  for (const char* button : {"one", "two"}) {
    RunFrames(3);
    // The second button is selected three frames after the first, while the light may still be on
    // its way there.
    engine::Interface::Select(menu.Child(button));
  }
  RunSeconds(1.1f);
  EXPECT_EQ(menu.Child("light")->Get<engine::ScreenRect>()->At().y, -40);
  // Reads the cover's opacity and clears it in one step, or the screen would stay black for later
  // tests.
  EXPECT_EQ(std::exchange(UIController::instance->fade->colour.a, 0.f), 1);
  menu.Destroy();
}

TEST_F(StagingTest, TheLastAltarCutsToBlackAndLeavesAMenuThatCanBeSeen) {
  Enter("D98Z01S02");
  Core::Logic->Zerizazu->Teleport(Here({6, 0}));
  RunFrames(10);
  Hold(InputActions::Interact, 0.05f);
  const engine::Image& cover = *UIController::instance->fade;
  ASSERT_TRUE(RunUntil([] { return engine::Scene::FindAny<PrieDieu>()->BeingUsed; }, 2));
  // Checks the moment just after he begins to kneel, when the cover must still be clear.
  RunSeconds(0.45f);
  EXPECT_EQ(cover.colour.a, 0) << "he is not seen kneeling";
  EXPECT_TRUE(RunUntil([&] { return cover.colour.a == 1; }, 3));
  // The menu is reached by loading another level, so the name of the current one tells when it is
  // there.
  ASSERT_TRUE(RunUntil([] { return Core::LevelManager->GetCurrentLevelName() == LogicManager::MENU_LEVEL_NAME; }));
  RunSeconds(2);
  EXPECT_EQ(cover.colour.a, 0);
}

}  // namespace
