// Plays the shipped boss rush from the main menu.
#include <gtest/gtest.h>

#include "PlayedGame.h"
#include "bosses/framework/BossFightManager.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/Enemy.h"
#include "engine/files/Files.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "input/InputManager.h"
#include "levels/SpawnManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "progression/BossRushManager.h"
#include "progression/GameModeManager.h"
#include "ui/UIController.h"
#include "ui/bossrush/BossRushRankWidget.h"
#include "ui/bossrush/BossRushWidget.h"
#include "ui/menus/PauseWidget.h"
#include "ui/menus/title/NewMainMenu.h"
#include "ui/overlays/FadeWidget.h"

namespace {
using Course = BossRushCourseId;
using Grade = BossRushCourseScore;
using enum BossRushCourseMode;

// Chooses a course in the menu, goes through hub and arenas to the rank, and checks that slot 1
// comes through it unchanged. ChooseInMenu ends in the hub, GoOnTo leads from there into an arena,
// Win or a death ends the fight, and ShowsRank waits for the result. The first test builds the
// story, and the later ones go on in the same running game, so a test has to leave the main menu
// behind for the next.
class BossRushTest : public PlayedGame {
 protected:
  static BossRushManager& Rush() { return *Core::BossRushManager; }
  static UIController& Hub() { return *UIController::instance; }
  static std::string Story() { return engine::Files::Read(PersistentManager::GetSaveGameFile(1)).value_or(""); }

  // Slot 1 holds a new game plus, which opens the first course.
  void SetUp() override {
    if (!Core::ready) {
      StartInMenu();
      Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::NEW_GAME_PLUS);
      Core::Events->SetFlag("D01Z01S04_BOSSDEAD", true);
      Core::SpawnManager->SetInitialSpawn("D17Z01S01");
      // Saved before the menu is shown, since the menu has to find the new game plus in the slot
      // to announce the mode.
      Core::Persistence->SaveGame(1, true);
      Hub().ShowMainMenu();
      ASSERT_TRUE(fighter.RunUntil([] { return Hub().IsModeUnlockedShowing(); }));
      Press({"X", "Return"});
    }
    // Taken before each test, after any saving above, so TearDown sees what this test alone has
    // done.
    story = Story();
  }
  void TearDown() override { EXPECT_EQ(Story(), story) << "the story's slot has changed"; }

  // The number says how many steps the course lies below the first one. Return on the empty slot 0
  // must lead nowhere, then Down goes on to slot 1.
  void ChooseInMenu(int course) {
    fighter.RunFrames(90);
    Hub().mainMenuWidget->BossRushButton->Select();
    Press({"Return", "Return"});
    ASSERT_EQ(Hub().mainMenuWidget->bossRushWidget->CurrentState, BossRushWidget::States::Slot) << "slot 0 is empty";
    Press({"Down"});
    Picture("slots");
    Press({"Return", "Down"});
    Picture("courses");
    // Takes back the Down before the picture, so that the count starts at the first course: 4
    // presses Down four times and chooses the fifth.
    Press({"Up"});
    while (course--) Press({"Down"});
    Press({"Return"});
    Picture("modes");
    Press({"Return"});
    const engine::Object& menu = Hub().mainMenuWidget->Host();
    // The fade counts as dark from more than half of its opacity.
    const auto dark = [] { return FadeWidget::instance->Need<engine::Image>().colour.a > 0.5f; };
    ASSERT_TRUE(fighter.RunUntil(dark));
    engine::Input::PressKey("Escape");  // too late to go back
    // Ends when the screen clears or the menu goes, whichever is first. If the menu is still
    // active then, it has outlasted the darkness, and the check below fails.
    ASSERT_TRUE(fighter.RunUntil([&] { return !dark() || !menu.Active(); }));
    engine::Input::ReleaseKey("Escape");
    EXPECT_FALSE(menu.Active()) << "it flashes up again";
    ASSERT_TRUE(Reaches(BossRushManager::HUB_SCENE));
  }
  // Starts with a wait for the hub, so it can follow directly on a won fight.
  void GoOnTo(const std::string& arena) {
    ASSERT_TRUE(Reaches(BossRushManager::HUB_SCENE) && fighter.RunUntil(&Fighter::HasControl));
    fighter.Do("walk 8.5");
    Press({"E"});
    ASSERT_TRUE(Reaches(arena));
  }
  // Until the arena's script has taken the win.
  void Win() {
    const std::string arena = Core::LevelManager->GetCurrentLevelName();
    fighter.unkillable = true;
    fighter.RunFrames(60);
    EXPECT_TRUE(engine::Camera::Main()->ViewBounds().Contains(Core::Logic->Zerizazu->Position()));
    for (int second = 0; second < 120 && Rush().IsRunning() && Core::LevelManager->GetCurrentLevelName() == arena;
         ++second) {
      fighter.RunFrames(60);
      // Without control an intro or another scene is still playing, and the enemies are left alone
      // until it is over.
      if (!Fighter::HasControl()) continue;
      // Repeated in each round, because a fight can bring in further enemies after the first have
      // died.
      for (Enemy* enemy : engine::Scene::FindAll<Enemy>())
        if (!enemy->Status.Dead) enemy->Kill();
    }
    fighter.unkillable = false;
  }
  bool ShowsRank() {
    return fighter.RunUntil([] { return Hub().bossRushRankWidget->showAnimationDone; }, 40);
  }

