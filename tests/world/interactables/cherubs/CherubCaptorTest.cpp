/*
 * Plays out the freeing of a caged flying enemy in a small test level and checks that its flag,
 * the pop-up, the AC13 progress and the respawning agree. The constructor wipes slot 0 and the
 * game data before it enters the level, so a flag kept from an earlier run cannot empty the cage.
 * Cage() is null once the enemy has gone, which the tests read as freed.
 */
#include "GameTest.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "engine/scene/Scene.h"
#include "levels/LevelManager.h"
#include "persistence/PersistentManager.h"
#include "progression/AchievementsManager.h"
#include "ui/UIController.h"
#include "ui/overlays/PopUpWidget.h"
#include "world/interactables/CherubCaptor.h"

namespace {

class CherubCaptorTest : public GameTest {
 protected:
  static constexpr const char* kLevel = "D98Z01S12";
  static inline const bool level = AddLevel(kLevel, R"({"cherub": {
    "like": "level/cherub", "at": [6, 3], "UniqueId": {"uniqueId": "cherub"},
    "CherubCaptorPersistentObject": {"cherubId": "RESCUED_CHERUB_07"}}})");

  CherubCaptorTest() {
    Core::Persistence->DeleteSaveGame(0);
    Core::Logic->ResetAllData();
    PersistentManager::SetAutomaticSlot(0);
    Enter(kLevel);
  }
  static Enemy* Cage() { return engine::Scene::FindAny<PatrollingFlyingEnemy>(); }
  static float Progress() { return Core::AchievementsManager->CheckAchievementProgress("AC13"); }
};

TEST_F(CherubCaptorTest, AFreedCherubIsCountedAndNeverCagedAgain) {
  // 01 and 38 count towards the total but 39 lies past its end, so with the cage's own 07 the
  // pop-up must read 3/38. Progress stands at one step, 100/38, as flags set by hand move it no
  // further.
  for (const char* other : {"RESCUED_CHERUB_01", "RESCUED_CHERUB_38", "RESCUED_CHERUB_39"})
    Core::Events->SetFlag(other, true);
  RunSeconds(1);
  EXPECT_GT(Cage()->Position().x, Here({7, 0}).x);
  Cage()->Damage({.DamageAmount = 5});
  EXPECT_NEAR(Progress(), 100.f / 38, 0.0001f);
  RunSeconds(0.9f);
  EXPECT_FALSE(UIController::instance->IsShowingPopUp());
  ASSERT_TRUE(RunUntil([] { return UIController::instance->IsShowingPopUp(); }, 1));
  EXPECT_EQ(UIController::instance->popUpWidget->cherubRoot->GetBelow<engine::Text>()->text, "3/38");
  ASSERT_TRUE(RunUntil([] { return !Cage(); }, 2));

  Core::Logic->EnemySpawner->RespawnDeadEnemies();
  EXPECT_FALSE(Cage());

  Core::Persistence->SaveGame(true);
  Enter(kFirstLevel);
  ASSERT_TRUE(Core::Persistence->LoadGameWithOutRespawn(0));
  Core::Logic->EnemySpawner->Reset();
  // The second visit shows that the cage stays empty on re-entry as well as after loading.
  for (int visit = 0; visit < 2; ++visit) {
    Enter(kLevel);
    EXPECT_FALSE(Cage());
    Enter(kFirstLevel);
  }
  EXPECT_EQ(CherubCaptorPersistentObject::CountRescuedCherubs(), 3);
  EXPECT_NEAR(Progress(), 100.f / 38, 0.0001f);
}

TEST_F(CherubCaptorTest, TheAchievementKeepsStepWithTheFlagsAndIsGrantedWithTheLast) {
  for (int number = 1; number <= 38; ++number) {
    Core::Events->SetFlag(Formatted("RESCUED_CHERUB_%02d", number), true);
    CherubCaptorPersistentObject::AddProgressToAC13();
    // The repeated call must add nothing while no new flag is set: at number 19 progress is 50,
    // not more.
    CherubCaptorPersistentObject::AddProgressToAC13();
    ASSERT_NEAR(Progress(), number * 100.f / 38, 0.001f);
  }
  EXPECT_TRUE(Core::AchievementsManager->CheckAchievementGranted("AC13"));
}

}  // namespace
