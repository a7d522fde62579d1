/*
 * Plays the end of the game through simulated input, from the last altar over the credits back to
 * the main menu. The fixture supplies the shared steps: opening the credits scene, tapping keys
 * and waiting for a level or the menu. The tests read the widgets' state between timed runs, so
 * the pauses decide what each check sees. Errors logged during a test are gathered and must be
 * gone by its end.
 */
#include "../TalkTrial.h"
#include "engine/files/Files.h"
#include "engine/scene/Scene.h"
#include "progression/PenitenceManager.h"
#include "story/Cinematics.h"
#include "ui/credits/CreditsWidget.h"
#include "ui/credits/EndScreenWidget.h"
#include "ui/menus/title/NewMainMenu.h"
#include "world/interactables/PrieDieu.h"

namespace {

class EndingTest : public TalkTrial {
 protected:
  static CreditsWidget& Credits() { return *CreditsWidget::instance; }
  // A matching name is not enough: the level change must also be over, or later steps would act on
  // a half-changed scene. With 0 seconds it serves as a check of the present level.
  static bool Reaches(std::string_view level, float seconds = 15) {
    return Fighter().RunUntil(
        [&] { return Core::LevelManager->GetCurrentLevelName() == level && !Core::LevelManager->InsideChangeLevel; },
        seconds);
  }
  // Returns void because ASSERT_TRUE does a bare return. A failure here leaves only this helper,
  // and the calling test runs on.
  static void OpenCredits() {
    UIController::instance->HideMainMenu();
    Core::Logic->LoadCreditsScene(true);
    ASSERT_TRUE(Reaches(LogicManager::CREDITS_LEVEL_NAME));
  }
  static void Tap(const char* key) {
    engine::Input::PressKey(key);
    RunSeconds(0.03f);
    engine::Input::ReleaseKey(key);
    RunSeconds(0.05f);
  }
  static void ExpectMenu(float seconds = 15) {
    ASSERT_TRUE(Reaches("MainMenu", seconds));
    ASSERT_TRUE(Fighter().RunUntil(Fighter::HasControl));
    RunSeconds(1);
    EXPECT_TRUE(UIController::instance->mainMenuWidget->currentlyActive());
  }

  LoggedErrors errors;
  // A test that provokes an error on purpose must take it out of the list first, as the last test
  // does.
  void TearDown() override { EXPECT_EQ(errors.lines, std::vector<std::string>()); }
};

TEST_F(EndingTest, TheBellIsRungAndTheSlotBeginsAgain) {
  PersistentManager::SetAutomaticSlot(0);  // one that the menu offers
  Enter("D17Z01S01");
  EXPECT_EQ(engine::Scene::FindAll<PrieDieu>().size(), 1u);
  UseAt(-909);
  RunSeconds(1);
  // Must be active before the ending is played, since the test later counts one completed
  // penitence.
  Core::PenitenceManager->ActivatePE02();
  Core::SpawnManager->SpawnFromDoor("D07Z01S03", "D07Z01S02", true);
  ASSERT_TRUE(Reaches("D07Z01S03"));
  Fighter().RunUntil(Fighter::HasControl);
  engine::Input::PressKey("Left");
  RunSeconds(3);
  engine::Input::ReleaseKey("Left");
  ASSERT_TRUE(Reaches("D07Z01S03", 0)) << "there is a way back";
  Picture("no-way-back");

  UseAt(-394);
  Picture("rope");
  // The number of dialogs is left open: keys are pressed until the cinematic runs, at most 20
  // times.
  for (int press = 0; press < 20 && !Core::Cinematics->Running(); ++press)
    Key(UIController::instance->IsUnlockActive() ? "Escape" : "Return");
  EXPECT_NE(engine::Scene::FindNamed("swinging")->NeedChild("picture").LocalTurn(), 0);
  // Nine pictures 5.15 seconds apart cover about 46 seconds, after which the credits have 15 more
  // to appear.
  for (int scene = 0; scene < 9; ++scene) {
    RunSeconds(5.15f);
    Picture("throne-" + std::to_string(scene));
  }
  ASSERT_TRUE(Reaches(LogicManager::CREDITS_LEVEL_NAME));
  for (int page = 0; page < 4; ++page) {
    RunSeconds(page ? 14 : 3);
    Picture("credits-" + std::to_string(page));
  }
  ExpectMenu(60);

  RunSeconds(1);  // the news that there is a boss rush now has opened
  EXPECT_TRUE(UIController::instance->IsModeUnlockedShowing());
  Key("Return");
  RunSeconds(1);
  Key("Return");
  RunSeconds(1);
  Picture("slot");
  Key("O");
  Picture("convert");
  Touch("main-menu/slots/box/yes");
  ASSERT_TRUE(Reaches("D17Z01S01"));
  ASSERT_TRUE(Fighter().RunUntil([] { return Core::Events->GetFlag("D17Z01S01_INTRO") && Fighter::HasControl(); }, 40));
  EXPECT_TRUE(Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::NEW_GAME_PLUS));
  for (const char* id : {"AC11", "AC12", "AC44"}) EXPECT_TRUE(Granted(id)) << id;
  EXPECT_TRUE(Owns("RB102", ItemType::Bead));
  EXPECT_EQ(Core::PenitenceManager->GetAllCompletedPenitences().size(), 1u);
  EXPECT_NEAR(Core::Logic->Zerizazu->Position().x, -914, 2);
  Fighter().Do("walk -905");