  std::string story;
};

// Slot 2 has never been saved, so the course can't start. The screen is darkened first, as it is
// when the menu starts a course, and the failure has to lift that again.
TEST_F(BossRushTest, AStoryThatFailsToLoadLeadsBackToTheMenu) {
  FadeWidget::instance->Fade(true, 0.1f);
  fighter.RunFrames(10);
  Rush().StartCourse(Course::COURSE_A_1, NORMAL, 2);
  EXPECT_TRUE(fighter.RunUntil([] { return !FadeWidget::instance->IsActive(); }, 2)) << "the screen stays black";
  EXPECT_TRUE(Hub().mainMenuWidget->Host().Active());
}

// Loses the first fight twice: Return on the rank starts the course again from the hub, Escape
// leaves for the menu. The second round checks with the same lines that life, fonts, score and
// clock have been set back.
TEST_F(BossRushTest, ACourseIsFailedTriedAgainAndLeft) {
  ChooseInMenu(0);
  for (const char* answer : {"Return", "Escape"}) {
    ASSERT_TRUE(Reaches(BossRushManager::HUB_SCENE) && fighter.RunUntil(&Fighter::HasControl));
    EntityStats& stats = Core::Logic->Zerizazu->Stats;
    EXPECT_EQ(stats.Life.Current(), stats.Life.CurrentMax());
    fighter.Do("walk -2");
    Press({"E"});
    EXPECT_FALSE(Core::Events->GetFlag(BossRushManager::HEALTH_FONT_FLAG)) << "it is wasted on who lacks nothing";
    // The message has to be gone before the next E, which would otherwise go to it and not to the
    // font.
    fighter.RunUntil([] { return !UIController::instance->IsShowingPopUp(); });
    stats.Life.SetCurrent(1);
    Press({"E"});
    EXPECT_TRUE(stats.Life.Current() > 1 && Core::Events->GetFlag(BossRushManager::HEALTH_FONT_FLAG));
    fighter.Do("walk 2");
    Picture("hub");
    Press({"E"});
    EXPECT_TRUE(stats.Fervour.Current() > 0 && Core::Events->GetFlag(BossRushManager::FERVOUR_FONT_FLAG));
    const engine::Object& font = engine::Scene::FindNamed("way on")->Parent()->NeedChild("fervour");
    EXPECT_FALSE(font.NeedChild("prompt").Active()) << "it is used up";
    // The time spent in the hub doesn't count towards the run.
    EXPECT_EQ(Rush().currentScore->RunDuration, 0);
    GoOnTo("D01Z01S04");
    ASSERT_TRUE(fighter.RunUntil([] { return Rush().currentScore->NumHitsReceived > 0; }, 60))
        << "he fights, though the story has beaten him";
    Picture("fight");
    Core::Logic->Zerizazu->KillInstanteneously();
    ASSERT_TRUE(ShowsRank());
    Picture("lost");
    EXPECT_EQ(Rush().currentScore->Score, Grade::F);
    Press({answer});
  }
  ASSERT_TRUE(Reaches("MainMenu"));
  // A lost course leaves no record and doesn't open the harder mode.
  EXPECT_FALSE(Rush().GetHighScore(Course::COURSE_A_1, NORMAL) || Rush().IsModeUnlocked(Course::COURSE_A_1, HARD));
}