  // Set before the level is entered again, where two altars are then expected instead of the one
  // at the start.
  Core::Events->SetFlag("D07Z01S03_ENDING_A", true);  // the last altar
  Enter("D17Z01S01", "D01Z01S01");
  ASSERT_EQ(engine::Scene::FindAll<PrieDieu>().size(), 2u);
  Core::Logic->Zerizazu->Teleport({-913, 0});
  RunSeconds(0.5f);
  EXPECT_TRUE(UIController::instance->IsShowingPopUp()) << "it sends him to the menu without a word";
  UseAt(-914.2f);
  ExpectMenu();
}

TEST_F(EndingTest, TheCreditsRunAtAnySpeed) {
  OpenCredits();
  Key("Return");  // too early to skip
  RunSeconds(4);
  // Up from x4 goes straight to x1, not back to x2.
  const std::pair<const char*, const char*> steps[] = {{"Down", "x2"}, {"Down", "x4"}, {"Up", "x1"},
                                                       {"Up", "x0"},   {"Up", "-x1"},  {"Up", "-x2"}};
  for (const auto& [key, shown] : steps) {
    // The comma makes the tap finish before the value is read, so only movement at the new speed
    // is compared.
    const float before = (Tap(key), Credits().uguiScrollbar->Value());
    RunSeconds(0.2f);
    EXPECT_EQ(Credits().scrollSpeedText->text, shown);
    // The value is 1 at the top and falls as the credits roll down. It must rise at -x1 and -x2,
    // but not at x0 or forward speeds.
    EXPECT_EQ(Credits().uguiScrollbar->Value() > before, shown[0] == '-') << shown;
  }
  RunSeconds(3);
  EXPECT_EQ(Credits().scrollSpeedText->text, "x1") << "from the top they roll down again";
  // Six taps double x1 to x64; the seventh shows that the speed stops there.
  for (int tap = 0; tap < 7; ++tap) Tap("Down");
  EXPECT_EQ(Credits().scrollSpeedText->text, "x64");
  ExpectMenu(8);

  OpenCredits();
  Credits().uguiScrollView->SetHeight(5000);  // all lines fit
  ExpectMenu(8);
}

TEST_F(EndingTest, TheCreditsAreOpenedFromTheExtrasAndSteeredByTouch) {
  Core::Logic->LoadMenuScene();
  ExpectMenu();
  Core::SpawnManager->PrepareForSpawnFromMenu();  // as after the program's start, before any game was loaded
  Touch("main-menu/main/list/extras");
  RunSeconds(1);
  Key("Return");
  ASSERT_TRUE(Reaches(LogicManager::CREDITS_LEVEL_NAME));
  RunSeconds(5);
  EXPECT_TRUE(Core::Logic->Zerizazu->Status.IsGrounded) << "he stands unseen behind the credits";
  Touch(*Credits().downArrow);
  EXPECT_EQ(Credits().scrollSpeedText->text, "x2");
  Credits().ScrollFromAValue(0.9f);
  // Two touches lead from x1 over x0 to -x1, so this counts on the jump having put the x2 back to
  // x1.
  for (int touch = 0; touch < 2; ++touch) Touch(*Credits().upArrow);
  EXPECT_EQ(Credits().scrollSpeedText->text, "-x1");
  RunSeconds(2);
  EXPECT_GT(Credits().uguiScrollbar->Value(), 0.9f);
  Touch(*Credits().scrollSpeedIndicatorsRoot->Child("skip"));
  ExpectMenu(8);
}

TEST_F(EndingTest, AShowingEndsWithItsOwnScreen) {
  OpenCredits();
  Core::Events->SetFlag("D07Z01S04_SHOWING", true);
  RunSeconds(3);
  Key("Return");
  RunSeconds(5);
  EXPECT_LT(engine::Scene::FindAny<CreditScroller>()->uguiScrollbar->Value(), 1);
  Key("Down");
  Key("Return");
  engine::Input::Type("a@b.c");
  RunSeconds(0.1f);
  Key("Return");
  Picture("end-screen");
  Key("Down");
  Key("Return");
  EXPECT_EQ(EndScreenWidget::instance->getInputText(), "");
  // Compares the whole file, so a line left by an earlier run would fail here.
  EXPECT_EQ(engine::Files::Read(engine::Files::Folder() + "/emails.txt"), "a@b.c\n");
  EndScreenWidget::openURL("; touch nothing");
  // Takes the one expected error out of the list, which TearDown would otherwise report.
  EXPECT_EQ(std::exchange(errors.lines, {}).size(), 1u);
  Key("Down");
  Key("Down");
  Key("Return");
  ExpectMenu();
}

}  // namespace