TEST_F(BossRushTest, TheLongestCourseIsRunToItsRankAndItsRecordIsKept) {
  Rush().DEBUGUnlockCourse("COURSE_C_1");
  ChooseInMenu(4);
  for (const std::string& arena : Rush().CourseOf(Course::COURSE_C_1).Scenes) {
    SCOPED_TRACE(arena);
    ASSERT_TRUE(Reaches(BossRushManager::HUB_SCENE));
    // Marks the font as used before each fight. The win must clear the flag after the arenas that
    // the course names for it and leave it after the others. Once the course is over nothing is
    // recharged, even if its last arena were named.
    Core::Events->SetFlag(BossRushManager::HEALTH_FONT_FLAG, true);
    ASSERT_NO_FATAL_FAILURE(GoOnTo(arena));
    Win();
    EXPECT_EQ(
        !Core::Events->GetFlag(BossRushManager::HEALTH_FONT_FLAG),
        std::ranges::count(Rush().CourseOf(Course::COURSE_C_1).FontRechargingScenes, arena) && Rush().IsRunning());
  }
  ASSERT_TRUE(ShowsRank());
  Picture("won");
  Press({"Return"});
  EXPECT_TRUE(Hub().bossRushRankWidget->showAnimationDone) << "a completed run is not tried again";
  Press({"Escape"});
  ASSERT_TRUE(Reaches("MainMenu"));

  BossRushManager::BossRushData stored;
  const LocalDataFile file(stored);
  // Taken from the file and not from the running manager, which proves that the record has been
  // written.
  const BossRushManager::CourseData& course = stored.Data.at(Course::COURSE_C_1);
  EXPECT_TRUE(course.IsModeUnlocked(HARD) && !course.GetPrevHighScore(NORMAL));
  ASSERT_TRUE(course.GetHighScore(NORMAL));
  EXPECT_TRUE(course.GetHighScore(NORMAL)->IsNewHighScore);
  EXPECT_EQ(course.GetHighScore(NORMAL)->NumScenesCompleted, Rush().CountScenesInCourse(Course::COURSE_C_1) + 1);
}

// The hub and the rank are called up directly, and Escape follows at once, while the change is
// still under way. The wait for a hit and then for control makes sure that the first call comes
// out of a fight in progress.
TEST_F(BossRushTest, NoMenuOpensOnTheWayToTheHubOrToTheRank) {
  ChooseInMenu(0);
  GoOnTo("D01Z01S04");
  ASSERT_TRUE(fighter.RunUntil([] { return Rush().currentScore->NumHitsReceived > 0; }, 60));
  ASSERT_TRUE(fighter.RunUntil(&Fighter::HasControl));
  Rush().LoadHub(true);
  Press({"Escape"});
  ASSERT_FALSE(Hub().pauseWidget->IsActive());
  ASSERT_TRUE(Reaches(BossRushManager::HUB_SCENE) && fighter.RunUntil(&Fighter::HasControl));
  Rush().EndCourse(true);
  Press({"Escape"});
  ASSERT_FALSE(Hub().pauseWidget->IsActive());
  ASSERT_TRUE(ShowsRank());
  Press({"Escape"});
  ASSERT_TRUE(Reaches("MainMenu"));
}

TEST_F(BossRushTest, ADodgedBlowCountsOnce) {
  ChooseInMenu(0);
  ASSERT_TRUE(fighter.RunUntil(&Fighter::HasControl));
  // A blade of 9 by 9 stands right on him, so a blow can't miss. Whether it counts as dodged
  // depends only on the dash.
  engine::Object& blade = engine::Object::Create("blade");
  blade.SetPosition(Core::Logic->Zerizazu->Position());
  blade.Add<engine::BoxCollider>()->SetTrigger(true);
  blade.Get<engine::BoxCollider>()->SetSize({9, 9});
  blade.Add<AttackArea>()->enemyLayerMask = engine::LayerMask::Named("Zerizazu");
  auto& weapon = *blade.Add<EnemyWeapon>();
  for (int dodged = 1; dodged < 3; ++dodged) {
    // The key is held until he really dashes, and the blow follows in the same frame.
    engine::Input::Press(InputActions::Dash);
    ASSERT_TRUE(fighter.RunUntil([] { return Core::Logic->Zerizazu->IsDashing(); }, 3));
    engine::Input::ReleaseAll();
    weapon.Attack({.DamageAmount = 1});
    EXPECT_EQ(Rush().currentScore->NumDodgesAchieved, dodged);
    // Lets this dash end, so the next press starts a new one and the count goes from 1 to 2.
    fighter.RunFrames(60);
  }
  Core::Logic->LoadMenuScene(true);
  ASSERT_TRUE(Reaches("MainMenu"));
}

TEST_F(BossRushTest, LeavingTheHubEndsTheFreeChangeOfSwordHearts) {
  ChooseInMenu(0);
  EXPECT_TRUE(Hub().CanEquipSwordHearts());
  Core::Logic->LoadMenuScene(true);
  ASSERT_TRUE(Reaches("MainMenu"));
  EXPECT_FALSE(Hub().CanEquipSwordHearts());
}

// Here the menu is hidden beforehand, and no frame runs after the call: the failed start must at
// once leave the rush stopped and the menu in its main state.
TEST_F(BossRushTest, ASlotThatCannotBeLoadedStartsNothing) {
  Hub().HideMainMenu();
  Rush().StartCourse(Course::COURSE_A_1, NORMAL, 2);
  EXPECT_FALSE(Rush().IsRunning());
  EXPECT_EQ(Hub().mainMenuWidget->State(), NewMainMenu::MenuState::MENU);
}

// Times are written as minutes, seconds and hundredths, and the minutes go on past 99: 6000
// seconds are "100 : 00 : 00", and 754.3 are 12 * 60 + 34.3. The runs are compared in this order,
// so 6000 loses to 5999.99, 239.2 and 239 win, and a second 239 counts as a record because it
// equals the best.
TEST_F(BossRushTest, TimesBecomeGradesAndOnlyABetterRunBecomesTheRecord) {
  const struct {
    float seconds;
    const char* text;
    Grade grade;
    bool isRecord;
  } runs[] = {{5999.99f, "99 : 59 : 99", Grade::D, true}, {6000, "100 : 00 : 00", Grade::D, false},
              {239.2f, "03 : 59 : 20", Grade::S, true},   {239, "03 : 59 : 00", Grade::S_PLUS, true},
              {239, "03 : 59 : 00", Grade::S_PLUS, true}, {754.3f, "12 : 34 : 30", Grade::C_PLUS, false}};
  // A record of its own, so the stored courses are not touched and the first run has nothing to
  // beat.
  BossRushManager::CourseData course;
  for (const auto& [seconds, text, grade, isRecord] : runs) {
    BossRushHighScore run{Course::COURSE_A_1, NORMAL};
    run.RunDuration = seconds;
    run.CalculateScoreObtained(true);
    course.SetHighScoreIfBetter(NORMAL, run);
    EXPECT_EQ(run.RunDurationInString(), text);
    EXPECT_EQ(run.Score, grade) << text;
    EXPECT_EQ(run.IsNewHighScore, isRecord) << text;
  }
}

// Setting the flag makes the next GetScenes draw. The draw holds the same scenes as the pool in
// any order but with the pool's last one still at the end, and asking again without the flag gives
// the same list.
TEST_F(BossRushTest, TheDrawnCourseKeepsItsLastFightAndItsOrderForARun) {
  auto& course = static_cast<BossRushRandomCourse&>(Rush().CourseOf(Course::COURSE_D_1));
  EXPECT_EQ(Rush().GetRankByNumberOfCompletedBossfights(Course::COURSE_D_1, 1), Grade::F_MINUS)
      << "it is empty before a draw";
  course.RandomizeNextScenesList = true;
  // Kept as a copy, so that the second call is compared with the draw and not with itself.
  const BossRushCourse::Levels drawn = course.GetScenes();
  EXPECT_TRUE(std::ranges::is_permutation(drawn, course.ScenesPool) && drawn.back() == course.ScenesPool.back());
  EXPECT_EQ(course.GetScenes(), drawn);
}

}  // namespace
